/*
 * Starts the server program as a separate process and checks how it behaves from outside: what it
 * prints, how it ends on signals, and what survives a crash or a kill. A test learns the URL from
 * the last word of the program's output, logs in there through its own request queue and then ends
 * or restarts the process. Waiting goes through one loop that moves the clock and the queue along,
 * since answers arrive only while the queue is updated.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "connector/FilePersistence.h"
#include "connector/QueueExecutor.h"
#include "connector/records/Login.h"
#include "connector/records/UserStates.h"
#include "engine/core/Strings.h"
#include "engine/data/FileLock.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Secrets.h"
#include "tests/support/Until.h"

namespace vexmo::server {
namespace {

using namespace connector;

// vexmo-server itself, which writes all that it says into a file.
class Program {
 public:
  Program(const std::string& name, const std::string& port, const std::filesystem::path& data = Folders::Data(),
          const std::string& settings = "{}")
      : _output(Folders::Data() / name) {
    Secrets::Get();
    // Emptied before the process starts, or a test that reuses the file name would read the URL of
    // the previous run.
    Files::Write(_output, "");
    const auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("vexmo-server");
    _process = fork();
    if (_process != 0) return;
    // Has the kernel kill the program when the test process dies, so that no server is left
    // behind.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    setenv("VEXMO_DATA", data.c_str(), true);
    if (std::freopen(_output.c_str(), "w", stdout) && dup2(STDOUT_FILENO, STDERR_FILENO) >= 0)
      execl(program.c_str(), program.c_str(), port.c_str(), settings.c_str(), nullptr);
    // Reached only if the output could not be redirected or the program could not be started. It
    // skips the exit handlers copied from the test process, and 127 is a shell's code for a
    // command not found.
    _exit(127);
  }
  ~Program() {
    if (_process > 0) End(SIGKILL);
  }

  std::string Output() const { return Files::Read(_output); }
  // As a fault would end the process that serves the games.
  void Crash() const {
    // The process started here has a child that does the serving, and only that child is killed.
    // The first number in the list is the one taken.
    const std::string children = Files::Read(fmt::format("/proc/{0}/task/{0}/children", _process));
    kill(std::stoi(children), SIGKILL);
  }
  // As a shell would tell it.
  int End(int signal) {
    int status = 0;
    // Signal 0 delivers nothing, so End(0) just waits until the program ends by itself.
    kill(_process, signal);
    // The id is cleared as the process is reaped, so the destructor does not kill an id that may
    // belong to another process by then.
    waitpid(std::exchange(_process, 0), &status, 0);
    // A process killed by SIGKILL, which is 9, gives 128 + 9 = 137.
    return WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
  }

 private:
  std::filesystem::path _output;
  pid_t _process;
};

class ProgramTest : public testing::Test {
 protected:
  ProgramTest() { Clock::Use(&_clock); }

  template <class Condition>
  bool Wait(const Condition& isSo) {
    return support::RunUntil(_clock, isSo, [this] {
      Clock::Advance();
      // Tests also wait for output before anyone has logged in, when there is no queue yet.
      if (_queue) _queue->Update();
    });
  }
  std::string LastWordOf(const Program& program) {
    // Without the closing line break the last word might be a URL that is only half written.
    EXPECT_TRUE(Wait([&] { return program.Output().ends_with('\n'); }));
    return Split(Trim(program.Output()), " ").back();
  }
  static std::string PortOf(const std::string& url) { return Split(Split(url, ":").back(), "/").front(); }

  template <class R>
  typename R::Answer Ask(const R& request) {
    const auto answer = _queue->QueueRequest(request);
    EXPECT_TRUE(Wait([&] { return !answer.IsPending(); }));
    return answer.Get();
  }
  void LogIn(const std::string& url) {
    _queue =
        std::make_unique<QueueExecutor>(url, "vexmo", std::make_shared<FilePersistence>(Folders::Data() / "vantor"),
                                        std::make_shared<WebRequestHttpExecutor>());
    RequestAutoRegister registration;
    registration.user.deviceId.emplace("phone");
    RequestLogin login;
    login.user = Ask(registration);
    // The session must be in the queue before a request that needs a login is asked.
    _queue->Session = Ask(login).session;
    _queue->UserId = login.user.userId;
  }

  ManualClock _clock{Clock::UtcNow()};
  std::unique_ptr<QueueExecutor> _queue;
};

TEST_F(ProgramTest, SaysWhereItListensAndEndsOnASignalWhileADeviceWaits) {
  for (const int signal : {SIGTERM, SIGINT}) {
    Program server("output", "0");
    const std::string url = LastWordOf(server);
    HttpRequest poll = HttpRequest::Get(url + "push/poll?token=phone&after=0");
    LogIn(url);
    EXPECT_FALSE(poll.Done());

    const auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(server.End(signal), 0);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(15));  // a poll lasts longer
    EXPECT_THAT(server.Output(), testing::MatchesRegex("vexmo-server listens on http://127.0.0.1:[0-9]+/api/\n"));
    ASSERT_TRUE(Wait([&] { return poll.Done(); }));
    EXPECT_EQ(poll.Body(), "[]");
    EXPECT_FALSE(Files::Exists(Folders::Data() / "server/server.db-wal"));  // the database was closed
  }
}

TEST_F(ProgramTest, OutlivesTheGameThatStartedItAndACrashAndEndsWithTheLastGame) {
  const auto folder = Folders::Data() / "server";
  // Each lock plays a running game, and the server has to stay as long as one of them is held.
  std::optional<FileLock> first(std::in_place, folder / "games"), second(std::in_place, folder / "games");
  first->Share();
  second->Share();
  Program server("output", "0", Folders::Data(), R"({"endsWithGames": true})");
  const std::string url = LastWordOf(server);
  first.reset();
  std::this_thread::sleep_for(std::chrono::milliseconds(3000));  // it looks each second
  server.Crash();
  ASSERT_TRUE(Wait([&] { return Split(Trim(server.Output()), "\n").size() == 2; }));
  // The restarted server must come back at the same URL, because games that are already running
  // know no other.
  EXPECT_EQ(LastWordOf(server), url);
  LogIn(url);
  second.reset();
  // No signal is sent, so the server must have noticed by itself that the last lock is gone.
  EXPECT_EQ(server.End(0), 0);
}

TEST_F(ProgramTest, SaysThatItsPortIsTaken) {
  Program first("first", "0");
  // The second program has a data folder of its own, which leaves the port as the only thing the
  // two compete for.
  Program second("second", PortOf(LastWordOf(first)), Folders::Data() / "other");
  EXPECT_EQ(LastWordOf(second), "taken");
  EXPECT_EQ(second.End(0), 1);
}

TEST_F(ProgramTest, KilledRightAfterAnAnswerItHasKeptTheWrite) {
  const std::string type = "private_client_read_write_type";
  auto server = std::make_unique<Program>("output", "0");
  const std::string url = LastWordOf(*server);
  LogIn(url);
  for (int level = 1; level <= 3; ++level) {
    Ask(RequestWriteUserState2(type, Json{{"level", level}}));
    // SIGKILL leaves no time to save anything, so the level must have been stored before the
    // answer was sent.
    EXPECT_EQ(server->End(SIGKILL), 128 + SIGKILL);
    // Started on the same port, the new server is reached by the old queue, whose session must
    // have survived as well.
    server = std::make_unique<Program>("output", PortOf(url));
    ASSERT_EQ(LastWordOf(*server), url);
    EXPECT_EQ(Ask(RequestReadUserState2(type, std::nullopt)).userStateData, fmt::format(R"({{"level":{}}})", level));
  }
}

}  // namespace
}  // namespace vexmo::server
