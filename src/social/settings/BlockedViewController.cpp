#include "account/state/PersistedState.h"
#include "services/texts/Localisation.h"
#include "social/avatar/AvatarRecord.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/settings/BlockedPlayerCell.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::social {

namespace {

struct BlockedViewModel : ui::IViewModel {
  std::vector<VexmoUser> CachedBlockedList;
};

class BlockedViewScroller : public ui::BaseScroller<BlockedViewModel> {
  void AddCells() override {
    AddSubHeader(services::Localisation::Text("SEARCH_BLOCK_LIST"), ui::Colors::RedColor);
    for (const VexmoUser& user : _model->CachedBlockedList) AddCell<BlockedPlayerCellData>(user);
  }
};

// The players whom this one has blocked. A block is lifted on the player's card.
class BlockedViewController : public ui::BaseScrollerViewController<BlockedViewModel, BlockedViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override {
    VexmoFriendMethods::Instance().RefreshFriendsList(false).Catch([](const std::exception&) {});
  }
  void Awake() override {
    OnWillHide.Add(&account::PushPendingStates);
    OnRefresh.Add({this, &BlockedViewController::Refresh});
  }

  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(Field("empty", &BlockedViewController::_emptyState));
  }

 private:
  void Refresh() {
    const auto model = std::make_shared<BlockedViewModel>();
    const auto& friends = VexmoFriendMethods::Instance();
    model->CachedBlockedList = friends.CachedBlockedList();
    _emptyState->SetActive(friends.IsInitialized() && model->CachedBlockedList.empty());
    _scroller->Init(model);
  }

  Ref<GameObject> _emptyState;
};

}  // namespace

const Register<BlockedViewScroller, BlockedViewController> registered;

}  // namespace vexmo::social
