#include "party/model/PartyModeRoom.h"

#include "engine/core/Strings.h"
#include "party/model/ArenaMatchmakingHelper.h"

namespace vexmo::party {

std::string PartyModeRoom::GetEventId() const {
  const std::string eventId = EventRoomView::GetEventId().value_or("");
  for (const std::string& part : Split(eventId, ArenaMatchmakingHelper::Delimiter))
    if (!part.empty()) return part;
  return eventId;
}

questions::QuestionList PartyModeRoom::GetQuestions() const {
  questions::QuestionList list;
  Guarded("the questions of a party", [&] {
    for (PartyModeEventQuestion& each : GetBytePayload().questions) list.push_back(std::move(each.question));
  });
  return list;
}

}  // namespace vexmo::party
