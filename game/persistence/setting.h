#pragma once

#include <limits>
#include <type_traits>

#include "engine/objects/event.h"
#include "engine/storage/preferences.h"

namespace DiceGame {

// One thing that the player chooses: a switch, a whole number or a part of one. It is read from the preferences when it
// is made, and kept there with every change.
template <class Value>
class Setting {
 public:
  // The key finds the player's choice again, so it keeps its name for ever.
  Setting(const char* key, Value standard, Value least = std::numeric_limits<Value>::lowest(),
          Value most = std::numeric_limits<Value>::max())
      : key(key), standard(standard), least(least), most(most), value(Read()) {}

  Value Get() const { return value; }
  // It is kept before anybody hears of it. The same value again does nothing.
  void Set(Value wanted) {
    wanted = std::clamp(wanted, least, most);
    if (std::exchange(value, wanted) == wanted) return;
    if constexpr (std::is_floating_point_v<Value>)
      Engine::Preferences::Current().SetFloat(key, value);
    else
      Engine::Preferences::Current().SetInteger(key, value);
    OnChanged.Raise(value);
  }
  void Reset() { Set(standard); }

  Engine::Event<Value> OnChanged;

 private:
  Value Read() const {
    const Engine::Preferences& preferences = Engine::Preferences::Current();
    Value stored;
    if constexpr (std::is_same_v<Value, bool>)
      stored = preferences.GetInteger(key, standard) == 1;
    else if constexpr (std::is_floating_point_v<Value>)
      stored = preferences.GetFloat(key, standard);
    else
      stored = preferences.GetInteger(key, standard);
    // What can't have been chosen comes from a damaged file.
    return stored >= least && stored <= most ? stored : standard;
  }

  const char* key;
  Value standard, least, most;
  Value value;
};

}  // namespace DiceGame
