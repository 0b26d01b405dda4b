#include "engine/storage/secret.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>

#include "engine/storage/text_file.h"

namespace Engine {
namespace {

const std::string Old = "0123456789abcdef0123456789abcdef";

class Secret : public testing::Test {
 protected:
  void SetUp() override { std::filesystem::create_directories(folder); }
  void TearDown() override { std::filesystem::remove_all(folder); }
  void Write(const std::string& text) const { std::ofstream(file) << text; }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("vantelo_secret_" + std::to_string(getpid()));
  const std::filesystem::path file = folder / "player.secret";
};

TEST_F(Secret, AnEditorsMarksDontCostTheAccount) {
  for (const std::string& text : {Old, Old + "\n", Old + "\r\n", "\xEF\xBB\xBF" + Old}) {
    Write(text);
    EXPECT_EQ(KeptSecret(file), Old);
  }
}

TEST_F(Secret, WhatIsNoneIsKeptAside) {
  Write(Old.substr(1));
  const std::string made = KeptSecret(file);
  EXPECT_EQ(made.size(), Old.size());
  EXPECT_EQ(KeptSecret(file), made);
  EXPECT_EQ(ReadText(file.string() + ".unreadable"), Old.substr(1));
}

TEST_F(Secret, AFileThatCantBeReadNowIsLeftAlone) {
  // Whoever follows this name never arrives.
  std::filesystem::create_symlink(file, file);
  EXPECT_EQ(KeptSecret(file), "");
  EXPECT_TRUE(std::filesystem::is_symlink(file));
}

}  // namespace
}  // namespace Engine
