/*
 * Plays the last phase of a round: it fills in the texts, hands the same event to the score
 * counter, and then runs a timed sequence of fade, count-up and hiding. The event is read in full
 * before the routine starts, so the routine works on what the view and the counter have already
 * taken from it.
 */
#include "party/result/PartyResultViewComponent.h"

#include "party/model/PartyEventData.h"
#include "platform/ScreenReader.h"
#include "services/audio/GameSounds.h"

namespace vexmo::party {

void PartyResultViewComponent::Show(const PartyEventData& event, Action<> finished) {
  UpdateUI(event);
  _scoreCounter->Init(event);
  Object().SetActive(true);
  StartRoutine(Run(std::move(finished)));
}

void PartyResultViewComponent::UpdateUI(const PartyEventData& event) {
  const PartyGameData& round = *event.GetCurrentGameData();
  const int position = round.GetFinalPositionForLocalPlayer();
  // Places count from 1 here, so 1 to 3 get the cheer and 4 or lower the other text.
  _textHeader->Content = position < 4 ? Terms::party_cheer_0() : Terms::party_lastplace_cheer_0();
  _textCategoryName->Content = event.GetEventName();
  _textScore->Content = fmt::format("+{}", round.GetLocalPlayerGameData().GetFinalScore());
  _position->Content = std::to_string(position);
  _avatar->SetLocalUserAvatar();
  _stars->SetActive(position == 1);
  platform::ScreenReader::Get().Speak(
      fmt::format("{} {} {}, {}", _textHeader->Content, Terms::GAME_YOU_RANKED(), position, _textScore->Content));
}

Routine PartyResultViewComponent::Run(Action<> finished) {
  constexpr float fadeSeconds = 0.3f;
  Tween::Alpha(*_canvasGroup, 1, fadeSeconds).From(0);
  // The badge waits out the 0.3 s fade and grows for 0.5 s, so it is done at 0.8 s, before the
  // count starts after 1 s.
  Tween::Scale(*_badge, 1, 0.5).From(0).Delay(fadeSeconds).Ease(Ease::OutBack);
  services::GameSounds::PlayPartyPositionTagUpdated(fadeSeconds);
  co_await Seconds{1};
  co_await _scoreCounter->AnimateScore();
  _scoreCounter->Reset();
  Object().SetActive(false);
  finished();
}

const Register<PartyResultViewComponent> registered;

}  // namespace vexmo::party
