/*
 * Runs ten seeded worlds for 300 frames each while their components create, destroy, move and
 * switch off one another at random. The lifecycle callbacks go through Pass, which checks the
 * present state, sets the next one and calls Act. Act draws a number and Do turns it into a deed,
 * which may set off further callbacks on the same stack. Seeding the shared random source for each
 * world ties a failure to its seed.
 */
#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/time/motion.h"

using namespace Engine;

namespace {

// From every one of its callbacks an Unruly does something at random to itself or another. Whatever they do, no
// callback comes out of turn, and the address sanitizer finds none that comes too late.
struct Unruly : Component {
  // An active component has to become Inactive before it may be Destroyed, while one that was
  // merely Created may be destroyed directly.
  enum class Life { New, Created, Active, Inactive, Destroyed } life = Life::New;

  static inline Random chance{1};
  // Entries can turn empty while a frame runs, so whoever picks one has to check it.
  static inline std::vector<Ref<Unruly>> all;
  static inline std::vector<RoutineHandle> routines;
  static inline Event<> news;
  static inline int depth = 0;

  void Pass(std::initializer_list<Life> from, Life to) {
    EXPECT_EQ(std::ranges::count(from, life), 1) << int(life) << " to " << int(to);
    // Set before Act, because a deed may lead to another callback of this same component, which
    // has to find the new state.
    life = to;
    Act();
  }
  void Created() override { Pass({Life::New}, Life::Created); }
  void Activated() override {
    news.Subscribe(this, &Unruly::Act);
    Pass({Life::Created, Life::Inactive}, Life::Active);
  }
  void Started() override { Pass({Life::Active}, Life::Active); }
  void Frame() override { Pass({Life::Active}, Life::Active); }
  void PhysicsStep() override { Pass({Life::Active}, Life::Active); }
  void Deactivated() override { Pass({Life::Active}, Life::Inactive); }
  void Destroyed() override { Pass({Life::Created, Life::Inactive}, Life::Destroyed); }

  Routine Work(int parts) {
    Act();
    co_await NextFrame();
    Act();
    // Work(2) nests down to Work(0), so a stop may hit while outer routines wait for an inner one.
    if (parts > 0) co_await Work(parts - 1);
    co_await Seconds(0.05f);
    Act();
  }

  static void Build(Object& object) {
    // Listed while still being built, so that others can pick it before its Created has come.
    all.push_back(&object.Add<Unruly>());
    if (chance.Range(0, 4) == 0) World::Current().Create("inner", &object, Build);
  }

  void Act() {
    // Lets at most four deeds nest, at depths 0 to 3; otherwise callbacks could set each other off
    // without end.
    if (depth > 3) return;
    ++depth;
    // Of the 40 numbers, 18 have a case below; the rest do nothing.
    Do(chance.Range(0, 40));
    --depth;
  }

  void Do(int act) {
    World& world = World::Current();
    Object& own = GetObject();
    Unruly* found = all[chance.Range(0, int(all.size()))].Get();
    Object& other = found ? found->GetObject() : own;
    auto acts = [this] { Act(); };
    switch (act) {
      case 0:
        if (all.size() < 100) world.Create("made", chance.Range(0, 2) ? &other : nullptr, Build);
        break;
      case 1: return other.Destroy();
      case 2: return other.SetActive(false);
      case 3: return other.SetActive(true);
      case 4: return SetEnabled(chance.Range(0, 2));
      case 5:
        // An object without a parent can't lie below own, so this can't close a ring of parents.
        if (!other.Parent() && &other != &own) own.SetParent(&other);
        break;
      case 6: return other.SetParent(nullptr);
      case 7:
        if (IsActive()) routines.push_back(StartRoutine(this, Work(2)));
        break;
      case 8:
        if (!routines.empty()) routines[chance.Range(0, int(routines.size()))].Stop();
        break;
      case 9: return StopRoutines(this);
      case 10: MoveTo(own, Up, 0.1f).OnComplete(acts).OnKill(acts); break;
      case 11: Sequence(this).Append(ScaleTo(other, Vec3(2), 0.1f)).AppendCall(acts).Repeat(3).OnKill(acts); break;
      case 12: return KillTweens(&other);
      case 13: return CompleteTweens(&other);
      case 14: CallLater(this, 0.05f, acts); break;
      case 15: return news.Raise();
      case 16:
        if (chance.Range(0, 30) == 0) world.LoadScene("Room");
        break;
      case 17:
        if (chance.Range(0, 5) == 0) other.Survive();
        break;
    }
  }
};

TEST(Unruly, NothingThatCallbacksDoBreaksTheWorld) {
  for (int seed = 1; seed <= 10; ++seed) {
    SCOPED_TRACE(seed);
    Unruly::chance.Seed(seed);
    World world;
    world.AddScene("Room", [&] {
      for (int i = 0; i < 20; ++i) world.Create("thing", nullptr, Unruly::Build);
    });
    for (int frame = 0; frame < 300; ++frame) {
      // Reloads at frames 0, 30 and so on up to 270, besides the reloads that case 16 asks for.
      if (frame % 30 == 0) world.LoadScene("Room");
      world.RunFrame(1 / 60.0f);
      // Pruned between frames, when no deed is indexing the lists; it also keeps dead entries from
      // filling the limit of 100 in case 0.
      std::erase_if(Unruly::all, [](const auto& unruly) { return !unruly; });
      std::erase_if(Unruly::routines, [](const auto& routine) { return !routine.IsRunning(); });
    }
  }
}

}  // namespace
