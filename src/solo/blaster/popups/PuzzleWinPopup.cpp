/*
 * Adds the score, the stars and the way to the next level to the common result popup.
 */
#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/StarRow.h"
#include "solo/blaster/popups/PuzzleResultPopup.h"
#include "solo/blaster/scene/LevelManager.h"

namespace vexmo::solo {

using services::Localisation;

class PuzzleWinPopup : public PuzzleResultPopup {
 public:
  void Awake() override {
    // The inherited restart button is wired here, and below it is turned into the button for the
    // next level.
    PuzzleResultPopup::Awake();
    const LevelManager& manager = *LevelManager::Instance();
    _score->Content = FillIn(Localisation::Text("stats_score"), {std::to_string(manager.Table().Puzzle().Score())});
    // The delays are 0.4, 0.75 and 1.1 for three stars, so they land one after another. With no
    // stars nothing is scheduled.
    for (int star = 0; star < manager.Stars(); ++star)
      CallAfter(0.4 + 0.35 * star, [this, star] { _stars->Earn(star); });

    // The map opens the next chapter, and tells when the last one is done.
    auto& service = BlasterModeService::Instance();
    // The lookup comes last: a level without a config counts as no next level, and the button is
    // hidden.
    const bool hasNext = !service.IsOpenEventOver() && !service.FinishedLastLevelInChapter() &&
                         service.GetLevelConfigFromAggregatedLevel(service.GetCurrentAggregatedLevel());
    _restartButton->Object().SetActive(hasNext);
    // The progress has already moved on, so this is the number of the level to come.
    _restartButton->Text->Content = fmt::format("{} {}", Localisation::Text("GAME_LEVEL"), service.GetCurrentLevel());
  }

  static constexpr auto Fields() {
    using P = PuzzleWinPopup;
    return ExtendFields<PuzzleResultPopup>(Field("score", &P::_score), Field("stars", &P::_stars));
  }

 private:
  Ref<Text> _score;
  Ref<StarRow> _stars;
};

const Register<PuzzleWinPopup> registered;

}  // namespace vexmo::solo
