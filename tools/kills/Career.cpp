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
  _shown.reset();
  _isInDoubt = _hasNews = false;
  bool isKilled = false;
  while (const auto note = _phone->Hear()) {
    if (note->kind != Note::Added) _gameTime = note->time;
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
  if (!isKilled || _chance.Happens(0.5)) return;
  Look(Phone::Errand::Look);
  _books.AuditWallets(_shown->amounts);
}

Phone::Plan Career::Prepare(Phone::Errand errand) {
  Phone::Plan plan{.errand = errand, .folder = _folder};
  const int64_t shiftBefore = _clockShift;
  if (errand != Phone::Errand::Begin) _clockShift = std::max(_clockShift, _gameTime - RealTime());
  const bool isOnTablet = errand >= Phone::Errand::Look;
  if (errand != Phone::Errand::Begin && !isOnTablet) LetTimePass();
  if (std::exchange(_isServerDead, false))
    _server->Start(ServerSettings());
  else
    plan.serverLagsSeconds = double(_clockShift - shiftBefore) / 1000;
  plan.now = DateTime::FromEpochMilliseconds(RealTime() + _clockShift);
  plan.seed = _chance.Between(1, 1 << 30);
  if (isOnTablet) plan.folder /= fmt::format("tablet{}", _tablets);
  _notes << std::array{"begin", "start", "finish", "look", "visit", "leave"}[int(errand)] << " at "
         << plan.now.ToString("yyyy-MM-dd HH:mm:ss") << std::endl;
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
  const bool isAway = _isTabletAway;  // then the rest isn't settled
  isAway ? _books.AuditWallets(note.amounts) : Audit(note);
  _hasNews = _isInDoubt || _isLookDue;
  if (_isInDoubt)
    Look(Phone::Errand::Look);
  else if (_isLookDue)
    Look(isAway || _killsLeft == 0 || _chance.Happens(0.6) ? Phone::Errand::Visit : Phone::Errand::Leave);
  else
    _shown.reset();
  _phone->LetGo(_gameTime, _hasNews);
}

void Career::Audit(const Note& report) {
  for (const std::string& claim : report.claims) Enter({.kind = Note::Done, .name = claim});
  _notes << "audit " << ToText(report.amounts) << std::endl;
  ++_tally["audits"];
  try {
    _books.Audit(report.amounts, report.number);
    if (_shown) Compare(report, *_shown);
    _isInDoubt = false;
  } catch (const std::runtime_error& difference) {
    // A push may be late, and midnight or an event's end may have come between the two devices.
    if (!_shown || std::exchange(_isInDoubt, true)) throw;
    _notes << "in doubt: " << difference.what() << std::endl;
    ++_tally["differences that may pass"];
  }
}

void Career::Enter(const Note& note, bool isBehind) {
  if (!_books.Enter(note, isBehind)) return;
  constexpr std::array words{"", "answering", "answered", "trying", "done", "dropped", "scored", "added"};
  _notes << words[note.kind] << ' ' << note.name << ' ' << ToText(note.amounts) << std::endl;
  if (note.kind == Note::Answered) ++_tally["answers"];
  if (note.kind == Note::Done) ++_tally["done: " + note.name.substr(0, note.name.find(':'))];
}

// What was done there counts once the server has it, with the next report.
void Career::Look(Phone::Errand errand) {
  const Phone::Plan plan = Prepare(errand);
  _tablet ? _tablet->Wake(plan) : void(_tablet.emplace(plan, *_server));
  _shown.reset();
  for (auto note = _tablet->Hear();; note = _tablet->Hear()) {
    if (!note) throw std::runtime_error("the game on the second device ended");
    if (note->kind != Note::Added) _gameTime = note->time;
    if (note->kind == Note::Fault) throw std::runtime_error("on the second device: " + note->name);
    if (note->kind == Note::Asleep) break;
    if (note->kind == Note::GivenUp) {
      _notes << "given up: " << note->name << std::endl;
      ++_tally["deeds given up"];
      _tablet.reset();
      if (errand == Phone::Errand::Leave) break;
      return Look(Phone::Errand::Look);
    }
    if (note->kind != Note::Report) {
      _unsent.push_back(std::move(*note));
      continue;
    }
    for (const Note& each : std::exchange(_unsent, {}))
      if (each.kind != Note::Added || each.time > note->time) Enter(each, !_shown);
    _shown = std::move(note);
    _tablet->LetGo();
  }
  _isTabletAway = !_shown;
  _isLookDue = false;
  ++_tally[_shown ? "looks from a second device" : "rounds without a connection"];
  if (_tablet && _chance.Happens(0.7)) return;
  _tablet.reset();
  if (!_isTabletAway && _chance.Happens(0.3)) ++_tablets;
}

// The game stands at a write. Let go for a little, it gets as far as a request or its answer.
bool Career::Strike() {
  enum Victim { Game, Server, Both };
  // Pushes die with their server, and only they tell the phone what the tablet has paid.
  const Victim victim = _killsLeft > 1 ? _chance.OneOf(std::vector{Game, Game, _hasNews ? Both : Server, Both}) : Both;
  const int64_t runOn = victim == Server || _chance.Happens(0.4) ? _chance.Between(1, 8000) : 0;
  if (runOn > 0) {
    _phone->LetGo();
    usleep(runOn);
  }
  if (victim != Game) _server->Kill();
  if (victim != Game) _tablet.reset();  // likewise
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
