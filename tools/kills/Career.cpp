#include "tools/kills/Career.h"

#include <signal.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>

#include "app/walk/WalkStart.h"
#include "engine/Engine.h"
#include "engine/data/Folders.h"

namespace vexmo::kills {

namespace {

constexpr int64_t Minute = 60'000;

int64_t RealTime() { return app::WalkStart().EpochMilliseconds() - app::ShiftToWalkStart(); }

}  // namespace

Career::Career(const std::filesystem::path& folder, uint64_t seed, Tally& tally)
    : _folder(folder),
      _tally(tally),
      _books(folder / "data/server/server.db"),
      _notes(folder / "notes.txt"),
      _clockShift(app::ShiftToWalkStart()) {
  _chance.Seed(seed);
  setenv("VEXMO_DATA", (folder / "data").c_str(), true);
  setenv("VEXMO_CACHE", (folder / "cache").c_str(), true);
  unsetenv("VEXMO_SECRETS");
  EndProcess();  // forgets the folders and secrets of the player before
  _server.emplace(true, ServerSettings());
}

Career::~Career() {
  if (_game > 0 && kill(_game, SIGKILL) == 0) waitpid(_game, nullptr, 0);
  if (_game > 0) close(_socket);
}

// The books need every duel.
std::string Career::ServerSettings() const {
  return JsonText({{"clockShiftMilliseconds", _clockShift}, {"finishedRoomDays", 10'000}});
}

void Career::Run(int kills) {
  _killsLeft = kills;
  Live({.isFirst = true});
  while (_killsLeft > 0) Live({});
  Live({.isLast = true});
}

void Career::Live(Phone::Plan plan) {
  StartGame(plan);
  bool isKilled = false;
  while (const auto note = ReceiveNote(_socket)) {
    _gameTime = note->time;
    if (note->kind != Note::Moment)
      Hear(*note);
    else if (!isKilled)
      isKilled = Strike();
  }
  int status = 0;
  waitpid(std::exchange(_game, 0), &status, 0);
  close(_socket);
  if (!isKilled && status != 0) throw std::runtime_error(fmt::format("the game ended with the status {}", status));
}

void Career::StartGame(Phone::Plan plan) {
  const int64_t shiftBefore = _clockShift;
  if (!plan.isFirst) LetTimePass();
  if (std::exchange(_isServerDead, false))
    _server->Start(ServerSettings());
  else
    plan.serverLagsSeconds = double(_clockShift - shiftBefore) / 1000;
  plan.now = DateTime::FromEpochMilliseconds(RealTime() + _clockShift);
  plan.seed = _chance.Between(1, 1 << 30);
  plan.folder = _folder;
  _notes << "start at " << plan.now.ToString("yyyy-MM-dd HH:mm:ss") << std::endl;

  int ends[2];
  if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0) throw std::runtime_error("no socket");
  _game = fork();
  if (_game == 0) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    close(ends[0]);
    Phone(plan, *_server, ends[1]).Live();
  }
  close(ends[1]);
  _socket = ends[0];
}

// The game's clock runs ahead while it plays. Some pauses end a party and some bring another day, but none lets the
// duel run out of time: that would look like lost answers.
void Career::LetTimePass() {
  const std::vector<int64_t> minutes{0, 0, 1, 70, 70, 15 * 60};
  _clockShift = std::max(_clockShift, _gameTime - RealTime());
  const int64_t pause = _chance.OneOf(minutes) * Minute;
  if (RealTime() + _clockShift + pause - _books.LastRoundTime() < 40 * 60 * Minute) _clockShift += pause;
}

void Career::Hear(const Note& note) {
  if (note.kind == Note::Fault) throw std::runtime_error(note.name);
  if (note.kind == Note::Report) {
    _notes << "audit " << ToText(note.amounts) << std::endl;
    _books.Audit(note.amounts, note.number);
    ++_tally["audits"];
    return SendNote(_socket, {});
  }
  if (!_books.Enter(note)) return;
  constexpr std::array words{"", "answering", "answered", "trying", "done", "dropped", "scored"};
  _notes << words[note.kind] << ' ' << note.name << ' ' << ToText(note.amounts) << std::endl;
  if (note.kind == Note::Answered) ++_tally["answers"];
  if (note.kind == Note::Done) ++_tally["done: " + note.name.substr(0, note.name.find(':'))];
}

// The game stands at a write. Let go for a little, it gets as far as a request or its answer.
bool Career::Strike() {
  enum Victim { Game, Server, Both };
  const Victim victim = _killsLeft > 1 ? _chance.OneOf(std::vector{Game, Game, Server, Both}) : Both;
  const int64_t runOn = victim == Server || _chance.Happens(0.4) ? _chance.Between(1, 8000) : 0;
  if (runOn > 0) {
    SendNote(_socket, {});
    usleep(runOn);
  }
  if (victim != Game) _server->Kill();
  kill(_game, victim == Server ? SIGSTOP : SIGKILL);

  const std::string what = std::string("kills of ") + std::array{"the game", "the server", "both"}[victim];
  _notes << what << " after " << runOn << " microseconds" << std::endl;
  ++_tally[what];
  --_killsLeft;
  _isServerDead = victim == Both;
  if (victim != Server) return true;

  // The game's time would race while the server starts, the more so on a busy machine.
  _server->Start(ServerSettings());
  kill(_game, SIGCONT);
  return false;
}

}  // namespace vexmo::kills
