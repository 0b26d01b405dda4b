#pragma once

#include <gtest/gtest.h>

#include <iostream>

#include "engine/base/log.h"

// Whoever provokes an error expects it, and takes it from the log: any other fails the test in which it comes. The
// warnings of a test are shown when it fails.
class LogOfTest final : public testing::EmptyTestEventListener {
 public:
  LogOfTest() { Engine::Log::isOnConsole = false; }

  void OnTestStart(const testing::TestInfo&) override { Engine::Log::Take(); }
  void OnTestEnd(const testing::TestInfo& test) override {
    const std::vector<Engine::Log::Line> lines = Engine::Log::Take();
    for (const Engine::Log::Line& line : lines)
      if (line.level == Engine::Log::Level::Error) ADD_FAILURE() << "No test expects this error: " << line.text;
    if (test.result()->Passed()) return;
    for (const Engine::Log::Line& line : lines)
      if (line.level == Engine::Log::Level::Warning) std::cout << "warning: " << line.text << "\n";
  }
};
