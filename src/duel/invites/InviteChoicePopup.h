/*
 * Declares the popup for a received invitation and the model behind it. The model carries the
 * room, the inviter and the two possible answers. Both button handlers go through one private
 * method and differ only in which action of the model they name.
 */
#pragma once

#include "account/VexmoUser.h"
#include "social/avatar/UserAvatar.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::duel {

struct InviteChoicePopupData : ui::IViewModel {
  std::string RoomId;
  std::optional<account::VexmoUser> User;  // who invites
  Action<> OnAccept, OnDecline;

  // A missing OnDecline doesn't make the model invalid, unlike a missing inviter or OnAccept.
  bool IsValid() const { return User && OnAccept; }
  bool IsStillTrue() const override;
};

// Offers a received invitation. Closed without an answer, the invitation stays open.
class InviteChoicePopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  void OnAccept() { Answer(&InviteChoicePopupData::OnAccept); }
  void OnDecline() { Answer(&InviteChoicePopupData::OnDecline); }

  void Awake() override;

  static constexpr auto Fields() {
    using P = InviteChoicePopup;
    return ExtendFields<UIViewController>(Field("avatar", &P::_avatar), Field("body", &P::_bodyText),
                                          Field("accept", &P::_acceptButton), Field("decline", &P::_declineButton));
  }

 private:
  // The pointer to member names the action without needing a model yet, so it is looked up in
  // _model only here.
  void Answer(Action<> InviteChoicePopupData::*answer);

  Ref<social::UserAvatar> _avatar;
  Ref<Text> _bodyText;
  Ref<ui::VXButton> _acceptButton, _declineButton;
  std::shared_ptr<InviteChoicePopupData> _model;
};

}  // namespace vexmo::duel
