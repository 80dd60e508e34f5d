/*
 * Introduces a level and collects the boosters to begin it with. Each booster button reports its
 * choice to TellUse, which explains it. Play then spends the chosen ones and hands them to
 * LevelManager, while closing goes back to the map.
 */
#include "services/texts/Localisation.h"
#include "solo/blaster/popups/PuzzlePopup.h"
#include "solo/blaster/scene/LevelManager.h"
#include "solo/blaster/scene/TargetRow.h"

namespace vexmo::solo {

// Tells the level's targets, and offers the boosters that lie on the board from the start.
class PuzzleStartPopup : public PuzzlePopup {
 public:
  void Awake() override {
    PuzzlePopup::Awake();
    const LevelManager& manager = *LevelManager::Instance();
    _title->Content = fmt::format("{} {}", services::Localisation::Text("GAME_LEVEL"), manager.NodeNumber());
    _targets->Show(manager.Level().targets);
    _playButton->OnClick.Add({this, &PuzzleStartPopup::Play});
    for (BoostButton* button : Object().GetComponentsInChildren<BoostButton>())
      button->OnChosen.Add({this, &PuzzleStartPopup::TellUse});
  }

  static constexpr auto Fields() {
    using P = PuzzleStartPopup;
    return ExtendFields<PuzzlePopup>(Field("title", &P::_title), Field("targets", &P::_targets),
                                     Field("boostUse", &P::_boostUse), Field("playButton", &P::_playButton));
  }

 protected:
  void OnClose() override { Leave(); }

 private:
  void TellUse(BoostButton& boost) {
    // Giving up a choice brings back the general text, even if another booster is still chosen.
    _boostUse->Content = services::Localisation::Text(boost.IsChosen() ? TermOf(boost.Type()) : "blaster_boosters");
  }

  void Play() {
    std::vector<puzzle::Boost> boosts;
    for (BoostButton* button : Object().GetComponentsInChildren<BoostButton>()) {
      // Spend is reached only from here and only for chosen boosters, so closing the popup spends
      // none.
      if (!button->IsChosen()) continue;
      boosts.push_back(button->Type());
      button->Spend();
    }
    // The list is captured by copy, because Begin runs after the fade, when Play has returned and
    // the popup has been destroyed.
    Hide([boosts] { LevelManager::Instance()->Begin(boosts); });
  }

  Ref<Text> _title, _boostUse;
  Ref<TargetRow> _targets;
  Ref<ui::VXButton> _playButton;
};

const Register<PuzzleStartPopup> registered;

}  // namespace vexmo::solo
