#include "account/state/PersistedState.h"
#include "social/avatar/UserAvatar.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/profile/ProfilePopup.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

namespace {

struct BlockedViewModel : ui::IViewModel {
  std::vector<VexmoUser> CachedBlockedList;
};

struct BlockedPlayerCellData : ui::FixedCellData<144> {
  explicit BlockedPlayerCellData(VexmoUser user) : User(std::move(user)) {}
  VexmoUser User;
};

class BlockedPlayerCell : public ui::CellView<BlockedPlayerCellData> {
 public:
  void Awake() override { _button->OnClick.Add({this, &BlockedPlayerCell::OpenCard}); }
  void Init() override {
    _button->Text->Content = _data->User.username.value_or("");
    _avatar->SetAvatar(_data->User.GetCosmeticsData());
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("button", &BlockedPlayerCell::_button),
                                  Field("avatar", &BlockedPlayerCell::_avatar));
  }

 private:
  void OpenCard() {
    ProfileViewModel model(_data->User);
    model.UserStatistics.reset();
    ProfilePopup::Open(model);
  }

  Ref<ui::VXButton> _button;
  Ref<UserAvatar> _avatar;
};

class BlockedViewScroller : public ui::BaseScroller<BlockedViewModel> {
  void AddCells() override {
    for (const VexmoUser& user : _model->CachedBlockedList) AddCell<BlockedPlayerCellData>(user);
  }
};

// The players whom this one has blocked. A block is lifted on the player's card.
class BlockedViewController : public ui::BaseScrollerViewController<BlockedViewModel, BlockedViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override { Refresh(); }
  void Awake() override {
    OnWillHide.Add(&account::PushPendingStates);
    VexmoFriendMethods::Instance().BlockedListChanged.Add({this, [this] { _isDirty = true; }});
  }
  void Update() override {
    if (_isDirty) Refresh();
  }

  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(Field("empty", &BlockedViewController::_emptyState));
  }

 private:
  void Refresh() {
    _isDirty = false;
    const auto model = std::make_shared<BlockedViewModel>();
    model->CachedBlockedList = VexmoFriendMethods::Instance().CachedBlockedList();
    _emptyState->SetActive(model->CachedBlockedList.empty());
    _scroller->Init(model);
  }

  Ref<GameObject> _emptyState;
  bool _isDirty = false;
};

const RegisterComponent<BlockedPlayerCell> blockedPlayerCell("BlockedPlayerCell");
const RegisterComponent<BlockedViewScroller> blockedViewScroller("BlockedViewScroller");
const RegisterComponent<BlockedViewController> blockedViewController("BlockedViewController");

}  // namespace

}  // namespace vexmo::social
