#include "balance/tally.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>

#include "balance/imagine.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

namespace {

// Filled by the processes that play.
struct Shared {
  std::atomic<int> nextRun = 0;
  Outcome outcomes[];
};

Outcome Play(int run, Player& player) {
  QuickRun game(run + 1);
  PlayRun(game, player);
  const auto& shark = LoanSharkSystem::Instance();
  Outcome outcome{game.IsWon(), shark.GetCurrentTable(), shark.GetCurrentDebtInTable()};
  const FaceList all = DiceFaceDatabase::Instance().GetAllFaces();
  for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces()) {
    const auto place = std::ranges::find(all, &face->FaceData()) - all.begin();
    ++outcome.onDice[place];
    outcome.handedIn[place] += static_cast<std::uint16_t>(face->TimesLanded());
  }
  return outcome;
}

}  // namespace

std::vector<Outcome> PlayRuns(int runs, int processes, const MakePlayer& makePlayer) {
  const size_t size = sizeof(Shared) + runs * sizeof(Outcome);
  void* memory = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED) throw std::runtime_error("No memory for the results");
  auto& shared = *new (memory) Shared;
  for (int i = 0; i < processes; ++i) {
    if (fork() != 0) continue;
    MakeCopiesLight();
    for (int run = shared.nextRun++; run < runs; run = shared.nextRun++)
      shared.outcomes[run] = Play(run, *makePlayer());
    _exit(0);
  }
  for (int status = 0; wait(&status) > 0;)
    if (status != 0) throw std::runtime_error("A run has crashed");
  std::vector<Outcome> outcomes(shared.outcomes, shared.outcomes + runs);
  munmap(memory, size);
  return outcomes;
}

}  // namespace DiceGame
