/*
 * Shows the meters, the play buttons and the leaderboard hint from a shared MetersViewModel.
 * SetModel subscribes to the model's state, and from then on OnStateChanged decides what is
 * redrawn. ShowMeters maps a window of the configured meters onto a fixed row of widgets and, when
 * the current one has risen, reports back through OnCurrentMeterAnimatedIn. A tap on the continue
 * button goes back to the model the same way, so the view itself changes no progress.
 */
#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "events/energy/StartPlayButtons.h"
#include "events/framework/ComponentViews.h"
#include "events/metas/meters/Meter.h"
#include "events/metas/meters/MetersViewModel.h"
#include "services/texts/Localisation.h"

namespace vexmo::events {

using services::Localisation;

class MetersView : public MetaComponentView {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override {
    const auto model = ui::ModelAs<MetersViewModel>(viewModel);
    // A null model is turned away before the exchange. The exchange returns the former model, so
    // just the first one gets on to the subscriptions; running them again would call the handlers
    // twice.
    if (!model || std::exchange(_model, model)) return;
    _model->OnStateChanged.Add({this, &MetersView::OnStateChanged});
    _continueButton->OnClick.Add({this, [this] { _model->OnLeaderboardContinue(); }});

    const EventData& event = *_model->EventData;
    _title->Content = event.GetDisplayName();
    _description->Content = event.GetDisplayDescription();
    if (const std::string& placement = event.CustomData().GlobalGameModeConfig.RVEntryPlacement; !placement.empty())
      _playButtons->SetRewardedVideoPlacementName(placement);
  }

  static constexpr auto Fields() {
    using V = MetersView;
    return ExtendFields<UIViewController>(
        Field("title", &V::_title), Field("description", &V::_description), Field("meters", &V::_meters),
        Field("playButtons", &V::_playButtons), Field("leaderboardInfo", &V::_leaderboardInfo),
        Field("leaderboardPanel", &V::_leaderboardPanel), Field("continueButton", &V::_continueButton));
  }

 private:
  void OnStateChanged(MetersState state) {
    _playButtons->Object().SetActive(state == MetersState::PurchaseEntry && !_model->IsDone());
    if (state == MetersState::ShowMeters) ShowMeters();
  }

  void ShowMeters() {
    const MetersConfig& config = _model->MetersConfig;
    const MetersCustomPlayerState& progress = _model->CustomPlayerState;
    _leaderboardPanel->SetActive(_model->IsDone());
    _leaderboardInfo->Object().SetActive(!_model->IsDone());
    _leaderboardInfo->Content = Localisation::Text("vudured_leaderboard_unlock_info") + "\n";
    if (_model->WorseRound)
      _leaderboardInfo->Content +=
          FillIn(Localisation::Text("meters_this_round"), {std::to_string(*_model->WorseRound)}) + " ";
    _leaderboardInfo->Content += Localisation::Text("meters_rounds_start_from_0");

    // Of more meters than fit, the current one is always among those shown.
    const int current = progress.CurrentMeterIndex;
    // With 5 meters and 3 widgets, a current index of 0 gives max(0, 1 - 3) = 0, and 3 gives 4 - 3
    // = 1, so meters 1 to 3 show. Once all are full, the index is 5 and the min holds the window
    // at 2 to 4.
    int index = std::max(0, std::min(current + 1, config.MeterCount()) - int(_meters.size()));
    const Action<> onShown(this, [this] { _model->OnCurrentMeterAnimatedIn(); });
    for (const auto& meter : _meters) {
      meter->Object().SetActive(index < config.MeterCount());
      if (index >= config.MeterCount()) continue;
      meter->SetMeterData(config.Meters[index]);
      meter->Show({.Score = index < current    ? config.Meters[index].MaxScore
                            : index == current ? progress.CurrentMeterScore
                                               : 0,
                   .IsReached = index <= current,
                   .IsClaimed = index < progress.ClaimRewardIndex,
                   .IsCurrent = index == current,
                   .IsLast = index == config.MeterCount() - 1});
      if (index++ == current) meter->AnimateIn(progress.LastMeterScore, 0.05f, onShown);
    }
    // With no current meter nothing above has started an animation, so the signal is raised from
    // here for those who wait for it.
    if (!_model->CurrentMeter()) CallAfter(0, onShown);
  }

  Ref<Text> _title, _description, _leaderboardInfo;
  std::vector<Ref<Meter>> _meters;
  Ref<StartPlayButtons> _playButtons;
  Ref<GameObject> _leaderboardPanel;
  Ref<ui::VXButton> _continueButton;
  std::shared_ptr<MetersViewModel> _model;
};

const Register<MetersView> registered;

}  // namespace vexmo::events
