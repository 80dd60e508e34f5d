#include "app/LocalServer.h"

#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "engine/data/Secrets.h"

namespace vexmo::app {

LocalServer::LocalServer() {
  Secrets::Get();  // made by one of the two, not by both
  const auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("vexmo-server");
  int news[2];
  if (pipe(news) != 0) throw std::runtime_error("no pipe");
  _process = fork();
  if (_process == 0) {
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    dup2(news[1], STDOUT_FILENO);
    close(news[0]);
    close(news[1]);
    execl(program.c_str(), program.c_str(), "0", nullptr);
    _exit(127);
  }
  close(news[1]);
  std::FILE* const output = fdopen(news[0], "r");
  char address[256] = "";
  const bool isUp = std::fscanf(output, "vexmo-server listens on %255s", address) == 1;
  std::fclose(output);
  if (!isUp) throw std::runtime_error("the game server doesn't start");
  _apiUrl = address;
}

LocalServer::~LocalServer() {
  kill(_process, SIGTERM);
  waitpid(_process, nullptr, 0);
}

}  // namespace vexmo::app
