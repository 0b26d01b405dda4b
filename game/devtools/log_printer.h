#pragma once

#include <cstdio>

#include "engine/base/log.h"
#include "engine/objects/world.h"

namespace DiceGame {

// Lets the console have the whole log; warnings and errors are there anyway.
struct LogPrinter final : Engine::Component {
  void LateFrame() override {
    for (const Engine::Log::Line& line : Engine::Log::Take())
      if (line.level == Engine::Log::Level::Info) std::printf("%s\n", line.text.c_str());
    std::fflush(stdout);
  }
};

inline void AddLogPrinter() {
  Engine::Object& printer = Engine::World::Current().Create("Log printer");
  printer.Survive();
  printer.Add<LogPrinter>();
}

}  // namespace DiceGame
