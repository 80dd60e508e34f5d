/*
 * Turns a finished batch of payloads into the one GameSessionModule call that fits its type. The
 * type alone fixes which payload stands at which place, and two of the types also report the
 * rounds as played for attribution.
 */
#include "duel/session/ClassicPayloadReadyListener.h"

#include "tracking/AttributionEventTracking.h"

namespace vexmo::duel {

void ClassicPayloadReadyListener::OnPayloadsReady(ClassicGamePayloadType payloadType, const GamePayloads& payloads) {
  using enum ClassicGamePayloadType;
  using tracking::AttributionEventTracking;
  if (!_framework) return;
  GameSessionModule& session = _framework->GameSessionModule;
  // The casts are to references and at() checks the place, so a batch that doesn't match its type
  // throws instead of sending a wrong turn.
  const auto answers = [&](size_t place) { return dynamic_cast<const SubmitAnswersPayload&>(*payloads.at(place)); };
  const auto category = [&](size_t place) { return dynamic_cast<const SelectCategoryPayload&>(*payloads.at(place)); };
  switch (payloadType) {
    case DefaultAcceptInviteChoosePlay:
      return session.AcceptInviteChoosePlay(_roomId, category(0), answers(1));
    case DefaultChoosePlayFirst:
      return session.ChoosePlayFirst(_roomId, category(0), answers(1));
    case DefaultPlayChoosePlay:
      session.PlayChoosePlay(_roomId, answers(0), category(1), answers(2));
      // Two rounds are sent here, and the second needn't be the final one, hence the check.
      if (answers(2).RoundIndex == DuelRules::FinalRoundIndex) AttributionEventTracking::TrackRoundsPlayed();
      return;
    case DefaultPlay:
      return session.Play(_roomId, answers(0));
    case DefaultChoosePlay:
      return session.ChoosePlay(_roomId, category(0), answers(1));
    case DefaultPlayFinalRound:
      session.PlayRound(_roomId, answers(0));
      return AttributionEventTracking::TrackRoundsPlayed();
    default:
      return Log::Error(InvalidTypeMessage);
  }
}

}  // namespace vexmo::duel
