/*
 * Draws a category's tile and plays its unlocking. UpdateUI turns the score into the locked and
 * finished flags, and UpdateState combines these with the state of the board into colours,
 * highlight and whether the tile can be tapped, so UpdateUI has to run first. While Unlock plays,
 * UpdateState merely notes the state, and the routine applies it at its end.
 */
#include "events/metas/tiles/CategoryTile.h"

#include "engine/objects/ComponentClass.h"
#include "questions/categories/CategorySpriteMap.h"
#include "ui/widgets/RemotePicture.h"

namespace vexmo::events {

void CategoryTile::UpdateUI(const TilesCategory& category, int score, const TilesConfig& config, Action<> onTap) {
  _onTap = std::move(onTap);
  _isLocked = score < 0;
  // With a MaxScore of 10, a score of -1 is locked, 0 to 9 is open and 10 is finished.
  _isFinished = !_isLocked && score >= config.MaxScore;

  const questions::CategorySpriteMap& look = category.GetMap();
  // Serves both the badge that GetBadge returns and one handed to it as a callback; an empty one
  // leaves the icon as it is.
  const auto showBadge = [this](const SpriteRef& badge) {
    if (badge) _categoryIcon->SetSprite(badge);
  };
  showBadge(look.GetBadge({this, showBadge}));
  _name->Content = look.GetName();
  _scoreText->Content = score == config.MaxScore ? fmt::format("{}/{}", score, score) : std::to_string(score);
  _checkmarkIcon->SetActive(_isFinished);
  ui::ShowRemotePicture(*_scoreIcon, config.ScoreIcon);
}

void CategoryTile::UpdateState(TilesState state) {
  _state = state;
  if (_isUnlocking) return;
  const bool mayUnlock = _isLocked && state == TilesState::MetaUnlockCategory;
  const bool mayPlay = !_isLocked && !_isFinished && state == TilesState::MetaSelectCategory;
  const Colours& colours = _isLocked ? _lockedColours : _isFinished ? _finishedColours : _unlockedColours;
  _background->SetGradientColors(colours.Top, colours.Bottom);
  _lockIcon->SetActive(_isLocked);
  _scoreContainer->SetActive(!_isLocked);
  _shadow->SetActive(mayUnlock || mayPlay);
  _button->SetInteractable(mayUnlock || mayPlay);
  _canvas->SortingOrder = mayUnlock ? std::optional(_highlightSortingOrder) : std::nullopt;
  _animator->SetTrigger(mayUnlock ? "TrShowShaking" : "TrShowStill");
}

void CategoryTile::UnlockAnimation() { StartRoutine(Unlock()); }

Routine CategoryTile::Unlock() {
  _isUnlocking = true;
  _animator->SetTrigger("TrShowStill");
  co_await Seconds{0.7};

  _scoreContainer->SetActive(true);
  _animator->SetTrigger("TrUnlock");
  Tween::Alpha(*_scoreText, 1, 1).From(0);
  const auto blend = [this](float share) {
    _background->SetGradientColors(Mix(_lockedColours.Top, _unlockedColours.Top, share),
                                   Mix(_lockedColours.Bottom, _unlockedColours.Bottom, share));
  };
  co_await Tween::Value(this, 0, 1, 1, blend);
  _isUnlocking = false;
  // The flag is cleared first, or this call would return early and leave the tile without its
  // final look.
  UpdateState(_state);
}

const Register<CategoryTile> registered;

}  // namespace vexmo::events
