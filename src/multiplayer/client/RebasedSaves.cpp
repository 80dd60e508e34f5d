/*
 * Corrects a save that the server refused because its state has moved on. Correct reads the reason
 * from the refusal: too late leads to a notice, outdated to a rebased save, and anything else
 * leaves the request alone. True means that the request was changed.
 */
#include "multiplayer/client/RebasedSaves.h"

#include "connector/Errors.h"
#include "connector/records/Multiplayer.h"
#include "engine/core/Encoding.h"
#include "engine/core/Guarded.h"
#include "multiplayer/rules/EventRules.h"
#include "multiplayer/rules/RebasedState.h"
#include "services/texts/Localisation.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::multiplayer {

using connector::EngineCommand;

namespace {

// With this message, else none.
std::optional<std::string> DescriptionOf(const std::exception_ptr& refusal, std::string_view message) {
  // Rethrowing is the way to learn the type behind an exception_ptr.
  try {
    std::rethrow_exception(refusal);
  } catch (const connector::ServerError& error) {
    if (error.ServerMessage == message) return error.ServerDescription;
  } catch (const std::exception&) {
  }
  return std::nullopt;
}

void Rebase(EngineCommand& save, const std::string& held) {
  auto base = FromText<ParticipantStateBase>(save.genericPayload.value());
  // Needs the old base, so it must run before MadeFrom is overwritten below.
  save.payload =
      ToBase64(RebasedState(FromBase64(base.MadeFrom.value()), FromBase64(save.payload.value()), FromBase64(held)));
  base.MadeFrom = held;
  save.genericPayload = ToText(base);
}

}  // namespace

bool RebasedSaves::Correct(connector::RawRequest& request, const std::exception_ptr& refusal) {
  bool isCorrected = false;
  Guarded("a refused save", [&] {
    if (DescriptionOf(refusal, ParticipantStateBase::TooLate)) {
      const auto roomId = request.data.Get<std::string>("roomId");
      // Remembers just the last room: refusals for a, a, b show two notices.
      if (std::exchange(_overRoomId, roomId) != roomId)
        ui::ShowNoticeInGame(services::Localisation::Text("event_ended"));
    } else if (const auto held = DescriptionOf(refusal, ParticipantStateBase::Outdated)) {
      // This is a copy, so it has to be set in the request again after the change.
      auto commands = request.data.Get<std::vector<EngineCommand>>("commands");
      // Only the first command is rebased; at() throws when there is none, and the result stays
      // false.
      Rebase(commands.at(0), *held);
      request.data.Set("commands", ToJson(commands));
      isCorrected = true;
    }
  });
  return isCorrected;
}

}  // namespace vexmo::multiplayer
