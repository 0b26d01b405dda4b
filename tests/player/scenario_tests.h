#pragma once

#include <filesystem>

namespace DiceGame::Scenarios {

// Makes a test of each scenario in this file, which holds one or a list of them.
void AddTests(const std::filesystem::path& file);

}  // namespace DiceGame::Scenarios
