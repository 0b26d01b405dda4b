#pragma once

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <new>
#include <type_traits>

namespace DiceGame {

// Copies are made a thousand times in each run. They never draw or sound: without the libraries for that, each takes
// half the time. Call it once.
void MakeCopiesLight();

// Lets a copy of this process find out what `play` answers: here nothing has happened afterwards. No rule can tell the
// difference, and none has to know how to be undone.
template <class Play>
auto Imagine(Play play) {
  using Answer = decltype(play());
  static_assert(std::is_trivially_copyable_v<Answer>);
  static void* const shared = mmap(nullptr, sizeof(Answer), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  Answer& answer = *new (shared) Answer{};
  const pid_t copy = _Fork();
  if (copy == 0) {
    answer = play();
    _exit(0);
  }
  int status = 0;
  waitpid(copy, &status, 0);
  if (status != 0) std::abort();
  return answer;
}

}  // namespace DiceGame
