#include "tools/kills/Career.h"

#include <signal.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>

#include "engine/Engine.h"
#include "engine/data/Folders.h"
#include "walks/WalkStart.h"

namespace vexmo::kills {

namespace {

constexpr int64_t Minute = 60'000;

int64_t RealTime() { return walks::WalkStart().EpochMilliseconds() - walks::ShiftToWalkStart(); }

void Compare(const Note& phone, const Note& tablet) {
  const std::string here = ToText(phone.amounts) + ToText(phone.claims);
  const std::string there = ToText(tablet.amounts) + ToText(tablet.claims);
  if (here != there) throw std::runtime_error("the second device shows " + there + " in place of " + here);
}

}  // namespace

Device::Device(const Phone::Plan& plan, app::LocalServer& server) {
  int ends[2];
  if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0) throw std::runtime_error("no socket");
  _process = fork();
  if (_process == 0) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    close(ends[0]);
    Phone(plan, server, ends[1]).Live();
  }
  close(ends[1]);
  _socket = ends[0];
}

void Device::LetGo(int64_t time, bool reportsAgain) const {
  SendNote(_socket, {.kind = reportsAgain ? Note::Report : Note::Moment, .time = time});
}

void Device::Signal(int signal) const { kill(_process, signal); }

void Device::Kill() {
  if (_process <= 0) return;
  Signal(SIGKILL);
  AwaitEnd();
}

int Device::AwaitEnd() {
  int status = 0;
  waitpid(std::exchange(_process, 0), &status, 0);
  close(_socket);
  return status;
}

Career::Career(const std::filesystem::path& folder, uint64_t seed, Tally& tally)
    : _folder(folder),
      _tally(tally),
      _books(folder / "data/server/server.db"),
      _notes(folder / "notes.txt"),
      _clockShift(walks::ShiftToWalkStart()) {
  _chance.Seed(seed);
  setenv("VEXMO_DATA", (folder / "data").c_str(), true);
  setenv("VEXMO_CACHE", (folder / "cache").c_str(), true);
  unsetenv("VEXMO_SECRETS");
  EndProcess();  // forgets the folders and secrets of the player before
  _server.emplace(ServerSettings());
}

