/*
 * Plays many runs in parallel and collects what happened in each. PlayRuns forks worker processes
 * that draw run numbers from a shared counter, play them and write each Outcome into memory that
 * the parent reads once all have ended. Within a run, an Observer listens to the game's events
 * while PlayRun lets the player act, and counts the final dice afterwards.
 */
#include "balance/tally.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>

#include "balance/imagine.h"
#include "balance/objective_watcher.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "game/run/loan_shark_system.h"
#include "game/scoring/effect_processor.h"
#include "game/scoring/face_evolution_system.h"

namespace DiceGame {

namespace {

// Filled by the processes that play.
struct Shared {
  std::atomic<int> nextRun = 0;
  // Lies in memory mapped for several processes, so an Outcome has to hold its values in itself: a
  // pointer into one worker's heap would mean nothing to the parent.
  Outcome outcomes[];
};

// Writes down what becomes of every face, also of those that break or change on the way, and which objectives are met.
class Observer {
 public:
  explicit Observer(Outcome& outcome) : outcome(outcome) {
    auto& faces = FaceApplicationSystem::Instance();
    faces.OnFaceApplied.Subscribe(&faces,
                                  [this](const FaceInstancePtr& face, auto&&...) { Of(*face).wasOnDice = true; });
    auto& effects = EffectProcessor::Instance();
    effects.OnFaceLanded.Subscribe(&effects,
                                   [this](const FaceInstancePtr& face, auto&&...) { ++Of(*face).timesHandedIn; });
    auto& evolution = FaceEvolutionSystem::Instance();
    evolution.OnFaceEvolved.Subscribe(&evolution, [this](DiceInstanceData& die, int side, auto&&...) {
      evolved.insert(die.GetFaceInstanceOnSideIndex(side));
    });
    WatchObjectives();
  }

  // Call it once, after the run. It also marks faces as wasOnDice, which covers those that were on
  // the dice before the observer subscribed. With equal landings the face on the earlier side
  // decides the kind, and a die without faces adds none.
  void CountDice(const std::vector<DiceInstanceData*>& dice) {
    for (const DiceInstanceData* die : dice) {
      FaceInstancePtr most;
      for (const FaceInstancePtr& face : die->GetAllFaceInstances()) {
        if (!face) continue;
        Of(*face).isOnDice = Of(*face).wasOnDice = true;
        if (!most || face->TimesLanded() > most->TimesLanded()) most = face;
      }
      if (most) ++outcome.kinds[static_cast<size_t>(KindOf(most))];
    }
  }

 private:
  void WatchObjectives() {
    auto& shark = LoanSharkSystem::Instance();
    const auto& objectives = ObjectivePool::Instance().objectives;
    for (size_t i = 0; i < objectives.size(); ++i) {
      auto& watcher = shark.GetObject().Add<ObjectiveWatcher>(objectives[i]);
      // The table is read when the objective is met, not when the watcher is added, so one watcher
      // per objective serves the whole run.
      watcher.OnObjectiveCompleted.Subscribe(
          &watcher, [this, &shark, i](int) { outcome.isObjectiveMet[i][shark.GetCurrentTable()] = true; });
    }
  }

  Outcome::Use& Of(const DiceFaceInstance& face) {
    return outcome.faces[std::ranges::find(all, &face.FaceData()) - all.begin()];
  }

  // What a face has become is the merit of the one that it was.
  EffectCategory KindOf(const FaceInstancePtr& face) const {
    return evolved.contains(face) ? EffectCategory::Evolution : face->FaceData().GetCategory();
  }

  Outcome& outcome;
  std::set<FaceInstancePtr> evolved;
  const FaceList all = DiceFaceDatabase::Instance().GetAllFaces();
};

Outcome Play(const Terms& terms, int run, Player& player) {
  Outcome outcome;
  // The seed depends on the run's number alone, so it doesn't matter which process plays it, and
  // run 5 has the same seed under all terms.
  QuickRun game(run + 1, terms);
  Observer observer(outcome);
  PlayRun(game, player);
  observer.CountDice(game.Dice());
  const auto& shark = LoanSharkSystem::Instance();
  outcome.isWon = game.IsWon();
  outcome.table = shark.GetCurrentTable();
  outcome.debt = shark.GetCurrentDebtInTable();
  return outcome;
}

}  // namespace

std::vector<Outcome> PlayRuns(const Terms& terms, int runs, int processes, const MakePlayer& makePlayer) {
  const size_t size = sizeof(Shared) + runs * sizeof(Outcome);
  void* memory = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED) throw std::runtime_error("No memory for the results");
  auto& shared = *new (memory) Shared;
  for (int i = 0; i < processes; ++i) {
    if (fork() != 0) continue;
    MakeCopiesLight();
    // The atomic increment gives each number to one process only. Each worker stops at its first
    // number beyond the last run.
    for (int run = shared.nextRun++; run < runs; run = shared.nextRun++)
      shared.outcomes[run] = Play(terms, run, *makePlayer());
    // Ends the worker here, without running the exit handlers or flushing the output buffers that
    // it inherited from the parent.
    _exit(0);
  }
  // wait returns -1 once no child is left, which ends the loop; only then are all outcomes
  // complete and ready to be copied.
  for (int status = 0; wait(&status) > 0;)
    if (status != 0) throw std::runtime_error("A run has crashed");
  std::vector<Outcome> outcomes(shared.outcomes, shared.outcomes + runs);
  munmap(memory, size);
  return outcomes;
}

}  // namespace DiceGame
