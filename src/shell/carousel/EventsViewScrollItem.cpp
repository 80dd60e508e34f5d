/*
 * Draws what the home page's cards have in common: colours that depend on whether the event is
 * still to come, a countdown, fetched art and a particle effect. Init sets the look by state; the
 * derived cards then choose countdown and art through the Show and Hide helpers, and Update keeps
 * the effect in step with the current view.
 */
#include "shell/carousel/EventsViewScrollItem.h"

#include "engine/motion/Particles.h"
#include "events/model/EventData.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/RemotePicture.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

using enum EventViewEventState;

void EventsViewScrollItem::Init() {
  _comingSoon->Object().SetActive(Is(Upcoming));
  _shadow->SetActive(!Is(Upcoming));
  _data->Button->SetBouncy(!Is(Upcoming));
  for (const auto& text : {_title, _description, _comingSoon})
    text->SetColour(Is(Upcoming) ? _upcomingTextColor : _defaultTextColor);
}

void EventsViewScrollItem::ShowTimeLeft(DateTime end) {
  _timeLabel->SetActive(true);
  _timeLeft->Init(end, {}, {}, ui::CountdownTimeFormat::Short);
  _timeLeft->StartCountdown();
}

void EventsViewScrollItem::HideTimeLeft() {
  _timeLeft->StopCountdown();
  _timeLabel->SetActive(false);
}

void EventsViewScrollItem::ShowEventTimes(const events::EventData& event) {
  // Upcoming, Claim and Finished cards show no countdown.
  if (Is(Active))
    ShowTimeLeft(event.EndTimeUtc());
  else
    HideTimeLeft();
}

void EventsViewScrollItem::ShowBackground(const std::string& url) {
  _background->SetActive(true);
  // Where the picture isn't shown, false leaves the card's own art on.
  const Action<bool> onDone(this, [this](bool isShown) { _background->SetActive(!isShown); });
  ui::ShowRemotePicture(*_customBackground, url, {.saveToDisk = true, .onDone = onDone});
}

void EventsViewScrollItem::Update() {
  const ui::UIViewController* view = _showFx ? ui::UISystem::Instance()->GetCurrentView() : nullptr;
  const bool sparkles = view && view->IsView("HomeView");
  // Leaving here when nothing changes keeps Play from restarting the particles on each call.
  if (_fxParticle->IsActive() == sparkles) return;
  _fxParticle->SetActive(sparkles);
  // Not by itself, or it would begin anew whenever the list is rebuilt.
  if (sparkles) _fxParticle->GetComponent<Particles>()->Play();
}

}  // namespace vexmo::shell
