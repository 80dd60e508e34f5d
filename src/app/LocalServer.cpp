/*
 * Runs the game server as a child process and talks to it over HTTP on loopback. The object keeps
 * its port reserved for its whole life, so the server can be stopped and started at one address,
 * while Launch forks and waits for the program's first output before it returns. The static path
 * looks for a server that another process runs over the same data folder, and starts one that
 * outlives this process if none answers.
 */
#include "app/LocalServer.h"

#include <netinet/in.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <stdexcept>

#include "engine/data/Fields.h"
#include "engine/data/FileLock.h"
#include "engine/data/Folders.h"
#include "engine/data/Secrets.h"
#include "engine/net/HttpRequest.h"
#include "server/core/KeptPort.h"
#include "walks/WalkStart.h"

namespace vexmo::app {

LocalServer::LocalServer(const std::string& settings) : _clockShift(walks::ShiftToWalkStart()) {
  Secrets::Get();  // made by one of the two, not by both
  // The port kept for this folder is tried first. If it can't be bound, port 0 lets the system
  // pick a free one.
  if (!ReservePort(server::KeptPort(Folders::Data() / "server")) && !ReservePort(0))
    throw std::runtime_error("no port for the game server");
  Start(settings);
}

LocalServer::~LocalServer() {
  Stop();
  close(_reservation);
}

std::optional<std::string> LocalServer::FindRunning() {
  const auto folder = Folders::Data() / "server";
  const int port = server::KeptPort(folder);
  // Without a server the port may be another program's by now.
  if (port == 0 || !FileLock(folder / "lock").IsHeldByOthers()) return std::nullopt;
  HttpRequest request = HttpRequest::Get(AddressAt(port));
  while (!request.Done()) HttpRequest::Wait(std::chrono::milliseconds(100));
  return request.Error() ? std::nullopt : std::optional(AddressAt(port) + "api/");
}

// A socket that never listens: while the server is away its port refuses callers, and nobody else is given it.
bool LocalServer::ReservePort(int wanted) {
  _reservation = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const int yes = 1;
  // Linux lets two sockets bind one port when both set this and neither listens yet, which is how
  // the server gets in beside the reservation.
  setsockopt(_reservation, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(uint16_t(wanted)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t size = sizeof address;
  auto* const anyAddress = reinterpret_cast<sockaddr*>(&address);
  if (bind(_reservation, anyAddress, size) != 0 || getsockname(_reservation, anyAddress, &size) != 0) {
    close(_reservation);
    return false;
  }
  _port = ntohs(address.sin_port);
  return true;
}

void LocalServer::Start(const std::string& settings) {
  Stop();
  Json chosen = ParseJson(settings, "the settings");
  chosen.emplace("isSteered", true);
  chosen.emplace("clockShiftMilliseconds", _clockShift);
  _process = Launch(_port, chosen, true);
}

std::string LocalServer::FindOrStart() {
  if (auto running = FindRunning()) return *running;
  Secrets::Get();  // made by one of the two, not by both
  Launch(0, {{"endsWithGames", true}}, false);
  if (auto started = FindRunning()) return *started;
  throw std::runtime_error("The game server can't be reached: this machine has no loopback network.");
}

pid_t LocalServer::Launch(int port, const Json& settings, bool endsWithThis) {
  const auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("vexmo-server");
  const std::string portText = std::to_string(port), settingsText = JsonText(settings);
  int news[2];
  if (pipe(news) != 0) throw std::runtime_error("no pipe");
  const pid_t process = fork();
  if (process == 0) {
    if (endsWithThis)
      prctl(PR_SET_PDEATHSIG, SIGKILL);  // which also reaches a frozen one
    else
      setsid();  // or it would end with the terminal
    dup2(news[1], STDOUT_FILENO);
    close(news[0]);
    close(news[1]);
    execl(program.c_str(), program.c_str(), portText.c_str(), settingsText.c_str(), nullptr);
    _exit(127);
  }
  // read returns 0 only once no write end is open. With this one left open, a child that dies
  // without a word would keep the parent waiting instead of giving the error below.
  close(news[1]);
  char greeting[256];  // it says nothing before it listens
  const bool isUp = read(news[0], greeting, sizeof greeting) > 0;
  close(news[0]);
  if (!isUp) throw std::runtime_error("The game server doesn't start.");
  return process;
}

void LocalServer::Stop() {
  if (_process <= 0) return;
  // A stopped process doesn't act on SIGTERM until it is continued, so waitpid would hang; SIGKILL
  // works at once. The exchange also makes the next server start as not frozen.
  kill(_process, std::exchange(_isFrozen, false) ? SIGKILL : SIGTERM);
  waitpid(std::exchange(_process, 0), nullptr, 0);
}

void LocalServer::Kill() {
  // The second signal, from Stop, does no harm: the pid stays taken until waitpid there reaps the
  // process.
  if (_process > 0) kill(_process, SIGKILL);
  Stop();
}

void LocalServer::Freeze(bool isFrozen) {
  if (_process <= 0) throw std::logic_error("the game server doesn't run");
  if (std::exchange(_isFrozen, isFrozen) == isFrozen) return;
  kill(_process, isFrozen ? SIGSTOP : SIGCONT);
  // SIGSTOP works asynchronously. WUNTRACED makes waitpid return when the child has stopped, so no
  // request is answered after Freeze returns.
  if (isFrozen) waitpid(_process, nullptr, WUNTRACED);
}

void LocalServer::Steer(const std::vector<std::string>& words) {
  HttpRequest request =
      HttpRequest::Post(AddressAt(_port) + "steer", ToText(words), {{"Content-Type", "application/json"}});
  while (!request.Done()) HttpRequest::Wait(std::chrono::milliseconds(100));
  if (request.Error()) throw std::runtime_error(request.ErrorMessage());
  if (request.Status() != 200) throw std::runtime_error("the server says: " + request.Body());
}

}  // namespace vexmo::app
