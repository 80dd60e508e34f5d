/*
 * Carries a duel's result from the room to the screen: scores and winner first, the rating when it
 * comes. The view writes to its model too: a newer room replaces the old one there, and
 * playerScore is cleared when the room's scores take over.
 */
#pragma once

#include "duel/result/MatchResultPlayer.h"
#include "duel/view/GameSubView.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Particles.h"
#include "multiplayer/rooms/IRoom.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::duel {

// Needs a room: without one SetModel stops early and Reveal goes back to the main view.
struct MatchResultViewModel : ui::IViewModel {
  multiplayer::RoomPtr room;
  bool fromMenu = false;
  // If playerScore is unset or equals the room's score, opponentScore is not looked at.
  std::optional<int> playerScore, opponentScore;  // as the duel's screen has counted them
};

// Reveals how a duel has ended, and the change of the player's rating once the server has worked it out.
class MatchResultView : public GameSubView {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  // The clips call these.
  void WinAnimationEvent();
  void LooseAnimationEvent();

  void Awake() override;

  static constexpr auto Fields() {
    using V = MatchResultView;
    return ExtendFields<UIViewController>(
        Field("winAnimation", &V::_winAnimation), Field("loseAnimation", &V::_loseAnimation),
        Field("title", &V::_winTextHeader), Field("rating", &V::_ratingText), Field("ratingPlace", &V::_ratingPlace),
        Field("loader", &V::_loader), Field("localPlayer", &V::_localPlayer), Field("opponent", &V::_opponent),
        Field("particles", &V::_particles), Field("details", &V::_matchDetailsButton),
        Field("rematch", &V::_rematchButton), Field("accept", &V::_acceptButton), Field("close", &V::_closeButton),
        Field("background", &V::_background), Field("winGround", &V::_winGround), Field("loseGround", &V::_loseGround),
        Field("tieGround", &V::_tieGround));
  }
  // Makes the two methods known by name; a new spelling here has to be made in the clips too,
  // LooseAnimationEvent included.
  static constexpr auto Methods() {
    return ExtendMethods<UIViewController>(Method("WinAnimationEvent", &MatchResultView::WinAnimationEvent),
                                           Method("LooseAnimationEvent", &MatchResultView::LooseAnimationEvent));
  }

 private:
  void SetDataForRoom(const multiplayer::IRoom& room);
  void Reveal();
  void ShowRating(double delay);
  void CheckNeedForceRefresh(double delay);
  void OnRoomsReceived();
  void ShowTitle();
  void ShowWhatCounted(const multiplayer::IRoom& room);
  void UpdateRematch();

  std::string _winAnimation, _loseAnimation;
  Ref<Text> _winTextHeader, _ratingText;
  Ref<GameObject> _ratingPlace;
  Ref<ui::LoaderSmall> _loader;
  Ref<MatchResultPlayer> _localPlayer, _opponent;
  std::vector<Ref<Particles>> _particles;
  Ref<Button> _matchDetailsButton, _rematchButton, _acceptButton, _closeButton;
  Ref<Image> _background;
  Shape _winGround, _loseGround, _tieGround;

  std::shared_ptr<MatchResultViewModel> _viewModel;
  // Above 0 is won, below 0 lost, 0 a tie; set by SetDataForRoom and read for title, background
  // and animation.
  int _lead = 0;                     // the player's, in points
  // What the screen shows, which can be the local count; ShowWhatCounted compares new rooms with
  // it.
  std::pair<int, int> _shownScores;  // of the player and the opponent
  // The first holds back the rating's fade-in, the second hides the rating's place if no change
  // has come.
  DelayedCall _showRatingDelay, _patience;
  // Allows one forced refresh per SetModel.
  bool _forceRefreshed = false;
};

}  // namespace vexmo::duel
