/*
 * Changes what surrounds the game while it is played: time, network, window, memory, links, other
 * players. PerhapsChange rolls for these after the hand's action, while KeepUp, at the start of a
 * step, does what is due: the server's return, its clock, a restart after the game has quit. The
 * steps of the server's last return and of the last long jump are kept, so that RandomPlayer can
 * tell the errors they explain from others.
 */
#include "walks/random/Surroundings.h"

#include "account/VexmoUserExtensions.h"
#include "engine/objects/World.h"
#include "engine/screen/Screen.h"
#include "platform/AppLinks.h"
#include "platform/Device.h"
#include "ui/system/UISystem.h"
#include "walks/WalkStart.h"

namespace vexmo::walks {

void Surroundings::KeepUp() {
  constexpr double secondsBetweenSettings = 3;
  if (_serverReturns && _diary.Step() >= *_serverReturns) BringServerBack();
  // Keeps the server near the walk's time, which advances by frames and jumps.
  if (_walk.Time.SinceStart() >= _serverClockSet + secondsBetweenSettings) SetServerClock();
  if (Screen::IsQuitting()) Restart();
}

void Surroundings::PerhapsChange() {
  // Repeats in these lists serve as weights: ads work 3 times in 5. The rolls below are
  // independent, so one call can bring several changes.
  static constexpr const char* sizes[] = {"size 270x480", "size 270x480", "size 288x384", "size 270x600",
                                          "size 480x360"};
  static constexpr const char* lines[] = {"line 0", "line 0", "line 1", "line 4"};
  static constexpr const char* ads[] = {"ads work", "ads work", "ads work", "ads empty", "ads broken"};
  if (_dice.OneIn(250) && !_walk.IsServerFrozen) JumpInTime();  // a frozen one would wake in the past
  if (_dice.OneIn(2500)) Restart();
  if (_dice.OneIn(2000)) Do(_dice.OneOf(sizes));
  if (_dice.OneIn(1000)) Do(_dice.OneOf(ads));
  if (_dice.OneIn(300)) Do(_dice.OneOf(lines));
  if (_dice.OneIn(300)) Screen::CaptureSmall(100);  // or nothing would ever be drawn
  if (_dice.OneIn(300)) OpenLink();
  if (_dice.OneIn(1000)) RunLowOfMemory();
  // An absent server can neither be sent away again nor steered.
  if (IsServerAway()) return;
  if (_dice.OneIn(500)) return SendServerAway();
  if (!ui::UISystem::Instance()) return;
  if (_dice.OneIn(80)) LetSomebodyAct();
  if (_dice.OneIn(200)) GiveLuck();
}

void Surroundings::Restart() { Do("restart"); }

bool Surroundings::WasServerAwayLately() const {
  // If the server is back at step 100, this holds through step 159.
  constexpr int stepsOfAftermath = 60;
  return IsServerAway() || (_serverReturned && _diary.Step() < *_serverReturned + stepsOfAftermath);
}

bool Surroundings::DidDaysPassLately() const {
  constexpr int stepsOfARound = 100;
  return _daysPassed && _diary.Step() < *_daysPassed + stepsOfARound;
}

void Surroundings::Do(const std::string& step) {
  // Noted first, so that the diary names the step even if it fails.
  _diary.Note(step);
  _walk.Do(step);
}

void Surroundings::SetServerClock() {
  // Leaves _serverClockSet as it was, so the clock remains due.
  if (IsServerAway()) return;
  _serverClockSet = _walk.Time.SinceStart();
  _walk.SteerServer({"time", std::to_string(_walk.Time.UtcNow().EpochMilliseconds())});
}

// In the background, with the game ended, or under the player's eyes, as when a computer sleeps.
void Surroundings::JumpInTime() {
  constexpr double minute = 60, hour = 3600, day = 86400;
  static constexpr double spans[] = {minute,    5 * minute, 20 * minute, hour,    4 * hour,
                                     12 * hour, day,        3 * day,     14 * day};
  const double span = _dice.OneOf(spans);
  // Stretches the span up to double: an hour becomes anything from one to two.
  const double seconds = span * _dice.Between(1, 2);
  const bool isInBackground = !_dice.OneIn(4);
  _diary.Note(fmt::format("{:.0f} minutes pass{}", seconds / minute, isInBackground ? " in the background" : ""));
  const auto leave = [isInBackground](bool leaves) {
    if (!isInBackground) return;
    World::Get().Focus(!leaves);
    World::Get().Pause(leaves);
  };
  leave(true);
  // Lets requests finish first, so that none is under way across the jump.
  _walk.AwaitNetwork();
  // Twelve hours don't exceed a day even when stretched, so only the spans from a day on count.
  if (seconds > day) _daysPassed = _diary.Step();
  _walk.Time.Advance(seconds);
  // The server moves along before the game's next frame, so that both meet at the new time.
  SetServerClock();
  // One time in 12 the game starts anew instead of going on, as if it had been ended meanwhile.
  if (_dice.OneIn(12)) return Restart();
  _walk.PassFrame();
  leave(false);
}

// In a message, say, whatever the game is showing.
void Surroundings::OpenLink() {
  static constexpr const char* links[] = {"vexmo://home", "vexmo://social", "vexmo://reactivation",
                                          "https://example.org/links/vkz/duel/en_GB/2"};
  const std::string link = _dice.OneOf(links);
  _diary.Note("the link " + link);
  platform::AppLinks::Get().Activated(link);
}

void Surroundings::RunLowOfMemory() {
  _diary.Note("memory is low");
  platform::Device::Get().LowMemory();
}

void Surroundings::SendServerAway() {
  static constexpr const char* ways[] = {"server stop", "server freeze", "server freeze", "flight-mode on"};
  // The return is due 2 to 69 steps from now, as Whole leaves out its end.
  _serverReturns = _diary.Step() + _dice.Whole(2, 70);
  Do(_dice.OneOf(ways));
}

void Surroundings::BringServerBack() {
  // Does nothing unless a return is pending, so GoHome can call it at any time.
  if (!std::exchange(_serverReturns, std::nullopt)) return;
  _serverReturned = _diary.Step();
  _diary.Note("the server returns");
  // The way back must fit the way the server went: thaw, end flight mode, or start it again.
  if (_walk.IsServerFrozen) {
    _walk.Do("server thaw");
  } else if (platform::Device::Get().IsInFlightMode) {
    _walk.Do("flight-mode off");
  } else {
    // A stopped server starts with its clock shifted to the walk's time, and takes the step as its
    // seed, so that the seed follows from the run itself.
    _walk.Do(fmt::format(R"(server start "{{\"clockShiftMilliseconds\": {}}}")", ShiftTo(_walk.Time.UtcNow())));
    _walk.SteerServer({"seed", std::to_string(_diary.Step())});
  }
  SetServerClock();
}

void Surroundings::LetSomebodyAct() {
  static constexpr const char* people[] = {"Grete", "Tuomas", "Zofia"};
  std::string who = _dice.OneOf(people);
  std::string me = account::VexmoUserExtensions::GetLocalUser().username.value_or("");
  // Comes before the swap, so that the one who invites here is never the player.
  if (_dice.OneIn(6)) return BringDuelToLastRound(who, me);
  if (_dice.OneIn(3)) std::swap(who, me);  // the player, on a second device
  // Built at each call, since the entries hold this call's names. Three of the eleven hurry the
  // opponents.
  const std::vector<std::string> deeds[] = {{"hurry", "opponents/"},
                                            {"hurry", "opponents/"},
                                            {"hurry", "opponents/"},
                                            {"hurry", "smallTalk/"},
                                            {"do", "invite", who, me},
                                            {"do", "join", who, me},
                                            {"do", "move", who, "2", me},
                                            {"do", "resign", who, me},
                                            {"do", "decline", who, me},
                                            {"do", "say", who, me, "Hello!"},
                                            {"do", "as", who, "friends/addFriend", "user.userId=@" + me}};
  TrySteering(_dice.OneOf(deeds));
}

// Few of those that the player begins last so long.
void Surroundings::BringDuelToLastRound(const std::string& who, const std::string& me) {
  // After the invitation both sides move three times, the player first. The first refusal ends it
  // and leaves the duel where it stands.
  if (!TrySteering({"do", "invite", who, me})) return;
  for (int round = 0; round < 3; ++round)
    if (!TrySteering({"do", "move", me, "2", who}) || !TrySteering({"do", "move", who, "2", me})) return;
}

// The server may refuse, as it does resigning where there is no duel.
bool Surroundings::TrySteering(const std::vector<std::string>& words) {
  _diary.Note(fmt::format("server {}", fmt::join(words, " ")));
  // Only runtime errors are taken for refusals and noted; any other exception passes on and ends
  // the walk.
  try {
    _walk.SteerServer(words);
    return true;
  } catch (const std::runtime_error& refusal) {
    _diary.Note(refusal.what());
    return false;
  }
}

// Much lies behind a price or a level.
void Surroundings::GiveLuck() {
  static constexpr const char* gifts[] = {"win 400 Coins", "win 10 Tickets", "win 10 Stars"};
  Do(_dice.OneOf(gifts));
}

}  // namespace vexmo::walks
