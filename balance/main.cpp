#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <cstring>

#include "balance/imagine.h"
#include "balance/players.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/score_system.h"

using namespace DiceGame;

struct Record {
  bool isDone, isWon;
  int table, debt, dice, bestRoll;
  std::uint16_t owned[256];
  std::uint16_t landed[256];
  std::uint16_t bought[256];
};

int main(int count, char** arguments) {
  nice(10);
  const int runs = std::stoi(arguments[1]);
  const int workers = std::stoi(arguments[2]);
  const bool careless = arguments[3][0] == 'c';
  const auto& db = DiceFaceDatabase::Instance();
  const FaceList faces = db.GetAllFaces();
  std::map<const DiceFaceData*, int> index;
  for (size_t i = 0; i < faces.size(); ++i) index[faces[i]] = i;
  const DiceFaceData* banned = count > 4 ? db.GetFaceByID(arguments[4]) : nullptr;
  auto* records = static_cast<Record*>(
      mmap(nullptr, sizeof(Record) * runs, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  auto* next = static_cast<std::atomic<int>*>(
      mmap(nullptr, 4096, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  for (int w = 0; w < workers; ++w)
    if (fork() == 0) {
      MakeCopiesLight();
      for (int seed; (seed = (*next)++) < runs;) {
        Record& r = records[seed];
        QuickRun run(seed + 1);
        CarelessPlayer a;
        SensiblePlayer b(banned);
        PlayRun(run, careless ? static_cast<Player&>(a) : b);
        auto& shark = LoanSharkSystem::Instance();
        r.isWon = run.IsWon();
        r.table = shark.GetCurrentTable();
        r.debt = shark.GetCurrentDebtInTable();
        r.dice = run.Dice().size();
        r.bestRoll = ScoreSystem::Instance().GetHighestRollScore();
        for (const auto& f : FaceApplicationSystem::Instance().GetAllFaces()) {
          r.owned[index[&f->FaceData()]]++;
          r.landed[index[&f->FaceData()]] += f->TimesLanded();
        }
        r.isDone = true;
      }
      _exit(0);
    }
  for (int st; wait(&st) > 0;)
    if (st) fmt::print("worker ended with {}\n", st);
  std::map<int, int> ends;
  int wins = 0;
  std::vector<int> winOwned(faces.size()), owned(faces.size()), winLanded(faces.size());
  for (int i = 0; i < runs; ++i) {
    const Record& r = records[i];
    wins += r.isWon;
    ends[r.isWon ? 11 : r.table]++;
    for (size_t f = 0; f < faces.size(); ++f) {
      owned[f] += r.owned[f] > 0;
      if (r.isWon) winOwned[f] += r.owned[f] > 0, winLanded[f] += r.landed[f];
    }
  }
  int first = 0;
  for (int i = 0; i < runs; ++i) first += !records[i].isWon && records[i].table == 1 && records[i].debt == 1;
  fmt::print("wins {:.1f} %, ends at first debt {:.1f} %; tables:", 100.0 * wins / runs, 100.0 * first / runs);
  for (auto [t, n] : ends) fmt::print(" {}:{:.1f}%", t, 100.0 * n / runs);
  fmt::print("\n");
  if (careless) return 0;
  std::vector<size_t> order(faces.size());
  for (size_t i = 0; i < order.size(); ++i) order[i] = i;
  std::ranges::stable_sort(order, [&](size_t a, size_t b) { return winOwned[a] > winOwned[b]; });
  for (size_t f : order)
    fmt::print("{:14} {:9} own {:3.0f} %  win {:3.0f} %  landed/win {:5.1f}\n", faces[f]->faceID, NameOf(faces[f]->rarity),
               100.0 * owned[f] / runs, 100.0 * winOwned[f] / std::max(1, wins), 1.0 * winLanded[f] / std::max(1, wins));
}
