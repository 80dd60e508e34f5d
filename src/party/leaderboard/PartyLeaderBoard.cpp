/*
 * Turns the rows of a leaderboard model into records paired with cell templates and serves them to
 * the list, which asks by index for a size and a filled cell. SetModel builds _rows in the order
 * of Items(), so an index means the same row in both, and _playerPos is such an index. On each
 * LateUpdate the own row's place is compared with the view to switch the floating copies.
 */
#include "party/leaderboard/PartyLeaderBoard.h"

#include "engine/objects/ComponentClass.h"
#include "party/leaderboard/cells/LeagueLeaderboardZoneHeaderCell.h"
#include "party/leaderboard/cells/PartyLeaderboardEntryCellView.h"
#include "social/profile/ProfilePopup.h"
#include "social/profile/ProfileViewModel.h"

namespace vexmo::party {

void PartyLeaderBoard::SetModel(std::shared_ptr<const PartyLeaderboardViewModel> model) {
  // A missing model is logged and the rows shown so far stay.
  if (!model || !model->LeaderboardData)
    return Log::Error("[Leaderboard] Attempting to initialize with a null model...");
  _viewModel = std::move(model);
  _rows.clear();
  _playerPos.reset();
  for (const auto& item : _viewModel->LeaderboardData->Items()) _rows.push_back(MakeRow(item));

  LeaveRoomBelow(_viewModel->RoomBelow);
  const float position = _scroller->ScrollPosition();
  _scroller->SetSource(*this);
  _scroller->Reload();
  _scroller->SetScrollPosition(position);
}

PartyLeaderBoard::Row PartyLeaderBoard::MakeRow(const std::shared_ptr<LeaderboardData>& item) {
  if (const auto entry = std::dynamic_pointer_cast<PartyLeaderboardEntryCellData>(item)) {
    const auto record = std::make_shared<ListDataPartyLeaderboardEntry>();
    record->Data = entry;
    if (_viewModel->AllowInteraction) record->Action = {this, [this, entry] { OpenProfile(*entry); }};
    if (!_playerPos && entry->IsLocalPlayer()) {
      // The row is appended after this returns, so the present size is the index it will have.
      _playerPos = int(_rows.size());
      // The floating copies share the row's record, and with it the tap action.
      _fixedTopPlayerCellView->SetData(record);
      _fixedBottomPlayerCellView->SetData(record);
    }
    return {record, entry->Reward() ? _entryWithRewardCell : _entryCell};
  }
  if (const auto reward = std::dynamic_pointer_cast<PartyLeaderboardRewardCellData>(item)) {
    const auto record = std::make_shared<ListDataPartyReward>();
    record->Data = reward;
    return {record, _subHeaderCell};
  }
  if (const auto* zone = dynamic_cast<const LeaguesLeaderboardZonesCellData*>(item.get())) {
    const auto record = std::make_shared<LeagueLeaderboardZoneHeaderCellData>();
    record->Change = zone->GetChange();
    return {record, _zoneCell};
  }
  if (const auto* info = dynamic_cast<const LeaderboardInfoData*>(item.get())) {
    const auto record = std::make_shared<LeaderboardInfoCellData>();
    record->Title = info->Title;
    return {record, _infoCell};
  }
  Log::Information("Failed to create ListData");
  // An empty row still takes up an index, so those after it keep theirs; it gets no cell and no
  // height.
  return {};
}

void PartyLeaderBoard::LeaveRoomBelow(float room) {
  // Only the difference to the last call is applied, so models can follow each other: 160 lifts
  // the lower edge by 160, a later 100 lowers it by 60.
  const float more = room - std::exchange(_roomBelow, room);
  RectTransform& rect = Transform();
  if (more != 0) rect.SetOffsets(rect.OffsetMin() + Vector2{0, more}, rect.OffsetMax());
}

void PartyLeaderBoard::OpenProfile(const PartyLeaderboardEntryCellData& entry) const {
  account::PublicUserState publicState;
  // The state is shared as const, so the profile gets a copy of its own.
  if (const auto state = entry.GetPublicUserState())
    publicState = account::PublicUserState(std::make_shared<account::VexmoPublicUserState>(*state));
  social::ProfileViewModel profile(
      account::VexmoUser{entry.UserId(), entry.UserName(), entry.GetCosmeticsData(), -1, publicState});
  profile.HideViewMoreMedalsButton = _viewModel->HideShowAllMedalsOnProfilePopup;
  social::ProfilePopup::Open(profile, true);
}

void PartyLeaderBoard::JumpToRow(int index, float viewOffset) {
  _scroller->JumpTo(index, {.scrollerOffset = viewOffset, .cellOffset = 0.5f, .usesSpacing = false});
}

float PartyLeaderBoard::TopOfRow(int index) const {
  return index > 0 ? _scroller->PositionOf(index) : _scroller->Padding().top;
}

float PartyLeaderBoard::GetCellViewSize(ListView&, int dataIndex) {
  const ListCell* cell = _rows[dataIndex].cell;
  // Entries with a reward take the height of plain ones, so LateUpdate can measure the own row by
  // _entryCell whichever template it has.
  if (cell == _entryWithRewardCell.Get()) cell = _entryCell;
  return cell ? cell->Transform().SizeDelta.y : 0;
}

ListCell* PartyLeaderBoard::GetCellView(ListView& list, int dataIndex, int) {
  const Row& row = _rows[dataIndex];
  if (!row.cell) return nullptr;
  ListCell& cell = list.GetCellView(*row.cell);
  dynamic_cast<ui::ICellViewWithData&>(cell).SetData(row.record);
  return &cell;
}

// A floating copy takes over where the own row reaches an edge; the row's outline grows on its way there.
void PartyLeaderBoard::LateUpdate() {
  // _playerPos is tested first because there is no view model before the first SetModel.
  const bool floats = _playerPos && _viewModel->UseFloatingSelf;
  const float height = _entryCell->Transform().SizeDelta.y;
  // Room is the distance to an edge, negative once the row crosses it. In a view of 1200 with rows
  // of 200, a row 1100 down has 1200 - 200 - 1100 = -100 below, and the lower copy appears.
  // Without floating both rooms are 0, which hides both copies.
  const float roomAbove = floats ? TopOfRow(*_playerPos) - _scroller->ScrollPosition() : 0;
  const float roomBelow = floats ? _scroller->VisibleSize() - height - roomAbove : 0;
  for (const auto& [copy, room] :
       {std::pair(_fixedTopPlayerCellView.Get(), roomAbove), {_fixedBottomPlayerCellView.Get(), roomBelow}}) {
    copy->Object().SetActive(room < 0);
    copy->SetOutlineOpacity(1);
  }
  if (!floats) return;
  if (auto* own = dynamic_cast<PartyLeaderboardEntryCellView*>(_scroller->CellAt(*_playerPos))) {
    const float room = std::min(roomAbove, roomBelow);
    // The outline fades in over the last row height before the edge: with 50 of 200 left it is
    // 0.75. Past the edge the copy shows it instead.
    own->SetOutlineOpacity(room < 0 ? 0 : std::max(0.f, 1 - room / height));
    own->SetContentVisible(room >= 0);
  }
}

const Register<PartyLeaderBoard> registered;

}  // namespace vexmo::party
