#include "engine/objects/world.h"

namespace Engine {

namespace {
World* current = nullptr;
// However long a frame takes, half a second of the game always spans several frames.
constexpr float LongestFrame = 0.1f;
}  // namespace

World::World() { current = this; }

World::~World() {
  if (!isQuitting) Quit();
  takesNoObjects = true;
  for (const auto& object : objects)
    if (object->IsAlive()) object->Destroy();
  RunDestruction();
  while (!servicesInOrder.empty()) servicesInOrder.pop_back();
  if (current == this) current = nullptr;
}

World& World::Current() { return *current; }

size_t World::NextServiceSlot() {
  static size_t count = 0;
  return count++;
}

Object& World::Create(std::string name, Object* parent, const Template& build) {
  static std::uint64_t lastId = 0;
  objects.push_back(std::make_unique<Object>());
  Object& object = *objects.back();
  object.id = ++lastId;
  object.name = std::move(name);
  object.world = this;
  if (takesNoObjects) {
    // The scene is being destroyed: the caller gets an object that has already ended.
    object.MarkDestroyed();
    hasDestroyed = true;
  } else if (parent) {
    object.parent = parent;
    parent->children.push_back(&object);
  }
  if (build) {
    ++buildDepth;
    build(object);
    if (--buildDepth == 0) FinishBuilding();
  }
  return object;
}

void World::Register(Component& component, unsigned callbacks) {
  if (callbacks & Callbacks::PhysicsStep) withPhysicsStep.push_back(&component);
  if (callbacks & Callbacks::Frame) withFrame.push_back(&component);
  if (callbacks & Callbacks::LateFrame) withLateFrame.push_back(&component);
  building.push_back(&component);
  if (buildDepth == 0) FinishBuilding();
}

void World::FinishBuilding() {
  std::vector<Component*> built = std::move(building);
  building.clear();
  for (Component* component : built) {
    if (!component->IsAlive()) continue;
    if (!component->MayExist()) {
      component->object->Destroy();
      continue;
    }
    Guarded(*component, &Component::Created);
    component->isCreated = true;
    toStart.push_back(component);
  }
  for (Component* component : built)
    if (component->IsAlive()) component->UpdateActivity();
}

void World::Guarded(Component& component, void (Component::*callback)()) {
  try {
    (component.*callback)();
  } catch (const std::exception& failure) {
    Log::Error("[World] {} failed: {}", component.GetObject().name, failure.what());
  }
}

Object* World::FindByTag(std::string_view tag) const {
  for (const auto& object : objects)
    if (object->tag == tag && object->IsActive()) return object.get();
  return nullptr;
}

void World::AddScene(std::string name, std::function<void()> build) { scenes[std::move(name)] = std::move(build); }

void World::LoadScene(std::string name) {
  if (scenes.contains(name))
    nextScene = std::move(name);
  else
    Log::Error("[World] There is no scene named {}", name);
}

void World::ChangeScene() {
  DestroySceneObjects();
  sceneName = std::exchange(nextScene, "");
  // Steps and frames begin together, so that the same scene plays the same way each time.
  stepDebt = 0;
  ++buildDepth;
  scenes[sceneName]();
  --buildDepth;
  // Widgets are laid out before the first callback, so that resting places can be recorded there.
  Run(Phase::Layout);
  FinishBuilding();
  OnSceneLoaded.Raise(sceneName);
}

void World::DestroySceneObjects() {
  takesNoObjects = true;
  for (size_t i = 0; i < objects.size(); ++i)
    if (objects[i]->IsAlive() && !objects[i]->Survives()) objects[i]->Destroy();
  RunDestruction();
  takesNoObjects = false;
}

void World::SetTimeScale(float scale) { timeScale = std::clamp(scale, 0.0f, 10.0f); }

void World::On(Phase phase, std::function<void()> callback) {
  work[static_cast<size_t>(phase)].push_back(std::move(callback));
}

void World::Run(Phase phase) {
  const auto& callbacks = work[static_cast<size_t>(phase)];
  for (size_t i = 0; i < callbacks.size(); ++i) callbacks[i]();
}

void World::RunFrame(float seconds) {
  ++frameNumber;
  realClock.delta = seconds;
  realClock.now += seconds;
  gameClock.delta = std::min(seconds, LongestFrame) * timeScale;
  gameClock.now += gameClock.delta;

  Run(Phase::Input);
  RunStarted();
  RunSteps();
  RunAll(withFrame, &Component::Frame);
  Run(Phase::Routines);
  Run(Phase::Tweens);
  RunAll(withLateFrame, &Component::LateFrame);
  Run(Phase::EndOfFrame);
  RunDestruction();
  Run(Phase::Layout);
  Run(Phase::Drawing);
  if (!nextScene.empty()) ChangeScene();
}

void World::RunStarted() {
  std::vector<Component*> waiting = std::exchange(toStart, {});
  for (size_t i = 0; i < waiting.size(); ++i) {
    Component& component = *waiting[i];
    if (component.IsActive()) {
      component.isStarted = true;
      Guarded(component, &Component::Started);
    } else if (component.IsAlive()) {
      toStart.push_back(&component);
    }
  }
}

void World::RunSteps() {
  stepDebt += gameClock.delta;
  for (; stepDebt >= StepSeconds; stepDebt -= StepSeconds) {
    RunAll(withPhysicsStep, &Component::PhysicsStep);
    Run(Phase::Physics);
    Run(Phase::AfterStep);
  }
}

void World::RunAll(const std::vector<Component*>& components, void (Component::*callback)()) {
  // Callbacks may add to the list; the newcomers have not started and wait for the next frame.
  for (size_t i = 0; i < components.size(); ++i) {
    Component& component = *components[i];
    if (component.isActive && component.isStarted && component.IsAlive()) Guarded(component, callback);
  }
}

void World::RunDestruction() {
  // Callbacks may destroy further objects, so this goes on until none is left.
  while (std::exchange(hasDestroyed, false)) {
    Run(Phase::Destruction);
    std::vector<std::unique_ptr<Object>> destroyed;
    for (auto& object : objects)
      if (!object->IsAlive()) destroyed.push_back(std::move(object));
    std::erase(objects, nullptr);

    auto forgets = [](std::vector<Component*>& list) {
      std::erase_if(list, [](Component* component) { return !component->IsAlive(); });
    };
    for (auto* list : {&withPhysicsStep, &withFrame, &withLateFrame, &toStart, &building}) forgets(*list);

    for (const auto& object : destroyed)
      for (const auto& component : object->components) component->UpdateActivity();
    for (const auto& object : destroyed)
      for (const auto& component : object->components)
        if (component->isCreated) Guarded(*component, &Component::Destroyed);
  }
}

void World::Quit() {
  isQuitting = true;
  OnQuitting.Raise();
}

}  // namespace Engine
