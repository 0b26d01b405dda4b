#pragma once

namespace DiceGame {

// A component that has something to save or to stop before a restart takes the scene away.
class IRestartAware {
 public:
  virtual ~IRestartAware() = default;
  virtual void OnRestartBegin() = 0;
};

}  // namespace DiceGame
