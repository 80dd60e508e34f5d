#pragma once

#include "engine/canvas/ListView.h"
#include "party/leaderboard/PartyEventLeaderboardData.h"
#include "ui/lists/CellData.h"

namespace vexmo::party {

class PartyLeaderboardEntryCellView;

struct PartyLeaderboardViewModel : ui::IViewModel {
  std::shared_ptr<PartyEventLeaderboardData> LeaderboardData;
  bool AllowInteraction = false;  // a tap on a row opens the player's card
  bool HideShowAllMedalsOnProfilePopup = false;
  bool UseFloatingSelf = false;  // the own row stays at the edge while it is scrolled out of sight
  float RoomBelow = 0;           // for buttons
};

// The rows of any mode's leaderboard: the template "LeaderboardList", which also names the cells.
class PartyLeaderBoard : public Component, public ListSource {
 public:
  void SetModel(std::shared_ptr<const PartyLeaderboardViewModel> model);  // it stays where it was scrolled to
  // At once, so that the row's middle stands at this share of the view, from its top.
  void JumpToRow(int index, float viewOffset = 0.5f);
  float TopOfRow(int index) const;  // from the top of the whole list
  ListView& Scroller() const { return *_scroller; }

  int GetNumberOfCells(ListView&) override { return int(_rows.size()); }
  float GetCellViewSize(ListView&, int dataIndex) override;
  ListCell* GetCellView(ListView& list, int dataIndex, int) override;

  static constexpr int order = ListView::order + 1;
  void LateUpdate() override;

  static constexpr auto Fields() {
    using B = PartyLeaderBoard;
    return FieldTable(Field("scroller", &B::_scroller), Field("floatingTop", &B::_fixedTopPlayerCellView),
                      Field("floatingBottom", &B::_fixedBottomPlayerCellView), Field("entryCell", &B::_entryCell),
                      Field("entryWithRewardCell", &B::_entryWithRewardCell),
                      Field("subHeaderCell", &B::_subHeaderCell), Field("infoCell", &B::_infoCell),
                      Field("zoneCell", &B::_zoneCell));
  }

 private:
  struct Row {
    ui::CellDataRef record;
    const ListCell* cell = nullptr;  // its template
  };

  Row MakeRow(const std::shared_ptr<LeaderboardData>& item);
  void LeaveRoomBelow(float room);
  void OpenProfile(const PartyLeaderboardEntryCellData& entry) const;

  Ref<ListView> _scroller;
  Ref<PartyLeaderboardEntryCellView> _fixedTopPlayerCellView, _fixedBottomPlayerCellView;
  Ref<ListCell> _entryCell, _entryWithRewardCell, _subHeaderCell, _infoCell, _zoneCell;
  std::shared_ptr<const PartyLeaderboardViewModel> _viewModel;
  std::vector<Row> _rows;
  std::optional<int> _playerPos;
  float _roomBelow = 0;
};

}  // namespace vexmo::party
