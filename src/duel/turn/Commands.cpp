/*
 * Builds the commands that carry data: Create fills a payload, and one shared template turns it
 * into JSON and joins it to the command's name.
 */
#include "duel/turn/Commands.h"

namespace vexmo::duel {

using multiplayer::AsyncInvokedCommand;

namespace {
template <class Payload>
AsyncInvokedCommand Command(const char* name, const Payload& payload) {
  return {{name, multiplayer::DictionaryGenericPayload(ToJson(payload))}};
}
}  // namespace

AsyncInvokedCommand InviteCommand::Create(int64_t inviteeUserId) { return Command(Name, InvitePayload{inviteeUserId}); }

AsyncInvokedCommand SelectCategoryCommand::Create(int categoryId, int roundIndex) {
  // A type with virtual functions is no aggregate, so its fields are set one by one, unlike those
  // of InvitePayload.
  SelectCategoryPayload payload;
  payload.RoundIndex = roundIndex;
  payload.CategoryId = categoryId;
  return Command(Name, payload);
}

AsyncInvokedCommand SubmitAnswersCommand::Create(int roundIndex, std::vector<Answer> answers) {
  SubmitAnswersPayload payload;
  payload.RoundIndex = roundIndex;
  payload.Answers = std::move(answers);
  return Command(Name, payload);
}

}  // namespace vexmo::duel
