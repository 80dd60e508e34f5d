/*
 * The row of one player, with the handles that a climb needs to move it. What it shows comes from
 * its data through UpdateUI, while SetPoints, SetPlace and SetOutlineOpacity touch the visible
 * parts alone. UpdatePosition and DropCell change the data as well, so their new place outlasts a
 * redraw.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "party/leaderboard/LeaderboardListData.h"
#include "party/leaderboard/cells/PartyLeaderboardCellView.h"
#include "party/rewards/RewardDisplayController.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::social {
class UserAvatar;
}

namespace vexmo::party {

// A player's row.
class PartyLeaderboardEntryCellView : public PartyLeaderboardCellView<ListDataPartyLeaderboardEntry> {
 public:
  // One set of colours for a row: the two ends of the ground's gradient, the text, and the boxes
  // behind place and score.
  struct Look {
    Colour Left, Right, Text, Boxes;

    static constexpr auto Fields() {
      using L = Look;
      return FieldTable(Field("left", &L::Left), Field("right", &L::Right), Field("text", &L::Text),
                        Field("boxes", &L::Boxes));
    }
  };

  void Init() override;
  void UpdateUI() override;
  // Passes on the data, not the looks: numbers put in by SetPoints or SetPlace don't come along.
  void CloneUI(PartyLeaderboardEntryCellView& target) const { target.SetData(_data); }
  // For a running count: the data and the spoken text keep the old score, and the next UpdateUI
  // writes the data's score over this one.
  void SetPoints(int points) { _scoreText->Content = std::to_string(points); }
  void SetPlace(int place) { _positionText->Content = std::to_string(place); }
  void SetOutlineOpacity(float opacity) { _outline->SetAlpha(opacity); }
  void UpdatePosition(int addToPosition);

  // For the climb.
  Tween AnimateToMovingState() { return Tween::Scale(*_content, 1.12f, 0.25).Ease(Ease::OutBack); }
  // Undoes the enlargement to 1.12. ResetContent restores visibility and height but not scale, so
  // an enlarged row needs this.
  Tween AnimateToDefaultState(float duration) { return Tween::Scale(*_content, 1, duration).Ease(Ease::Linear); }
  void DropCell(float velocity, float dropHeight);  // the faster it is passed, the faster it drops

  void Awake() override;

  static constexpr auto Fields() {
    using V = PartyLeaderboardEntryCellView;
    return ExtendFields<PartyLeaderboardCellView>(
        Field("button", &V::_button), Field("position", &V::_positionText), Field("name", &V::_userNameText),
        Field("score", &V::_scoreText), Field("avatar", &V::_avatar), Field("ground", &V::_bgImage),
        Field("positionBox", &V::_posBGImage), Field("scoreBox", &V::_scoreBGImage), Field("outline", &V::_outline),
        Optional("rewards", &V::_rewardsDisplayController), Field("look", &V::_defaultLook),
        Field("localLook", &V::_localLook));
  }

 private:
  void ShowReward(const PartyRewardBundle& reward);

  Ref<Button> _button;
  Ref<Text> _positionText, _userNameText, _scoreText;
  Ref<social::UserAvatar> _avatar;
  Ref<ui::UIGradient> _bgImage;
  Ref<Image> _posBGImage, _scoreBGImage, _outline;
  // Optional in Fields, so it must be checked before use; a row without it shows no rewards and
  // keeps its name's width.
  Ref<RewardDisplayController> _rewardsDisplayController;
  Look _defaultLook, _localLook;
  std::optional<float> _originalSizeDelta;  // of the name, with every reward slot taken
};

}  // namespace vexmo::party
