#include <gmock/gmock.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>

#include "engine/storage/paths.h"

namespace {

using std::filesystem::path;

// The project without its sources, in a folder of its own. What stands for CMake makes a game that only says hello.
class Start : public testing::Test {
 protected:
  void SetUp() override {
    // An earlier process with the same number may have left its folder behind.
    std::filesystem::remove_all(home);
    std::filesystem::create_directories(project / "node_modules");
    std::filesystem::create_directories(home / "bin");
    const path source = Engine::AssetPath("..");
    for (const char* part : {"play", "setup", "package-lock.json"})
      std::filesystem::copy(source / part, project / part, std::filesystem::copy_options::recursive);
    std::filesystem::copy(source / "package-lock.json", project / "node_modules/installed-lock.json");
    // Does the same whatever its arguments are, and writes into the build folder below the one it
    // is called from. The "hello" that the tests look for comes from the game it makes.
    AddProgram("cmake", "echo 'echo hello' >build/vantelo; chmod +x build/vantelo");
  }
  void TearDown() override { std::filesystem::remove_all(home); }

  void AddProgram(const std::string& name, const std::string& script) const {
    // Replaces an earlier program of the same name. The stream is a temporary, so the script is
    // complete on disk before the next line.
    std::ofstream(home / "bin" / name) << "#!/bin/bash\n" << script << "\n";
    std::filesystem::permissions(home / "bin" / name, std::filesystem::perms::all);
  }

  // What a shell that stands in the home folder prints.
  std::string Run(const std::string& command) const {
    // The home folder stands here without quotes, so its path must have no spaces. Errors are
    // joined to the output, so the tests see both.
    const std::string whole =
        fmt::format("cd {0} && HOME={0} PATH={0}/bin:$PATH && export HOME && {1} 2>&1", home.string(), command);
    FILE* output = popen(whole.c_str(), "r");
    std::string text;
    // An int, because as a char the end of the output couldn't be told from a real byte.
    for (int letter = 0; (letter = std::fgetc(output)) != EOF;) text += static_cast<char>(letter);
    pclose(output);
    return text;
  }

  const path home = std::filesystem::temp_directory_path() / fmt::format("vantelo_home_{}", getpid());
  // The space and the apostrophe make each test check the quoting of paths as well.
  const path project = home / "my games/Ann's";
  // Changing to another user this way takes root, so the tests that use it are skipped for others.
  const std::string asNobody = "setpriv --reuid=65534 --clear-groups ";
};

TEST_F(Start, IsPossibleThroughLinksFromAnywhere) {
  std::filesystem::create_symlink(project / "play", home / "bin/vantelo");
  // A relative link to a link: it is resolved from the home folder and leads to the script in two
  // hops.
  std::filesystem::create_symlink("bin/vantelo", home / "again");
  for (const char* command : {"vantelo", "./again", "\"my games/Ann's/play\""}) EXPECT_EQ(Run(command), "hello\n");
}

TEST_F(Start, AfterOneAsRootNamesTheCommandThatGivesTheFolderBack) {
  if (geteuid() != 0) GTEST_SKIP() << "only root can leave something behind";
  std::filesystem::create_symlink(project / "play", home / "play");
  const std::string start = asNobody + "./play";
  Run("chown -R nobody .");
  EXPECT_EQ(Run(start), "hello\n");
  // Root builds the folder anew, so it belongs to root while the rest still belongs to nobody.
  std::filesystem::remove_all(project / "build");
  EXPECT_EQ(Run("./play"), "hello\n");
  const std::string answer = Run(start);
  EXPECT_THAT(answer, testing::StartsWith((project / "build belongs to root.").string()));
  // Takes the command out of the answer, from behind "sudo " to the end of its line, and really
  // runs it. The test is root already and needs no sudo.
  const std::string command = answer.substr(answer.find("sudo ") + 5);
  EXPECT_EQ(Run(command.substr(0, command.find('\n'))), "");
  EXPECT_EQ(Run(start), "hello\n");
}

TEST_F(Start, IsThatOfWhatIsBuiltInSomebodyElsesProject) {
  if (geteuid() != 0) GTEST_SKIP() << "only root can give files to others";
  std::filesystem::create_symlink(project / "play", home / "play");
  const std::string start = asNobody + "./play";
  EXPECT_THAT(Run(start), testing::HasSubstr("isn't built yet"));
  Run("./play");
  // Neither owner is the user who starts the game, so the existing build must run without advice
  // to change the owner.
  for (const char* owner : {"root", "daemon"}) {
    Run(fmt::format("chown -R {} .", owner));
    const std::string answer = Run(start);
    EXPECT_THAT(answer, testing::EndsWith("\nhello\n"));
    EXPECT_THAT(answer, testing::Not(testing::HasSubstr("chown"))) << owner;
  }
}

TEST_F(Start, OnAFullDiskIsThatOfWhatIsBuiltButNeverHidesAnotherFault) {
  std::filesystem::create_symlink(project / "play", home / "play");
  EXPECT_EQ(Run("./play"), "hello\n");
  // Fails only when called with --build, so configuring still succeeds. The message must be all
  // that is printed: the game built before may not start and hide the fault.
  AddProgram("cmake", "echo wrong in line 3; [[ $1 != --build ]]");
  EXPECT_EQ(Run("./play"), "wrong in line 3\n");
  // Now each call fails, and one with --fresh would also delete the game. The "hello" at the end
  // therefore shows that the old build survived.
  AddProgram("cmake", "[[ $1 != --fresh ]] || rm build/vantelo; exit 1");
  AddProgram("df", "echo Avail; echo 0");
  EXPECT_THAT(Run("./play"), testing::EndsWith("\nhello\n"));
}

}  // namespace
