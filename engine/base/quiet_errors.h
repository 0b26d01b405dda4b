#pragma once

namespace Engine {

// While this lives, nothing reaches the error output: some system libraries write a page of complaints about a missing
// device there, and the game says it in one line.
class QuietErrors {
 public:
  QuietErrors();
  ~QuietErrors();
  QuietErrors(const QuietErrors&) = delete;
  QuietErrors& operator=(const QuietErrors&) = delete;

 private:
  int output;
};

}  // namespace Engine
