/*
 * Plays the mascot's speech as one coroutine: the group fades in, mascot and bubble slide in
 * together, each tap moves the speech on, and at the end all of it goes out the same way in
 * reverse. The button closes nothing itself; it sets _isTapped, which the coroutine waits for.
 */
#include "events/shell/EventLeaderboardPopupMessage.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

namespace {

constexpr float MascotShown = 288, MascotHidden = 850;
constexpr float BubbleShown = 380, BubbleHidden = -600;
constexpr double Slow = 0.4, Fast = 0.3;

}  // namespace

void EventLeaderboardPopupMessage::Awake() {
  _closeButton->OnClick.Add({this, [this] { _isTapped = true; }});
}

void EventLeaderboardPopupMessage::ShowMessage(EventLeaderboardPopupMessageStrings strings) {
  // An earlier speech is stopped first, since two of them would move the same bubble and compete
  // for the same taps.
  StopRoutines();
  // Speak reads messages.front() straight away, so an empty list must not reach it.
  if (!strings.Messages.empty()) StartRoutine(Speak(std::move(strings.Messages)));
}

Routine EventLeaderboardPopupMessage::Speak(std::vector<std::string> messages) {
  _message->Content = messages.front();
  _canvasGroup->IsInteractable = _canvasGroup->TakesTouches = true;
  co_await Tween::Alpha(*_canvasGroup, 1, Slow);
  co_await MoveInAvatarAndSpeechBubble(MascotShown, BubbleShown);
  OnMessageShown();

  // With three messages, the first two taps bring the second and the third, and the third tap
  // finds next at 3 and leaves the loop.
  for (size_t next = 1;; ++next) {
    // Reads and clears the flag in one go, so a tap counts once. A tap during a slide stays set
    // and is used up at the next wait.
    co_await Until([this] { return std::exchange(_isTapped, false); });
    if (next == messages.size()) break;
    co_await Tween::AnchoredPosition(*_speechBubble, OnlyX(BubbleHidden), Fast);
    // The text changes while the bubble is at its hidden position, between the two slides.
    _message->Content = messages[next];
    co_await Tween::AnchoredPosition(*_speechBubble, OnlyX(BubbleShown), Fast);
  }

  co_await MoveInAvatarAndSpeechBubble(MascotHidden, BubbleHidden);
  co_await Tween::Alpha(*_canvasGroup, 0, Slow);
  _canvasGroup->IsInteractable = _canvasGroup->TakesTouches = false;
  OnMessageHidden();
}

Tween EventLeaderboardPopupMessage::MoveInAvatarAndSpeechBubble(float mascotX, float bubbleX) {
  return Tween::Together({Tween::AnchoredPosition(*_mascot, OnlyX(mascotX), Slow),
                          Tween::AnchoredPosition(*_speechBubble, OnlyX(bubbleX), Slow)});
}

const Register<EventLeaderboardPopupMessage> registered;

}  // namespace vexmo::events
