#include "events/metas/meters/MetersView.h"

#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "services/texts/Localisation.h"

namespace vexmo::events {

using services::Localisation;

const RegisterComponent<MetersView> metersView("MetersView");

void MetersView::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<MetersViewModel>(viewModel);
  if (!model || std::exchange(_model, model)) return;
  _model->OnStateChanged.Add({this, &MetersView::OnStateChanged});
  _continueButton->OnClick.Add({this, [this] { _model->OnLeaderboardContinue(); }});

  const EventData& event = *_model->EventData;
  _title->Content = event.GetDisplayName();
  _description->Content = event.GetDisplayDescription();
  if (const std::string& placement = event.CustomData().GlobalGameModeConfig.RVEntryPlacement; !placement.empty())
    _playButtons->SetRewardedVideoPlacementName(placement);
}

void MetersView::OnStateChanged(MetersState state) {
  _playButtons->Object().SetActive(state == MetersState::PurchaseEntry && !_model->IsDone());
  if (state == MetersState::ShowMeters) ShowMeters();
}

void MetersView::ShowMeters() {
  const MetersConfig& config = _model->MetersConfig;
  const MetersCustomPlayerState& progress = _model->CustomPlayerState;
  _leaderboardPanel->SetActive(_model->IsDone());
  _leaderboardInfo->Object().SetActive(!_model->IsDone());
  _leaderboardInfo->Content = FillIn(Localisation::Text("vudured_leaderboard_unlock_info"),
                                     {fmt::format("<b>{}</b>", config.Meters.back().MaxScore)}) +
                              "\n";
  if (_model->WorseRound)
    _leaderboardInfo->Content +=
        FillIn(Localisation::Text("meters_this_round"), {std::to_string(*_model->WorseRound)}) + " ";
  _leaderboardInfo->Content += Localisation::Text("meters_best_round_counts");

  // Of more meters than fit, the current one is always among those shown.
  const int current = progress.CurrentMeterIndex;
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
  if (!_model->CurrentMeter()) CallAfter(0, onShown);
}

}  // namespace vexmo::events
