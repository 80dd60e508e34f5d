/*
 * Draws the meters event from a shared MetersViewModel: SetModel takes the model in, and its state
 * changes lead through OnStateChanged to ShowMeters. The widgets are bound by the names in Fields,
 * and both private methods read the model, so it has to be set first.
 */
#pragma once

#include "events/energy/StartPlayButtons.h"
#include "events/framework/ComponentViews.h"
#include "events/metas/meters/Meter.h"
#include "events/metas/meters/MetersViewModel.h"

namespace vexmo::events {

class MetersView : public MetaComponentView {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    using V = MetersView;
    return ExtendFields<UIViewController>(
        Field("title", &V::_title), Field("description", &V::_description), Field("meters", &V::_meters),
        Field("playButtons", &V::_playButtons), Field("leaderboardInfo", &V::_leaderboardInfo),
        Field("leaderboardPanel", &V::_leaderboardPanel), Field("continueButton", &V::_continueButton));
  }

 private:
  void OnStateChanged(MetersState state);
  void ShowMeters();

  Ref<Text> _title, _description, _leaderboardInfo;
  // Their number sets how many meters show at once; the config may hold more.
  std::vector<Ref<Meter>> _meters;
  Ref<StartPlayButtons> _playButtons;
  Ref<GameObject> _leaderboardPanel;
  Ref<ui::VXButton> _continueButton;
  std::shared_ptr<MetersViewModel> _model;
};

}  // namespace vexmo::events
