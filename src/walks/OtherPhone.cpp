/*
 * Runs a second copy of this program as a child and drives it over a socket pair. Do sends a line
 * of steps and waits for one line back: empty for success, else the failure. Serve is the child's
 * side, so other output on its standard output would break the exchange.
 */
#include "walks/OtherPhone.h"

#include <signal.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>

#include "engine/core/Strings.h"
#include "walks/Walk.h"

namespace vexmo::walks {

OtherPhone::OtherPhone(const std::string& player, const std::filesystem::path& pictures) {
  const auto program = std::filesystem::read_symlink("/proc/self/exe");
  int ends[2];
  // Both ends close on exec; the copies that dup2 makes don't, and they become the child's input
  // and output.
  if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0) throw std::runtime_error("no socket");
  _process = fork();
  if (_process == 0) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    dup2(ends[1], STDIN_FILENO);
    dup2(ends[1], STDOUT_FILENO);
    execl(program.c_str(), program.c_str(), "--player", player.c_str(), "--walk", StepsFromInput.data(), "--pictures",
          pictures.c_str(), "--size", "540x1080", nullptr);
    // Reached only if execl fails; leaves without running the parent's exit handlers.
    _exit(127);
  }
  // Held open here, it would keep the end of the child from showing as EOF.
  close(ends[1]);
  _line = fdopen(ends[0], "r");
}

OtherPhone::~OtherPhone() {
  std::fclose(_line);  // the end of its input ends it
  waitpid(_process, nullptr, 0);
}

void OtherPhone::Do(const std::string& line) {
  const std::string sent = line + "\n";
  // To a child that has ended this fails without SIGPIPE, and the read below reports it.
  send(fileno(_line), sent.data(), sent.size(), MSG_NOSIGNAL);
  std::string failure;
  for (int letter; (letter = std::fgetc(_line)) != '\n'; failure += char(letter))
    if (letter == EOF) throw std::runtime_error("the other phone has ended");
  if (!failure.empty()) throw std::runtime_error(failure);
}

void OtherPhone::Serve(Walk& walk) {
  walk.StartGame();
  for (std::string line; std::getline(std::cin, line); std::cout << std::endl) {
    try {
      walk.Play(ParseSteps(line), "other-phone");
    } catch (const std::exception& error) {
      // A line break would end the answer early and put the next ones out of step.
      std::cout << Replace(error.what(), "\n", " ");
    }
  }
}

}  // namespace vexmo::walks
