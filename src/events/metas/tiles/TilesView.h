/*
 * Declares the board's view, which takes its contents from one shared TilesModel. New data arrives
 * through SetModel and redraws the board, while the model's state events decide which parts are
 * visible. Two routines, for the key and the shade, run alongside and block input until both are
 * done.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "events/framework/ComponentViews.h"
#include "events/metas/tiles/CategoryTile.h"
#include "events/metas/tiles/TilesScoreBar.h"
#include "events/views/leagues/LeagueCarousel.h"
#include "events/views/leagues/LeagueChestController.h"
#include "ui/widgets/buttons/InfoButton.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::events {

// The board: tiles, the bar towards the next key, and in leagues the ladder and the chest.
class TilesView : public MetaComponentView {
 public:
  // Has to come first: the other methods use _model without checking it.
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    using V = TilesView;
    return ExtendFields<UIViewController>(
        Field("title", &V::_title), Field("description", &V::_desc), Field("plainHeader", &V::_plainHeader),
        Field("tiles", &V::_tiles), Field("bar", &V::_bar), Field("key", &V::_key), Field("keyCanvas", &V::_keyCanvas),
        Field("content", &V::_content), Field("loader", &V::_loader), Field("texts", &V::_textCanvas),
        Field("shade", &V::_blockingBackground), Field("shadeText", &V::_blockingBackgroundText),
        Field("mascot", &V::_mascot), Field("interactionBlocker", &V::_interactionBlocker),
        Field("leagueCarousel", &V::_leagueCarousel), Field("onboardingCarousel", &V::_onboardingCarousel),
        Field("leaguesOnboarding", &V::_leaguesOnboarding), Field("infoButton", &V::_infoButton),
        Field("leagueChest", &V::_leagueChest));
  }

 private:
  void ShowLeagues();
  void UpdateScoreBar(bool animate);
  // Goes through the tiles, not the categories, so tiles left over are hidden.
  void UpdateCategories();
  void UpdateChest();
  void OnStateChanged(TilesState state);
  void SetDescriptions(TilesState state);
  void SetBlockingBackground(TilesState state);
  // Started through SetBlockingBackground, which stops the fade before it.
  Routine FadeBlockingBackground(bool isDimmed);
  // The category indexes _tiles unchecked, so it must be from 0 to one less than their number.
  Routine FlyKey(int category);
  void UpdateBlocker() { _interactionBlocker->SetActive(_animatingKey || _isFading); }

  Ref<Text> _title, _desc, _blockingBackgroundText;
  std::vector<Ref<CategoryTile>> _tiles;
  Ref<TilesScoreBar> _bar;
  Ref<GameObject> _plainHeader, _key, _content, _mascot, _interactionBlocker, _leaguesOnboarding;
  Ref<vexmo::Canvas> _keyCanvas;
  Ref<ui::LoaderSmall> _loader;
  Ref<CanvasGroup> _textCanvas, _blockingBackground;
  Ref<LeagueCarousel> _leagueCarousel, _onboardingCarousel;
  Ref<ui::InfoButton> _infoButton;
  Ref<LeagueChestController> _leagueChest;

  // Null until the first SetModel, which is how that call is told from later ones.
  std::shared_ptr<TilesModel> _model;
  RoutineHandle _fade;
  bool _isDimmed = false, _isFading = false, _animatingKey = false;
};

}  // namespace vexmo::events
