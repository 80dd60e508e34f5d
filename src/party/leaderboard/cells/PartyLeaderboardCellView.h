#pragma once

#include "engine/motion/Tween.h"
#include "ui/lists/CellView.h"

namespace vexmo::party {

// A row of a leaderboard. All that shows lies in its content, which the climb hides and moves.
template <class Data>
class PartyLeaderboardCellView : public ui::CellView<Data> {
 public:
  void Init() override {
    UpdateUI();
    ResetContent();
  }
  virtual void UpdateUI() = 0;

  void ResetContent() {
    Tween::StopAllOf(*_content);
    SetContentVisible(true);
    _content->Transform.AnchoredPosition.y = 0;
  }
  void SetContentVisible(bool isVisible) { _content->SetActive(isVisible); }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("content", &PartyLeaderboardCellView::_content));
  }

 protected:
  Ref<GameObject> _content;
};

}  // namespace vexmo::party
