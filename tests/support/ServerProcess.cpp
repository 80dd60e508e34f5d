/*
 * Runs the game server in a forked child and learns its port through a pipe. The child writes the
 * port once the server is built, then sleeps until it is killed; the parent blocks in Start until
 * the number or the end of the pipe arrives.
 */
#include "tests/support/ServerProcess.h"

#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <stdexcept>

#include "engine/data/Folders.h"
#include "engine/data/Secrets.h"
#include "server/core/Server.h"

namespace vexmo::support {

void ServerProcess::Start(int port) {
  Secrets::Get();  // those of this test, for both processes
  int news[2];
  if (pipe(news) != 0) throw std::runtime_error("no pipe");
  _process = fork();
  if (_process == 0) {
    // The child doesn't outlive the test, even when that crashes and no destructor runs.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    try {
      const server::Server server({.folder = Folders::Data() / "server", .port = port});
      const int port = server.Port();
      if (write(news[1], &port, sizeof port) == sizeof port)
        while (true) pause();
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s\n", error.what());
    }
    // Leaves without the exit handlers and static destructors that the child inherited from the
    // test.
    _exit(1);
  }
  // While the parent held a writing end, a child that failed would never end the pipe, and the
  // read would hang.
  close(news[1]);
  const bool isUp = read(news[0], &_port, sizeof _port) == sizeof _port;
  close(news[0]);
  if (!isUp) throw std::runtime_error("the server doesn't start");
  _apiUrl = "http://127.0.0.1:" + std::to_string(_port) + "/api/";
}

void ServerProcess::Kill() {
  // Signalling process 0 would hit the whole process group, the test included.
  if (_process <= 0) return;
  kill(_process, SIGKILL);
  // Waits until the child is gone, so that its port is released before Restart asks for it again.
  waitpid(_process, nullptr, 0);
  _process = 0;
}

void ServerProcess::Restart() {
  Kill();
  Start(_port);
}

}  // namespace vexmo::support
