/*
 * Draws the way to the next key or chest from one Progress, setting every part anew, so each
 * caller must describe the whole bar.
 */
#include "events/metas/tiles/TilesScoreBar.h"

#include "engine/core/Strings.h"
#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "events/views/leagues/LeagueDataSource.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/widgets/RemotePicture.h"

namespace vexmo::events {

void TilesScoreBar::UpdateUI(const Progress& progress, bool animate) {
  _background->SetActive(progress.TargetExists);
  // The key outlasts the target: after the last unlock it still has to be seen flying.
  _key->Object().SetActive(progress.TargetExists || progress.IsKeyAnimating);
  const SpriteRef chestKey = LeagueDataSource::Instance().LeagueOfId(progress.League).ChestKey;
  _key->SetSprite(chestKey ? chestKey : _keySprite);
  _text->Content = FillIn(services::Localisation::Text("label_and_value"), {Terms::GAME_SCORE(), progress.Text});
  ui::ShowRemotePicture(*_scoreIconImage, progress.TargetExists ? progress.ScoreIcon : "");

  Tween::StopAllOf(*_bar);
  // A To of 1.5 is drawn as 1. Without animation both ends are To, so the bar jumps.
  Tween::Of(*_bar, &Image::FillAmount, &Image::SetFillAmount, std::min(progress.To, 1.f), animate ? _animDuration : 0)
      .From(std::min(animate ? progress.From : progress.To, 1.f));
}

const Register<TilesScoreBar> registered;

}  // namespace vexmo::events
