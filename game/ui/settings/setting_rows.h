#pragma once

#include <functional>

#include "engine/widgets/slider.h"
#include "engine/widgets/toggle.h"
#include "game/persistence/setting.h"
#include "game/selection/selection_color.h"

namespace DiceGame {

// Rows that each show one of the player's preferences and change it at once.
class SettingRows {
 public:
  explicit SettingRows(Engine::Widget& column) : column(column) {}

  // A setting, or how one is read and changed.
  template <class Value>
  struct Preference {
    Preference(Setting<Value>& setting)
        : read([&setting] { return setting.Get(); }), write([&setting](Value value) { setting.Set(value); }) {}
    Preference(std::function<Value()> read, std::function<void(Value)> write)
        : read(std::move(read)), write(std::move(write)) {}

    std::function<Value()> read;
    std::function<void(Value)> write;
  };
  void AddSwitch(const char* title, const char* tooltip, Preference<bool> preference, const char* onText = "On",
                 const char* offText = "Off");
  // From 0 to 1, shown in per cent.
  void AddVolume(const char* title, const char* tooltip, Preference<float> preference);
  // A button that goes on to the next value with each click, and shows it.
  void AddCycle(const char* title, const char* tooltip, std::function<std::string()> read, std::function<void()> next);
  // The place of the chosen one.
  void AddColors(const char* title, const char* tooltip, std::span<const ColorChoiceData> colors,
                 Preference<int> preference);

  // Shows what holds now, whoever has changed it.
  void Refresh() const;

 private:
  Engine::Widget& AddRow(const char* title, const char* tooltip);
  void Changed() const;

  Engine::Widget& column;
  std::vector<std::function<void()>> readers;
};

}  // namespace DiceGame
