/*
 * Runs the built programs as processes of their own and judges them by exit status, printed text
 * and the files they leave. A Command starts its program at once and kills it at the end of its
 * scope if nobody waited for it, so a test can keep one running while it tries others.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>

#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo::app {
namespace {

using testing::HasSubstr;

// A command of the shell that finds the programs beside this one, with a display that shows nothing.
class Command {
 public:
  // The line comes after env, so it may begin with variables that replace the dummy drivers.
  // Through both execs the program keeps the forked process id, so a kill hits it and not a shell
  // around it.
  explicit Command(const std::string& line) : _output(Folders::Cache() / Random::Guid()) {
    Files::Write(_output, "");
    const std::string script =
        fmt::format("export PATH='{}':$PATH SDL_VIDEODRIVER=dummy SDL_AUDIODRIVER=dummy; exec env {} >{} 2>&1",
                    std::filesystem::read_symlink("/proc/self/exe").parent_path().string(), line, _output.string());
    _process = fork();
    if (_process != 0) return;
    // Ends the program even if the test dies without running destructors.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    execl("/bin/sh", "sh", "-c", script.c_str(), nullptr);
    _exit(127);
  }
  // The check matters: kill with 0 or -1 would signal a whole group of processes or more.
  ~Command() {
    if (_process > 0 && kill(_process, SIGKILL) == 0) Status();
  }

  // Waits for its end.
  int Status() {
    // To be called once, as it gives up the process id. A program ended by a signal gives -1.
    int status = 0;
    waitpid(std::exchange(_process, 0), &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
  }
  std::string Output() const { return Files::Read(_output); }

 private:
  std::filesystem::path _output;
  pid_t _process;
};

// Waits about a minute at most: 600 tries of 0.1 seconds.
bool ComesAbout(const std::filesystem::path& file) {
  for (int tries = 0; tries < 600 && !Files::Exists(file); ++tries) usleep(100'000);
  return Files::Exists(file);
}

TEST(Programs, SayPlainlyWhyTheyDoNotRun) {
  const std::tuple<const char*, int, const char*> cases[] = {
      {"vexmo --help", 0, "Usage: vexmo "},
      {"vexmo --version", 0, "vexmo 1."},
      {"vexmo --size big", 2, "Usage: vexmo "},
      {"vexmo --player", 2, "Usage: vexmo "},
      {"vexmo --player Ben", 1, "No game runs"},
      {"VEXMO_DATA=/dev/null/data vexmo", 1, "can't be written"},
      // The window library keeps memory of its own until the end.
      {"ASAN_OPTIONS=detect_leaks=0 SDL_VIDEODRIVER=x11 DISPLAY=nowhere vexmo", 1, "can't open a window"},
      {"vexmo-server --help", 0, "Usage: vexmo-server"},
      {"vexmo-server --version", 0, "vexmo-server 1."},
      {"vexmo-server --port 80", 2, "Usage: vexmo-server"},
  };
  for (const auto& [line, status, text] : cases) {
    Command command(line);
    EXPECT_EQ(command.Status(), status) << line;
    EXPECT_THAT(command.Output(), HasSubstr(text)) << line;
    // A failure to run is told in a single line, without usage or a trace.
    if (status == 1) EXPECT_EQ(std::ranges::count(command.Output(), '\n'), 1) << command.Output();
  }
}

TEST(Programs, ShareAServerButNotAFolder) {
  const Command first("vexmo --server own --size 270x480");
  // The others must not start before the first has taken the folder.
  ASSERT_TRUE(ComesAbout(Folders::Data() / "device/identity.json")) << first.Output();
  for (const char* line : {"vexmo --server own", "vexmo-server 0"}) {
    Command second(line);
    EXPECT_EQ(second.Status(), 1) << line;
    EXPECT_THAT(second.Output(), HasSubstr("already")) << line;
  }

  // The name is escaped into a single folder below players.
  const Command ben("vexmo --server own --size 270x480 --player ../Ben");
  const auto folder = Folders::Data() / "players" / Files::EscapeName("../Ben");
  ASSERT_TRUE(ComesAbout(folder / "device/identity.json")) << ben.Output();
  EXPECT_FALSE(Files::Exists(folder / "server"));
  EXPECT_FALSE(Files::Exists(folder / "secrets.json"));
}

}  // namespace
}  // namespace vexmo::app
