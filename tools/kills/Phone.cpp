/*
 * Plays the game through scripted steps and tells another process over a socket what it does, sees
 * and fails at. Live starts the game once and then gives it turns. The first device stays in one
 * turn until it is killed, fails or has finished, while a second device sleeps after each turn
 * until the socket brings another errand. Notes travel through Tell, which also moves the game's
 * clock forward when an answer carries a later time. Settle comes before most reports, so that the
 * amounts aren't read while requests are still under way.
 */
#include "tools/kills/Phone.h"

#include <unistd.h>

#include "app/Neighbours.h"
#include "backend/Vantor.h"
#include "backend/VantorConfig.h"
#include "economy/counters/CurrencyCounter.h"
#include "economy/levels/ProgressionManager.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/net/HttpRequest.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/World.h"
#include "engine/screen/Screen.h"
#include "party/model/PartyProgressionManager.h"
#include "platform/Device.h"
#include "tools/kills/Deeds.h"
#include "tools/kills/Fuse.h"
#include "ui/system/UISystem.h"

namespace vexmo::kills {

namespace {

constexpr std::string_view Name = "Marlene";
constexpr int MomentsOfAStart = 60, MomentsOfATap = 16, LongestFuse = 500;

// Pictures die with the server and are asked for again, and an event isn't joined for ever. Who slept knows of parties
// that are long over.
bool ComesOfLostServer(std::string_view error) {
  // Only the start of the line counts, so an error that merely mentions one of these still becomes
  // a Fault.
  return error.starts_with("ImageQuestion") || error.starts_with("CloudImageCache") ||
         error.starts_with("Failed to join the event") || error.starts_with("Trying to schedule notification") ||
         error.starts_with("Couldn't fetch questions");
}

// As the header of the home page shows it.
int64_t Counter(const char* name) {
  GameObject* counter = walks::Target{std::string("Header/Counters/") + name}.Find();
  if (!counter) throw std::runtime_error(std::string("there is no counter of ") + name);
  // A counter without a balance yet is reported as -1, while a missing counter throws and so ends
  // the process through Live.
  return counter->GetComponent<economy::CurrencyCounter>()->CurrentBalance().value_or(-1);
}

}  // namespace

Phone::Phone(const Plan& plan, app::LocalServer& server, int socket)
    : walk(plan.folder), _plan(plan), _server(server), _socket(socket) {
  chance.Seed(plan.seed);
}

void Phone::Live() {
  try {
    // Play ends only by exit or exception, so Sleep is reached by the second device alone.
    for (Start(); true; Sleep()) IsSecond() ? PlayAsSecond() : Play();
  } catch (const std::exception& error) {
    Fuse::PutOut();
    walk.SavePicture("failed");
    Tell({Note::Fault, error.what()});
  }
  _exit(0);
}

void Phone::MeetServer() {
  // A lag of 1.5 goes out as "1.500"; zero sends no clock command at all.
  if (_plan.serverLagsSeconds > 0) _server.Steer({"clock", fmt::format("{:.3f}", _plan.serverLagsSeconds)});
  _server.Steer({"seed", std::to_string(_plan.seed)});
}

void Phone::Start() {
  MeetServer();
  walk.Time.Set(_plan.now);
  walk.Seed(_plan.seed);
  walk.OnEveryStart([this] {
    Log::SetHandler([this](LogLevel level, std::string_view line) {
      Files::Append(_plan.folder / "log.txt", std::string(line) + "\n");
      // Every line reaches the log file, even a forgiven one. The Fault waits for no answer, so
      // the game plays on after it.
      if (level == LogLevel::Error && !(_hasLostServer && ComesOfLostServer(line)))
        Tell({Note::Fault, "the game logged an error: " + std::string(line)});
    });
    Screen::Open({"kills", 270, 480, true});
    backend::VantorConfig::Instance().UseServer(_server.ApiUrl());
    app::FillSeams();
    Scenes::Load("BaseSplashScene");
  });
  Fuse::OnBurntDown([this] { OnMoment(); });
  // About 15 starts in 100 draw a fuse of 1 to 60 and the others one of 1 to 500, so that kills
  // also crowd into the start itself.
  if (_plan.errand == Errand::Play)
    Fuse::Light(int(chance.Between(1, chance.Happens(0.15) ? MomentsOfAStart : LongestFuse)));
  // Must come before the check for the data folder below, or the second device would look at the
  // wrong one.
  if (IsSecond()) {
    Folders::UseData(_plan.folder / "data");
    Folders::UseCache(_plan.folder / "cache");
  }
  // Asked before the game starts, as a running game may create the folder and then no login would
  // follow.
  const bool isNew = !std::filesystem::exists(Folders::Data());
  walk.StartGame();
  if (_plan.errand == Errand::Begin)
    walk.Do(fmt::format("do begin-at-home-as {}", Name));
  else if (isNew)
    walk.Do(fmt::format("do choose-english\ntap \"Log in\"\nwait 1\ndo log-in {} secret\ndo arrive", Name));
  else
    walk.Do("wait for Game 300");
}

void Phone::Play() {
  Deeds deeds(*this);
  // What the last kill left behind is reported before any new deed can blur it.
  Settle();
  Report();
  if (_plan.errand == Errand::Finish) {
    deeds.FinishTurn();
    Settle();
    Report(true);
    _exit(0);
  }
  while (true) {
    Fuse::Light(LongestFuse);
    deeds.DoAny();
    Settle();
    Report();
  }
}

// What the player is about to do may be gone as soon as the game hears of the other device.
void Phone::PlayFromMemory(Deeds& deeds) {
  // Caught here, a failure is a GivenUp; left to Live it would count as a Fault.
  try {
    deeds.DoAny();
  } catch (const std::exception& error) {
    Tell({Note::GivenUp, error.what()});
    _exit(0);
  }
}

void Phone::PlayAsSecond() {
  Deeds deeds(*this);
  // An earlier Leave may have left the connection off.
  bool& isInFlightMode = platform::Device::Get().IsInFlightMode;
  isInFlightMode = false;
  _losesLine = _plan.errand == Errand::Leave;
  if (_losesLine) {
    if (chance.Happens(0.5)) Settle();
    PlayFromMemory(deeds);
    // Cuts the line even if no round called MayLoseLine, so the device sleeps offline either way.
    isInFlightMode = true;
    return;
  }
  // _hasCaughtUp starts out true, so this can't happen before the first Sleep.
  if (_plan.errand == Errand::Visit && !_hasCaughtUp && chance.Happens(0.3)) PlayFromMemory(deeds);
  Refresh();
  ui::UISystem::Instance()->GoHome();  // from what couldn't be opened without a connection
  walk.PassTime(2);
  Report();
  _hasCaughtUp = true;
  if (_plan.errand == Errand::Look || chance.Happens(0.5)) return;
  deeds.DoAny();
  Settle();
  Report();
}

void Phone::Wake(int socket, const Plan& plan) {
  // Sleep unpacks these same fields. The lag travels in whole milliseconds, 1.5 seconds as 1500,
  // and the folder isn't sent because the sleeper keeps its own.
  SendNote(socket, {.number = int(plan.errand),
                    .amounts = {{"seed", plan.seed}, {"lag", int64_t(plan.serverLagsSeconds * 1000)}},
                    .time = plan.now.EpochMilliseconds()});
}

// A phone tells its game that it goes to the background. A computer whose lid is closed doesn't.
void Phone::Sleep() {
  const bool leavesPageOpen = chance.Happens(0.5);
  if (leavesPageOpen) Deeds(*this).OpenPage();
  Tell({Note::Asleep});
  const auto waking = ReceiveNote(_socket);
  // No note means that the other process has ended, so this one goes quietly too.
  if (!waking) _exit(0);
  _plan.errand = Errand(waking->number);
  _plan.seed = waking->amounts.at("seed");
  _plan.serverLagsSeconds = double(waking->amounts.at("lag")) / 1000;
  MeetServer();
  _hasLostServer = true;
  _hasCaughtUp = false;
  const double seconds = double(waking->time - walk.Time.UtcNow().EpochMilliseconds()) / 1000;
  // Either way the whole gap passes, such as 90.5 seconds for clocks 90500 ms apart, but PassFrame
  // puts it into a single frame.
  chance.Happens(0.5) ? walk.Do(fmt::format("background {:.3f}", seconds)) : walk.PassFrame(seconds);
  if (!leavesPageOpen) return;
  walk.PassTime(double(chance.Between(1, 10)));
  ui::UISystem::Instance()->GoHome();
  walk.PassTime(2);
}

void Phone::MayLoseLine() {
  // The exchange lets only the first call of a turn cut the line.
  if (std::exchange(_losesLine, false)) platform::Device::Get().IsInFlightMode = true;
}

Note Phone::Tell(Note note) {
  if (note.time == 0) note.time = walk.Time.UtcNow().EpochMilliseconds();
  SendNote(_socket, note);
  // Waiting on any other kind would hang the game unless the other side answered it.
  if (note.kind != Note::Moment && note.kind != Note::Report) return {};
  // If the other process is gone, the default Note has time 0 and kind Moment, so the clock stays
  // put and Report doesn't repeat.
  const Note answer = ReceiveNote(_socket).value_or(Note());
  if (answer.time > note.time) walk.Time.Advance(double(answer.time - note.time) / 1000);
  return answer;
}

void Phone::Aim(double probability) {
  const bool mayDie = _plan.errand == Errand::Begin || _plan.errand == Errand::Play;
  // Shortens the wait to 1 to 16 moments. Finish and the second device are left out, as they must
  // not be killed.
  if (mayDie && chance.Happens(probability)) Fuse::Light(int(chance.Between(1, MomentsOfATap)));
}

void Phone::OnMoment() {
  Tell({Note::Moment});
  _hasLostServer = true;  // or this process is about to end
  // Reached only if the kill was waived, so another one has to be prepared.
  Fuse::Light(int(chance.Between(1, LongestFuse)));
}

void Phone::Settle() {
  if (platform::Device::Get().IsInFlightMode) return walk.PassTime(5);
  constexpr double quietSeconds = 3;
  double busyAt = walk.Time.SinceStart();
  const auto isQuiet = [&] {
    const backend::Vantor& hub = *backend::Vantor::Instance();
    // Each busy look moves the mark: if the last was at second 10, the game counts as quiet just
    // after second 13. One idle instant between two requests isn't enough.
    if (!hub.IsLoggedIn() || !hub.QueueExecutor().IsIdle()) busyAt = walk.Time.SinceStart();
    return walk.Time.SinceStart() - busyAt > quietSeconds;
  };
  if (!walk.WaitUntil(isQuiet, 300)) throw std::runtime_error("the game never stops asking the server");
}

void Phone::MoveOpponents() {
  try {
    _server.Steer({"hurry", "opponents/"});
  } catch (const std::runtime_error&) {
    // Before any server was lost, a failed command is a real error.
    if (!_hasLostServer) throw;
  }
  Refresh();
}

// Also what a lost push would have brought. Others are on their way while the game's time races.
void Phone::Refresh() {
  walk.Do("background 30");
  for (int frame = 0; frame < 20; ++frame) {
    // Gives answers up to 20 times 5 ms of real time to arrive, which game time alone wouldn't.
    HttpRequest::Wait(std::chrono::milliseconds(5));
    walk.PassFrame();
  }
  Settle();
}

// The wallet of stars has no counter, and follows a push, which may be late or die with its server.
void Phone::Report(bool isFinal) {
  const auto& party = party::PartyProgressionManager::Instance();
  // Medals start at 0 so that the entry exists even without categories; 2, 0 and 3 then add up to
  // 5.
  Amounts shown{{"coins", Counter("Coins")},
                {"tickets", Counter("Tickets")},
                {"progress", economy::ProgressionManager::Instance().CurrentWinStreak()},
                {"experience", party.GetMainProgressionData().XP},
                {"medals", 0}};
  for (const auto& category : party.GetCategoryProgressions()) shown["medals"] += category.NumMedals();
  Deeds::ShowDuels(shown);
  Deeds::ShowModes(shown);
  const Note answer = Tell({Note::Report, "", isFinal, shown, Deeds::Claims()});
  // A Report in answer asks for a fresh look, and the other side decides how often.
  if (answer.kind != Note::Report) return;
  Refresh();
  Report(isFinal);
}

}  // namespace vexmo::kills
