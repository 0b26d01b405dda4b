#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/clock.h"
#include "engine/objects/event.h"
#include "engine/objects/object.h"

namespace Engine {

// What happens in one frame, in this order. Physics and AfterStep run once for each step that is due; Destruction
// whenever something was destroyed, while its memory is still there.
enum class Phase { Input, Physics, AfterStep, Routines, Tweens, EndOfFrame, Destruction, Layout, Drawing, Count };

// Seconds of game time in one physics step.
inline constexpr float StepSeconds = 0.02f;

// Everything that exists while the game runs: the objects, the two clocks, the scenes and the order of a frame.
// Services (physics, routines, widgets, ...) hang themselves into its phases.
class World {
 public:
  World();
  ~World();
  World(const World&) = delete;
  static World& Current();

  // Makes an object. Everything that `build` adds is built before the first callback, and has been created and
  // activated when this returns, unless it is part of something larger that is still being built.
  using Template = std::function<void(Object&)>;
  // What is made while a scene is being destroyed, or below something destroyed, has ended already.
  Object& Create(std::string name, Object* parent = nullptr, const Template& build = {});

  // The first active component of this type or one derived from it, in the order of building.
  template <class T>
  T* Find() const;
  template <class T>
  std::vector<T*> FindAll(bool includesInactive = false) const;

  // Scenes. Loading takes effect at the end of the frame, also when the scene is the running one. Time runs in a new
  // one.
  void AddScene(std::string name, std::function<void()> build);
  void LoadScene(std::string name);
  const std::string& SceneName() const { return sceneName; }
  bool IsLoading() const { return !nextScene.empty(); }

  // Time. Game time is scaled from 0 to 10 and stands still at 0; real time never does.
  void RunFrame(float seconds);
  const Clock& GameClock() const { return gameClock; }
  const Clock& RealClock() const { return realClock; }
  // Real time as the player sees it go by, for all that his hand does: while a slow frame is made, he still looks at
  // the last one.
  const Clock& SeenClock() const { return seenClock; }
  std::uint64_t FrameNumber() const { return frameNumber; }
  // The part of the next physics step that has passed already, from 0 to 1.
  float StepProgress() const { return stepDebt / StepSeconds; }
  // The next physics step begins now.
  void RestartSteps() { stepDebt = 0; }
  float TimeScale() const { return timeScale; }
  void SetTimeScale(float scale);

  // Notices.
  Event<std::string> OnSceneLoaded;
  Event<bool> OnFocusChanged;
  Event<bool> OnPauseChanged;
  // Raised before any object is destroyed; from then on no system may make itself.
  Event<> OnQuitting;
  void Quit();
  bool IsQuitting() const { return isQuitting; }

  // Services are made on first use and live as long as the world.
  template <class T>
  T& Service();
  void On(Phase phase, std::function<void()> work);

 private:
  friend class Object;
  friend class Component;

  static size_t NextServiceSlot();

  void Run(Phase phase);
  void RunStarted();
  void RunSteps();
  void RunAll(const std::vector<Component*>& components, void (Component::*callback)());
  void RunDestruction();
  void ChangeScene();
  void DestroySceneObjects();
  void Register(Component& component, unsigned callbacks);
  void FinishBuilding();
  static void Guarded(Component& component, void (Component::*callback)());

  std::vector<std::shared_ptr<void>> services;
  // Slots in the order in which their services were made: a later one may need an earlier one until its end.
  std::vector<size_t> serviceOrder;
  std::array<std::vector<std::function<void()>>, static_cast<size_t>(Phase::Count)> work;

  std::vector<std::unique_ptr<Object>> objects;
  std::vector<Component*> withPhysicsStep, withFrame, withLateFrame;
  std::vector<Component*> toStart;
  std::vector<Component*> building;
  int buildDepth = 0;
  bool hasDestroyed = false;
  bool takesNoObjects = false;

  std::map<std::string, std::function<void()>> scenes;
  std::string sceneName, nextScene;

  Clock gameClock, realClock, seenClock;
  std::uint64_t frameNumber = 0;
  float timeScale = 1;
  float stepDebt = 0;
  bool isQuitting = false;
};

template <class T>
T* World::Find() const {
  for (const auto& object : objects) {
    if (!object->IsActive()) continue;
    for (const auto& component : object->components)
      if (component->isEnabled)
        if (auto* match = dynamic_cast<T*>(component.get())) return match;
  }
  return nullptr;
}

template <class T>
std::vector<T*> World::FindAll(bool includesInactive) const {
  std::vector<T*> found;
  for (const auto& object : objects) {
    if (includesInactive ? !object->IsAlive() : !object->IsActive()) continue;
    for (const auto& component : object->components)
      if (includesInactive || component->isEnabled)
        if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
  }
  return found;
}

template <class T>
T& World::Service() {
  static const size_t slot = NextServiceSlot();
  if (slot >= services.size()) services.resize(slot + 1);
  if (!services[slot]) {
    // Its constructor may make others.
    auto service = std::make_shared<T>(*this);
    services[slot] = std::move(service);
    serviceOrder.push_back(slot);
  }
  return *static_cast<T*>(services[slot].get());
}

}  // namespace Engine
