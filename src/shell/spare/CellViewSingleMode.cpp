/*
 * Shows the entry to the single mode with a countdown to the current event's end. Init looks up
 * the event and starts a repeating call; each tick goes through UpdateEndInText to ShowTimeLeft.
 * Once the end has passed, the ticking stops and the row's ExpiredCallback runs.
 */
#include "economy/shop/TimeFormatHelper.h"
#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"
#include "shell/home/HomeViewRows.h"
#include "solo/single/SingleModeService.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

namespace {

// A row that opens the single mode, and tells how long that still runs.
class CellViewSingleMode : public ui::CellView<SingleModeCellData> {
 public:
  void Awake() override {
    _playButton->OnClick.Add([] { solo::SingleModeService::Instance().StartSingleMode("HomeScreen"); });
  }

  void Init() override {
    // A row filled again must drop the countdown of its earlier event, even if there is no event
    // now.
    _ticking.Cancel();
    const auto event = solo::SingleModeConfigHelper::GetCurrentEventConfig();
    ShowTimeLeft({});
    if (!event) return;
    _endTime = DateTime::Parse(event->endTime).value();
    // Started before the first update, because for an event already over that update cancels it
    // again.
    _ticking = DelayedCall::Every(1, 1, {this, &CellViewSingleMode::UpdateEndInText});
    UpdateEndInText();
  }

  static constexpr auto Fields() {
    using C = CellViewSingleMode;
    return ExtendFields<ListCell>(Field("button", &C::_playButton), Field("title", &C::_title),
                                  Field("endsIn", &C::_endInText));
  }

 private:
  void UpdateEndInText() {
    const TimeSpan left = _endTime - services::CommonHelper::GetCurrentServerTime();
    ShowTimeLeft(left);
    // At exactly zero the text is already hidden, but the row expires at a later tick, when the
    // rest is negative.
    if (left >= TimeSpan()) return;
    _ticking.Cancel();
    _data->ExpiredCallback();
  }

  void ShowTimeLeft(TimeSpan left) {
    constexpr float titleLift = 26;
    const bool isShown = left > TimeSpan();
    _title->Transform.AnchoredPosition.y = isShown ? titleLift : 0;
    _endInText->Object().SetActive(isShown);
    if (isShown)
      _endInText->Content = FillIn(services::Localisation::Text("QUIZ_EXPIRES_IN"),
                                   {economy::TimeFormatHelper::GetShopOfferFormat(left)});
  }

  Ref<ui::VXButton> _playButton;
  Ref<GameObject> _title;
  Ref<Text> _endInText;
  DateTime _endTime;
  DelayedCall _ticking;
};

}  // namespace

const Register<CellViewSingleMode> registered;

}  // namespace vexmo::shell
