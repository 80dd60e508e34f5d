/*
 * Shows the player's result through a single entry, Show, which lets the score count to its end,
 * hides the view and then calls back. The event is read during the call and not kept by the view.
 */
#pragma once

#include "party/ViewComponent.h"
#include "party/result/PartyScoreCounter.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::party {

// The last phase of a round: the player's place, and the score as it adds up.
class PartyResultViewComponent : public ViewComponent {
 public:
  void Show(const PartyEventData& event, Action<> finished);

  // The keys are separate from the member names, "cheer" for _textHeader for instance, so a
  // renamed member can keep its key.
  static constexpr auto Fields() {
    using R = PartyResultViewComponent;
    return FieldTable(Field("group", &R::_canvasGroup), Field("cheer", &R::_textHeader),
                      Field("category", &R::_textCategoryName), Field("score", &R::_textScore),
                      Field("position", &R::_position), Field("avatar", &R::_avatar), Field("stars", &R::_stars),
                      Field("badge", &R::_badge), Field("counter", &R::_scoreCounter));
  }

 private:
  void UpdateUI(const PartyEventData& event);
  Routine Run(Action<> finished);

  Ref<CanvasGroup> _canvasGroup;
  Ref<Text> _textHeader, _textCategoryName, _textScore, _position;
  Ref<social::UserAvatar> _avatar;
  Ref<GameObject> _stars, _badge;
  Ref<PartyScoreCounter> _scoreCounter;
};

}  // namespace vexmo::party
