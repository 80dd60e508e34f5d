/*
 * Declares the component behind the buttons on another player's card. It keeps one shared model,
 * which InitButtons supplies and the private handlers read through User().
 */
#pragma once

#include "social/profile/ProfileViewModel.h"
#include "social/report/FriendStatusButton.h"
#include "ui/views/UIViewController.h"

namespace vexmo::social {

// What one can do with another player on their card: befriend, report or block, challenge.
class PublicUserActions : public Component {
 public:
  // Can be called again for another player, since it replaces the model and redraws everything
  // from it.
  void InitButtons(std::shared_ptr<ProfileViewModel> model);

  void Awake() override;

  static constexpr auto Fields() {
    using A = PublicUserActions;
    return FieldTable(Field("card", &A::_card), Field("includeBlocking", &A::_includeBlocking),
                      Field("friendStatus", &A::_friendStatusButton), Field("report", &A::_blockOrReportUserButton),
                      Field("blockedIndicator", &A::_blockedIndicator), Field("playPlace", &A::_playPlace),
                      Field("play", &A::_playButton), Field("playIcon", &A::_playButtonIcon));
  }

 private:
  // Needs a model, so nothing may call it before InitButtons. The reference points into the model
  // and changes when a fresh user is copied there.
  const account::VexmoUser& User() const { return _model->UserData; }
  bool IsBlocked() const;
  void OnUserFound(const std::optional<account::VexmoUser>& user);
  void Refresh();
  void UpdateReportButton();
  void UpdatePlayButton();
  void Play();
  void Report();
  void TrackFriendship();

  Ref<ui::UIViewController> _card;
  // When off, the report button gets no click handler and its label and blocked indicator are left
  // untouched.
  bool _includeBlocking = true;
  Ref<FriendStatusButton> _friendStatusButton;
  Ref<ui::VXButton> _blockOrReportUserButton, _playButton;
  Ref<GameObject> _blockedIndicator, _playButtonIcon;
  Ref<GameObject> _playPlace;
  std::shared_ptr<ProfileViewModel> _model;
};

}  // namespace vexmo::social
