#include "engine/objects/world.h"

namespace Engine {

namespace {
World* current = nullptr;
// However long a frame takes, half a second of the game always spans several frames.
constexpr float LongestFrame = 0.1f;
}  // namespace

World::World() { current = this; }

World::~World() {
  Quit();
  takesNoObjects = true;
  for (const auto& object : objects)
    if (object->IsAlive()) object->Destroy();
  RunDestruction();
  while (!serviceOrder.empty()) {
    const size_t slot = serviceOrder.back();
    serviceOrder.pop_back();
    services[slot].reset();
  }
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
  if (takesNoObjects || (parent && !parent->IsAlive())) {
    object.MarkDestroyed();
    hasDestroyed = true;
  } else if (parent) {
    object.parent = parent;
    parent->children.push_back(&object);
  }
  if (build) {
    ++buildDepth;
    try {
      build(object);
    } catch (...) {
      --buildDepth;
      object.Destroy();
      throw;
    }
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
  Attempt("World", component.GetObject().name, [&] { (component.*callback)(); });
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
  // A pause ends with its scene. Steps and frames begin together, so that the same scene plays the same way each time.
  SetTimeScale(1);
  RestartSteps();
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
  // One after another, so that each can still hand something to a survivor as it ends; what was built last goes first,
  // since it may need what stood there before.
  auto isOfScene = [](const auto& object) { return object->IsAlive() && !object->Parent() && !object->Survives(); };
  for (auto last = objects.rbegin();
       (last = std::find_if(objects.rbegin(), objects.rend(), isOfScene)) != objects.rend();) {
    (*last)->Destroy();
    RunDestruction();
  }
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
  seenClock.delta = std::min(seconds, LongestFrame);
  seenClock.now += seenClock.delta;
  gameClock.delta = seenClock.delta * timeScale;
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
  if (IsLoading() && !isQuitting) ChangeScene();
}

void World::RunStarted() {
  std::vector<Component*> waiting = std::exchange(toStart, {});
  for (Component* component : waiting) {
    if (component->IsActive()) {
      component->isStarted = true;
      Guarded(*component, &Component::Started);
    } else if (component->IsAlive()) {
      toStart.push_back(component);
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
    if (component.isActivated && component.isStarted && component.IsAlive()) Guarded(component, callback);
  }
}

void World::RunDestruction() {
  // Callbacks may destroy further objects, so this goes on until none is left.
  while (std::exchange(hasDestroyed, false)) {
    std::vector<std::unique_ptr<Object>> destroyed;
    for (auto& object : objects)
      if (!object->IsAlive()) destroyed.push_back(std::move(object));
    std::erase(objects, nullptr);
    // Only now: what this destroys has its turn, and its own phase, the next time round.
    Run(Phase::Destruction);

    auto forgets = [](std::vector<Component*>& list) {
      std::erase_if(list, [](Component* component) { return !component->IsAlive(); });
    };
    for (auto* list : {&withPhysicsStep, &withFrame, &withLateFrame, &toStart, &building}) forgets(*list);

    // By index: an object may still be given components while it ends.
    for (const auto& object : destroyed)
      for (size_t i = 0; i < object->components.size(); ++i) object->components[i]->UpdateActivity();
    for (const auto& object : destroyed)
      for (size_t i = 0; i < object->components.size(); ++i)
        if (object->components[i]->isCreated) Guarded(*object->components[i], &Component::Destroyed);
  }
}

void World::Quit() {
  if (!std::exchange(isQuitting, true)) OnQuitting.Raise();
}

}  // namespace Engine
