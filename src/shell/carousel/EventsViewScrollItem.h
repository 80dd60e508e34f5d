/*
 * Declares the base that the concrete cards build on: it holds the shared widgets, names them for
 * the template in Fields, and reads its state from the EventsViewScrollItemData behind the item. A
 * derived card extends Fields with its own entries, calls the base Init and then picks a countdown
 * and a background.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "shell/carousel/EventsViewDataCreator.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::shell {

// What all cards of the home page have: the template "CarouselCard".
class EventsViewScrollItem : public DynamicScrollItem {
 public:
  void Update() override;

  static constexpr auto Fields() {
    using I = EventsViewScrollItem;
    return FieldTable(Field("background", &I::_background), Field("shadow", &I::_shadow),
                      Field("gradient", &I::_backgroundGradient), Field("customBackground", &I::_customBackground),
                      Field("title", &I::_title), Field("description", &I::_description),
                      Field("comingSoon", &I::_comingSoon), Field("timeLeft", &I::_timeLeft),
                      Field("timeLabel", &I::_timeLabel), Field("textColour", &I::_defaultTextColor),
                      Field("upcomingTextColour", &I::_upcomingTextColor), Field("effect", &I::_fxParticle));
  }

 protected:
  void Init() override;  // an override calls this first

  // Looks at the card's data on each call, so that data must be an EventsViewScrollItemData or
  // derive from it.
  bool Is(EventViewEventState state) const { return GetData<EventsViewScrollItemData>().State == state; }

  void ShowTimeLeft(DateTime end);
  void HideTimeLeft();
  void ShowEventTimes(const events::EventData& event);
  void ShowBackground(const std::string& url);  // in place of the card's own art, once it has come

  Ref<GameObject> _background;
  Ref<ui::UIGradient> _backgroundGradient;
  Ref<Text> _title, _description, _comingSoon;
  // Off unless a derived Init sets it; Update then shows the particles while HomeView is the
  // current view.
  bool _showFx = false;

 private:
  Ref<GameObject> _shadow, _timeLabel, _fxParticle;
  Ref<Image> _customBackground;
  Ref<ui::CountdownTimerText> _timeLeft;
  Colour _defaultTextColor, _upcomingTextColor;
};

}  // namespace vexmo::shell
