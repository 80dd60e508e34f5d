/*
 * Plays the logo, gets the room, brings in the players and then reports whether the round can
 * start. The work is a chain of coroutines: Run waits for Join only if the event has no room yet,
 * and for GameRoomLoaded once there are questions. Errors from joining, a timeout among them, end
 * up in the one catch in Run, which reports false.
 */
#include "party/round/PartyIntroViewComponent.h"

#include "party/model/PartyEventBackend.h"
#include "party/model/PartyEventData.h"
#include "party/round/PartyModeParticipantsView.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::party {

using tracking::CrashReportModule;

namespace {
constexpr const char* TimedOut = "Party timed out";
}  // namespace

void PartyIntroViewComponent::Show(std::shared_ptr<PartyEventData> event, PartyModeParticipantsView& participants,
                                   int timeLimit, Action<bool> finished) {
  _finished = std::move(finished);
  Object().SetActive(true);
  StartRoutine(Run(std::move(event), &participants, timeLimit));
}

Routine PartyIntroViewComponent::Run(std::shared_ptr<PartyEventData> event, Ref<PartyModeParticipantsView> participants,
                                     int timeLimit) {
  co_await Seconds{_logo->ShowAnimated(*event)};
  PartyEventBackend().UpdateRoom(*event);
  // Read before Join sets a room, because the pause below depends on how it was at the start.
  const bool hadRoom = event->RoomIsSet();
  try {
    if (!hadRoom) co_await Join(event, timeLimit);
    // Thrown so that a room without questions takes the same way out as a failed join.
    if (event->GetQuestions().empty()) throw std::runtime_error("the room has no questions");
  } catch (const std::exception& error) {
    CrashReportModule::Log("Failed to join the party");
    CrashReportModule::LogException(error);
    Log::Error("Failed to join the party: {}", error.what());
    Finished(false);
    co_return;
  }
  // Joining has already taken time, so only a room that was there before gets the longer pause.
  co_await Seconds{hadRoom ? 0.6 : 0.05};
  co_await GameRoomLoaded(event, participants);
}

Routine PartyIntroViewComponent::Join(std::shared_ptr<PartyEventData> event, int timeLimit) {
  _loader->SetActive(true);
  CrashReportModule::Log("Joining party");
  const double start = Clock::WatchedTime();
  const auto room = PartyEventBackend().JoinParty(*event);
  // Rejecting the room makes the co_await below throw, which is how the time limit reaches the
  // catch in Run.
  const auto giveUp = [room] {
    CrashReportModule::Log(TimedOut);
    room.Reject(std::runtime_error(TimedOut));
  };
  if (timeLimit > 0) _timeout = CallAfter(timeLimit, giveUp, TimeKind::Watched);
  event->SetRoom(co_await room);
  // Cancelled as soon as the room is there, so that the limit can't fire on a join that succeeded.
  _timeout.Cancel();
  const double seconds = Clock::WatchedTime() - start;
  CrashReportModule::Log(timeLimit < 1 ? "Joined party" : fmt::format("Joined party after {:.1f} seconds", seconds));
  _loader->SetActive(false);
}

Routine PartyIntroViewComponent::GameRoomLoaded(std::shared_ptr<PartyEventData> event,
                                                Ref<PartyModeParticipantsView> participants) {
  event->StartNewGame();
  participants->Init(*event);
  co_await participants->ArriveBelow(_logo);
  Object().SetActive(false);
  Finished(true);
}

void PartyIntroViewComponent::Finished(bool isSuccess) {
  // A join that fails before the limit skips the cancel in Join, so the timer may still be waiting
  // here.
  _timeout.Cancel();
  // Emptied before it is called, so a callback that shows the intro again doesn't lose the new one
  // it sets.
  std::exchange(_finished, {})(isSuccess);
}

const Register<PartyIntroViewComponent> registered;

}  // namespace vexmo::party
