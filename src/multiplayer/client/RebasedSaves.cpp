#include "multiplayer/client/RebasedSaves.h"

#include "connector/Errors.h"
#include "connector/records/Multiplayer.h"
#include "engine/core/Encoding.h"
#include "engine/core/Guarded.h"
#include "multiplayer/rules/EventRules.h"
#include "multiplayer/rules/RebasedState.h"

namespace vexmo::multiplayer {

using connector::EngineCommand;

namespace {

std::optional<std::string> HeldState(const std::exception_ptr& refusal) {
  try {
    std::rethrow_exception(refusal);
  } catch (const connector::ServerError& error) {
    if (error.ServerMessage == ParticipantStateBase::Outdated) return error.ServerDescription;
  } catch (const std::exception&) {
  }
  return std::nullopt;
}

void Rebase(EngineCommand& save, const std::string& held) {
  auto base = FromText<ParticipantStateBase>(save.genericPayload.value());
  save.payload =
      ToBase64(RebasedState(FromBase64(base.MadeFrom.value()), FromBase64(save.payload.value()), FromBase64(held)));
  base.MadeFrom = held;
  save.genericPayload = ToText(base);
}

}  // namespace

bool RebasedSaves::Correct(connector::RawRequest& request, const std::exception_ptr& refusal) {
  const auto held = HeldState(refusal);
  bool isCorrected = false;
  if (held)
    Guarded("an outdated save", [&] {
      auto commands = request.data.Get<std::vector<EngineCommand>>("commands");
      Rebase(commands.at(0), *held);
      request.data.Set("commands", ToJson(commands));
      isCorrected = true;
    });
  return isCorrected;
}

}  // namespace vexmo::multiplayer
