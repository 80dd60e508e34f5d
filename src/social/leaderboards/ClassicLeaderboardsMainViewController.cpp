/*
 * Fills a page with two fixed rows, the country list and then the friends' list, and connects a
 * button that shares an invitation. The page has nothing to load: its model and the rows' data are
 * empty, and the data types serve only to tell the scroller which cell to make.
 */
#include "engine/canvas/Image.h"
#include "services/language/FlagsSource.h"
#include "social/invites/ShareInvite.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {
namespace {

// Each of these rows names the list that it opens in its view file.
struct CountryLeaderboardButtonCellData : ui::FixedCellData<160> {};
// As empty as the country's, yet a type of its own, since a cell class is tied to its row by the
// data type.
struct FriendsLeaderboardButtonCellData : ui::FixedCellData<160> {};

class CellCountryLeaderboardButton : public ui::CellView<CountryLeaderboardButtonCellData> {
 public:
  // The flag is asked for at each filling rather than stored in the row.
  void Init() override { _leftIcon->SetSprite(services::FlagsSource::Instance().GetFlag()); }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("flag", &CellCountryLeaderboardButton::_leftIcon));
  }

 private:
  Ref<Image> _leftIcon;
};

class CellFriendsLeaderboardButton : public ui::CellView<FriendsLeaderboardButtonCellData> {
 public:
  void Init() override {}
};

struct ClassicLeaderboardsMainViewModel : ui::IViewModel {};

class ClassicLeaderboardsMainViewScroller : public ui::BaseScroller<ClassicLeaderboardsMainViewModel> {
  void AddCells() override {
    // Cells appear in the order they are added, so the space stays above the first row.
    AddSpaceCell(55);
    AddCell<CountryLeaderboardButtonCellData>();
    AddCell<FriendsLeaderboardButtonCellData>();
  }
};

// The choice between the top lists of the duels.
class ClassicLeaderboardsMainViewController
    : public ui::BaseScrollerViewController<ClassicLeaderboardsMainViewModel, ClassicLeaderboardsMainViewScroller> {
 public:
  // The given model isn't used. The scroller is started with the model it already has, which is
  // enough because that model has no contents.
  void SetModel(const ui::ViewModelRef&) override { _scroller->Init(_scroller->GetModel()); }
  void Awake() override {
    _inviteButton->OnClick.Add([] { ShareInvite(); });
  }

  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(
        Field("invite", &ClassicLeaderboardsMainViewController::_inviteButton));
  }

 private:
  Ref<ui::VXButton> _inviteButton;
};

}  // namespace

const Register<CellCountryLeaderboardButton, CellFriendsLeaderboardButton, ClassicLeaderboardsMainViewScroller,
               ClassicLeaderboardsMainViewController>
    registered;

}  // namespace vexmo::social