// The books need every duel.
std::string Career::ServerSettings() const {
  return JsonText({{"clockShiftMilliseconds", _clockShift}, {"finishedRoomDays", 10'000}});
}

void Career::Run(int kills) {
  _killsLeft = kills;
  Live(Phone::Errand::Begin);
  while (_killsLeft > 0) Live(Phone::Errand::Play);
  Live(Phone::Errand::Finish);
}

void Career::Live(Phone::Errand errand) {
  _phone.emplace(Prepare(errand), *_server);
  _tablet.reset();
  _isInDoubt = false;
  bool isKilled = false;
  while (const auto note = _phone->Hear()) {
    _gameTime = note->time;
    if (note->kind != Note::Moment)
      Hear(*note);
    else if (isKilled || _isLookDue)
      _phone->LetGo();  // to where the second device may look
    else
      isKilled = Strike();
  }
  const int status = _phone->AwaitEnd();
  if (!isKilled && status != 0) throw std::runtime_error(fmt::format("the game ended with the status {}", status));
  // Half of the looks come before the phone has handed over the rest, which could be done there again.
  if (isKilled && _chance.Happens(0.5)) _books.AuditWallets(Look(Phone::Errand::Look).amounts);
}

Phone::Plan Career::Prepare(Phone::Errand errand) {
  Phone::Plan plan{.errand = errand, .folder = _folder};
  const int64_t shiftBefore = _clockShift;
  if (errand != Phone::Errand::Begin) _clockShift = std::max(_clockShift, _gameTime - RealTime());
  const bool isOnTablet = errand == Phone::Errand::Look || errand == Phone::Errand::Visit;
  if (errand != Phone::Errand::Begin && !isOnTablet) LetTimePass();
  if (std::exchange(_isServerDead, false))
    _server->Start(ServerSettings());
  else
    plan.serverLagsSeconds = double(_clockShift - shiftBefore) / 1000;
  plan.now = DateTime::FromEpochMilliseconds(RealTime() + _clockShift);
  plan.seed = _chance.Between(1, 1 << 30);
  if (isOnTablet) plan.folder /= "tablet";
  _notes << (isOnTablet ? "look" : "start") << " at " << plan.now.ToString("yyyy-MM-dd HH:mm:ss") << std::endl;
  return plan;
}

// The game's clock runs ahead while it plays. Some pauses end a party and some bring another day, but none lets the
// duel run out of time: that would look like lost answers.
void Career::LetTimePass() {
  const std::vector<int64_t> minutes{0, 0, 1, 70, 70, 15 * 60};
  const int64_t pause = _chance.OneOf(minutes) * Minute;
  if (RealTime() + _clockShift + pause - _books.LastRoundTime() < 40 * 60 * Minute) _clockShift += pause;
}

void Career::Hear(const Note& note) {
  if (note.kind == Note::Fault) throw std::runtime_error(note.name);
  if (note.kind != Note::Report) return Enter(note);
  for (const std::string& claim : note.claims) Enter({.kind = Note::Done, .name = claim});
  _notes << "audit " << ToText(note.amounts) << std::endl;
  ++_tally["audits"];
  try {
    _books.Audit(note.amounts, note.number);
    if (_tablet) Compare(note, *_tablet);
    _isInDoubt = false;
  } catch (const std::runtime_error& difference) {
    // A push may be late, and midnight or an event's end may have come between the two devices.
    if (!_tablet || std::exchange(_isInDoubt, true)) throw;
    _notes << "in doubt: " << difference.what() << std::endl;
    ++_tally["differences that may pass"];
  }
  if (_isInDoubt)
    _tablet = Look(Phone::Errand::Look);
  else if (_isLookDue)
    _tablet = Look(Phone::Errand::Visit);
  else
    _tablet.reset();
  _phone->LetGo(_gameTime, _tablet.has_value());
}

void Career::Enter(const Note& note) {
  if (!_books.Enter(note)) return;
  constexpr std::array words{"", "answering", "answered", "trying", "done", "dropped", "scored"};
  _notes << words[note.kind] << ' ' << note.name << ' ' << ToText(note.amounts) << std::endl;
  if (note.kind == Note::Answered) ++_tally["answers"];
  if (note.kind == Note::Done) ++_tally["done: " + note.name.substr(0, note.name.find(':'))];
}

// It keeps what it showed at its last look, and hands over what it has changed by itself.
Note Career::Look(Phone::Errand errand) {
  Device tablet(Prepare(errand), *_server);
  std::optional<Note> shown;
  while (auto note = tablet.Hear()) {
    _gameTime = note->time;
    if (note->kind == Note::Fault) throw std::runtime_error("on the second device: " + note->name);
    if (note->kind == Note::Report) {
      shown = std::move(note);
      tablet.LetGo();
    } else {
      Enter(*note);
    }
  }
  if (tablet.AwaitEnd() != 0 || !shown) throw std::runtime_error("the game on the second device ended");
  _isLookDue = false;
  ++_tally["looks from a second device"];
  return *shown;
}

// The game stands at a write. Let go for a little, it gets as far as a request or its answer.
bool Career::Strike() {
  enum Victim { Game, Server, Both };
  // Pushes die with their server, and only they tell the phone what the tablet has paid.
  const bool hasNews = _tablet.has_value();
  const Victim victim = _killsLeft > 1 ? _chance.OneOf(std::vector{Game, Game, hasNews ? Both : Server, Both}) : Both;
  const int64_t runOn = victim == Server || _chance.Happens(0.4) ? _chance.Between(1, 8000) : 0;
  if (runOn > 0) {
    _phone->LetGo();
    usleep(runOn);
  }
  if (victim != Game) _server->Kill();
  _phone->Signal(victim == Server ? SIGSTOP : SIGKILL);

  const std::string what = std::string("kills of ") + std::array{"the game", "the server", "both"}[victim];
  _notes << what << " after " << runOn << " microseconds" << std::endl;
  ++_tally[what];
  --_killsLeft;
  _isLookDue = true;
  _isServerDead = victim == Both;
  if (victim != Server) return true;

  // The game's time would race while the server starts, the more so on a busy machine.
  _server->Start(ServerSettings());
  _phone->Signal(SIGCONT);
  return false;
}

}  // namespace vexmo::kills
