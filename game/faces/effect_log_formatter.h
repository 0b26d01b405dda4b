#pragma once

#include <string>
#include <string_view>
#include <vector>

// The phrase book of the notices that faces give while they work. Short and plain: the face's name stands before them.
namespace DiceGame::EffectLogFormatter {

std::string FormatPermanentGain(int amount);
std::string FormatPipGain(int amount);
std::string FormatDrain(std::string_view targetName, int amount);
// Names up to two faces, and counts more of them. An amount of 0 isn't told.
std::string FormatFaceInteractionSmart(std::string_view action, const std::vector<std::string>& faceNames, int amount);
std::string FormatNoTargets(std::string_view action);
std::string FormatCopied(int count);

}  // namespace DiceGame::EffectLogFormatter
