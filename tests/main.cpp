#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <iostream>

namespace {
// Tests never touch the records of the person who runs them.
class EmptyUserFolder : public testing::Environment {
 public:
  void SetUp() override {
    folder = std::filesystem::temp_directory_path() / fmt::format("vantelo-tests-{}", getpid());
    std::filesystem::create_directories(folder);
    setenv("VANTELO_USER_FOLDER", folder.c_str(), 1);
  }
  void TearDown() override { std::filesystem::remove_all(folder); }

 private:
  std::filesystem::path folder;
};
}  // namespace

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  testing::AddGlobalTestEnvironment(new EmptyUserFolder);
  const int result = RUN_ALL_TESTS();
  const auto* tests = testing::UnitTest::GetInstance();
  // A line that scripts can count on, whichever framework stands behind it.
  std::cout << fmt::format("{} passed, {} failed\n", tests->successful_test_count(), tests->failed_test_count());
  return result;
}
