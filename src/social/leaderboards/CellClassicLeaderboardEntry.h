/*
 * Pairs the data of a top-list row with the cell that shows it. A list makes one data object for
 * each player and may still change its public members afterwards. The cell reads that data when it
 * is filled and again on a tap, so both see the same player.
 */
#pragma once

#include "account/VexmoUser.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "social/avatar/UserAvatar.h"
#include "social/leaderboards/LeaderboardEntryPositionComponent.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

// Points stands apart from the user's own rating: a list can show a score in the row and still
// hand the card a user with another rating.
struct ClassicLeaderboardEntryCellData : ui::FixedCellData<160> {
  int Position, Points;
  account::VexmoUser User;
  bool ShowInviteButton = true;  // on the player's card

  // The user comes in by value and is moved, so the row has its own copy and changing it leaves
  // the list's user alone.
  ClassicLeaderboardEntryCellData(int position, int points, account::VexmoUser user)
      : Position(position), Points(points), User(std::move(user)) {}
};

// A player in a top list; a tap opens their card.
class CellClassicLeaderboardEntry : public ui::CellView<ClassicLeaderboardEntryCellData> {
 public:
  void Init() override;
  void Awake() override;

  static constexpr auto Fields() {
    using C = CellClassicLeaderboardEntry;
    // The quoted names are the keys and differ from the members' names, so a member can be renamed
    // while its key stays.
    return ExtendFields<ListCell>(Field("button", &C::_button), Field("background", &C::_background),
                                  Field("localBackground", &C::_localUserBackground),
                                  Field("position", &C::_positionComponent), Field("avatar", &C::_avatar),
                                  Field("name", &C::_usernameText), Field("score", &C::_scoreText),
                                  Field("scoreBackground", &C::_scoreBackground));
  }

 private:
  void OnClick();

  Ref<ui::VXButton> _button;
  Ref<GameObject> _localUserBackground;
  Ref<Image> _background, _scoreBackground;
  Ref<LeaderboardEntryPositionComponent> _positionComponent;
  Ref<UserAvatar> _avatar;
  Ref<Text> _usernameText, _scoreText;
};

}  // namespace vexmo::social
