#pragma once

#include <optional>
#include <vector>

#include "engine/storage/record.h"
#include "game/look/shark.h"

namespace DiceGame {

std::span<const std::string_view> NamesOf(SharkPose);

class DialogTextOption final : public Engine::Record {
 public:
  // {0}, {1} and {2} are the figures of the moment, an amount reads 6,290, and \n begins a new line.
  std::string text = Bind(&text, "text");
  float weight = Bind(&weight, "weight", 1, Engine::AtLeast(0));
};

// What the loan shark may say at one moment of a run, and the face he makes.
class DialogStage final : public Engine::Record {
 public:
  // Otherwise he keeps the face that he has.
  std::optional<SharkPose> pose = Bind(&pose, "pose");
  std::vector<DialogTextOption> textOptions = Bind(&textOptions, "textOptions");
  // For a stage without other lines.
  std::string dialogText = Bind(&dialogText, "dialogText");
  // Letters a second; 0 shows the text at once.
  float charactersPerSecond = Bind(&charactersPerSecond, "charactersPerSecond", 30, Engine::AtLeast(0));
  // Seconds.
  float punctuationPause = Bind(&punctuationPause, "punctuationPause", 0.2f, Engine::AtLeast(0));

  // What he said last at this moment isn't drawn again at once.
  bool avoidImmediateRepeat = Bind(&avoidImmediateRepeat, "avoidImmediateRepeat", true);

  // One of the lines by their weights. Empty where there are none.
  std::string GetFormattedText(const std::vector<int>& figures) const;

 private:
  const std::string& PickLine() const;
};

// content/shark_lines.json
class SharkLines final : public Engine::Record {
 public:
  // Loaded at first use.
  static const SharkLines& Instance();

  // The debt, and the rounds to pay it.
  DialogStage intro = Bind(&intro, "intro");
  // After each table's last debt: what was paid, the next debt, the rounds to pay it.
  std::vector<DialogStage> collected = Bind(&collected, "collected");
  // After the last debt of the run.
  DialogStage beaten = Bind(&beaten, "beaten");
};

}  // namespace DiceGame
