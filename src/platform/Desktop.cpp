/*
 * Starts other programs detached from the game, asks how they ended and shows desktop notices
 * through one of them. Every process that starts is also noted in a list for the whole game, and
 * each new start clears the ended ones from it. Asking for a result never waits.
 */
#include "platform/Desktop.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Strings.h"

namespace vexmo::platform {

namespace {
// The system keeps an ended program until somebody asks how it ended.
struct Children {
  std::vector<pid_t> started;

  void ForgetEnded() {
    // Zero means still running. Both an ended process and the error for one that was already
    // collected take it off the list.
    std::erase_if(started, [](pid_t process) { return waitpid(process, nullptr, WNOHANG) != 0; });
  }
};
}  // namespace

std::optional<Program> Program::Start(const std::vector<std::string>& command) {
  std::vector<char*> arguments;
  // The pointers lead into the caller's strings, which must last until the spawn. The command
  // needs at least the program's name.
  for (const std::string& part : command) arguments.push_back(const_cast<char*>(part.c_str()));
  arguments.push_back(nullptr);

  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
    posix_spawn_file_actions_addopen(&files, stream, "/dev/null", O_RDWR, 0);
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);  // a browser would keep our connections open
  posix_spawnattr_t attributes;
  posix_spawnattr_init(&attributes);
  // In a session of its own, the program isn't reached by signals from the game's terminal.
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);

  pid_t process = 0;
  // Searches PATH for the name, and returns the error itself instead of setting errno.
  const int error = posix_spawnp(&process, arguments[0], &files, &attributes, arguments.data(), environ);
  posix_spawnattr_destroy(&attributes);
  posix_spawn_file_actions_destroy(&files);
  if (error != 0) return std::nullopt;
  auto& children = ProcessWide<Children>();
  children.ForgetEnded();
  children.started.push_back(process);
  return Program(process);
}

bool Program::IsInstalled(const std::string& name) {
  const char* folders = std::getenv("PATH");
  for (const std::string& folder : Split(folders ? folders : "", ":"))
    if (!folder.empty() && access((std::filesystem::path(folder) / name).c_str(), X_OK) == 0) return true;
  return false;
}

std::optional<int> Program::Result() const {
  int status = 0;
  const pid_t ended = waitpid(_process, &status, WNOHANG);
  if (ended == 0) return std::nullopt;
  // This is the raw wait status, so an exit code of 1 reads as 256; only 0 can be compared
  // directly.
  return ended > 0 ? status : 0;  // nobody is told twice
}

void Program::Stop() const {
  // Asked first, because the system can give the number of a collected process to another one.
  if (IsRunning()) kill(_process, SIGTERM);
}

void ShowNotice(const std::string& title, const std::string& text) {
  // The ampersand goes first; otherwise "<" would end up as "&amp;lt;".
  const std::string body = Replace(Replace(text, "&", "&amp;"), "<", "&lt;");  // the desktop reads it as HTML
  if (!Program::Start({"notify-send", "--app-name=Vexmo", "--", title, body})) Log::Information("{}: {}", title, text);
}

}  // namespace vexmo::platform
