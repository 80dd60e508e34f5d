/*
 * Draws the player's level, the stars collected for the next one and the gift button, all read
 * from `ProgressionManager`. `ShowProgress` does the drawing: `Init` calls it with no animation,
 * and an update of the public state calls it with `_animDuration`. It also sets `_leveledUp`, from
 * which `Update` picks the animator's state. A click on the gift goes back to the manager.
 */
#include "account/state/PersistedState.h"
#include "economy/levels/ProgressionManager.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Animator.h"
#include "services/texts/Localisation.h"
#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

namespace {

using economy::ProgressionManager;
using services::Localisation;

// The stars on the way to the next level, and the gift that opens when they are all there.
class HomeViewProgressionCell : public ui::CellView<HomeViewProgressionCellData> {
 public:
  void Awake() override {
    _publicState->OnUpdated.Add({this, [this](const auto&) { ShowProgress(_animDuration); }});
    _rewardButton->OnClick.Add({this, &HomeViewProgressionCell::OnRewardClick});
  }

  void Init() override {
    // A running fill is left to finish: drawing with 0 seconds would stop it and jump to the end.
    if (!_filling.IsRunning()) ShowProgress(0);
    ProgressionManager::Instance().ConvertStarCurrency();
  }

  // Not when it is enabled: the animator begins anew after that.
  void Update() override {
    const char* state = _leveledUp ? "LevelUpRewardUnlocked" : "LevelUpRewardLocked";
    if (_animator->CurrentState() != state) _animator->Play(state);
  }

  static constexpr auto Fields() {
    using C = HomeViewProgressionCell;
    return ExtendFields<ListCell>(Field("publicState", &C::_publicState), Field("bar", &C::_bar),
                                  Field("level", &C::_levelText), Field("progress", &C::_progressText),
                                  Field("rewardButton", &C::_rewardButton), Field("animator", &C::_animator),
                                  Field("infoButton", &C::_infoButton), Field("animDuration", &C::_animDuration));
  }

 private:
  void ShowProgress(double seconds) {
    const ProgressionManager& progression = ProgressionManager::Instance();
    const int required = progression.GetStarsRequiredForNextLevel(), available = progression.GetStarsAvailable();
    // Without a next level there is no number of stars to aim at: the bar is full, the text says
    // so, and the gift and the info button are hidden.
    const bool hasNextLevel = required != ProgressionManager::NoNextLevel;
    _leveledUp = hasNextLevel && progression.CanLevelUp();

    _levelText->Content =
        FillIn(Localisation::Text("party_main_progress_level"), {std::to_string(progression.Level())});
    _progressText->Content =
        hasNextLevel ? fmt::format("{}/{}", available, required) : Localisation::Text("GENERAL_MAX");
    _rewardButton->Object().SetActive(hasNextLevel);
    _rewardButton->SetInteractable(_leveledUp);
    _infoButton->SetActive(hasNextLevel);

    // 30 of 40 stars fill 0.75 of the bar, 50 of 40 just all of it. The casts matter, as whole
    // numbers would divide to 0. A requirement of 0 isn't divided by, since no count from 0 up is
    // below it.
    const float fraction = hasNextLevel && available < required ? float(available) / float(required) : 1;
    // The earlier tween aims at an outdated fraction and would go on writing to the bar beside the
    // new one.
    _filling.Stop();
    if (seconds == 0)
      _bar->SetFillAmount(fraction);
    else if (fraction != _bar->FillAmount())
      _filling = Tween::Of(*_bar, &Image::FillAmount, &Image::SetFillAmount, fraction, seconds);
  }

  void OnRewardClick() {
    ProgressionManager& progression = ProgressionManager::Instance();
    if (progression.IsFirstTimeConversion())
      progression.DoSilentClaim();
    else
      progression.DoClaimPopup();
  }

  Ref<account::VexmoPersistedPublicUserState> _publicState;
  Ref<Image> _bar;
  Ref<Text> _levelText, _progressText;
  Ref<ui::VXButton> _rewardButton;
  Ref<Animator> _animator;
  Ref<GameObject> _infoButton;
  double _animDuration = 1;

  // Written by `ShowProgress` and read on the frames after it; until then the gift counts as
  // locked.
  bool _leveledUp = false;
  Tween _filling;
};

}  // namespace

const Register<HomeViewProgressionCell> registered;

}  // namespace vexmo::shell
