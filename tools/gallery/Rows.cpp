/*
 * Shows ten rows of eight kinds in one list, and beside them a friend's results, a block button
 * and a welcome popup. GalleryRows::SetModel fills the two widgets with the same made-up user and
 * starts the scroller, whose AddCells appends the rows. The popup waits until ShowWelcome is
 * called.
 */
#include "shell/home/HomeViewRows.h"
#include "shell/popups/FtueViewController.h"
#include "social/profile/cells/CellProfileNavbar.h"
#include "social/spare/BlockUserButton.h"
#include "social/spare/CellFriendStats.h"
#include "social/spare/CellViewFriend.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::gallery {
namespace {

// Sets four fields and leaves the others at their defaults, so a row that reads more of a user has
// to have it added here.
account::VexmoUser Somebody(int64_t id, const char* name, const char* avatarCode) {
  account::VexmoUser user;
  user.userId = id;
  user.username = name;
  user.avatarCode = avatarCode;
  user.rating = 1200;
  return user;
}

// Empty, because the rows are written out in AddCells; it is there to give the scroller a model to
// start with.
struct RowsModel : ui::IViewModel {};

class RowsScroller : public ui::BaseScroller<RowsModel> {
  void AddCells() override {
    using enum social::ContextIconType;
    AddCell<social::ProfileViewNavbarData>();
    AddFacebookLoginCell({});
    AddInviteFriendsCell();
    // Three friends who differ in their icon, so that each of these states of the row can be seen.
    AddFriend(Somebody(2, "Jonas", "0101010101"), None);
    AddFriend(Somebody(3, "Ines", "0203020300"), SendInvite);
    AddFriend(Somebody(4, "Priya", "0302040500"), InviteSent);
    AddCell<shell::RandomOpponentCellData>();
    AddCell<shell::SingleModeCellData>();
    AddCell<shell::StartClassicGameCellData>();
    AddCell<shell::HomeViewHeaderCellData>();
  }

  void AddFriend(account::VexmoUser user, social::ContextIconType icon) {
    // The row is already in the list when its data is filled in through the reference.
    auto& row = AddCell<social::SocialViewUserCellData>();
    row.User = std::move(user);
    row.Color = ui::Colors::BabyBlueColor;
    row.ContextIcon = icon;
  }
};

// The rows and buttons that no list of the game uses.
class GalleryRows : public ui::BaseScrollerViewController<RowsModel, RowsScroller> {
 public:
  // The model passed in isn't used, so the page looks the same whoever opens it.
  void SetModel(const ui::ViewModelRef&) override {
    const account::VexmoUser lars = Somebody(5, "Lars", "0004010200");
    _results->Init(lars, 7, 1, 4);
    _block->SetUser(lars);
    _scroller->Init(std::make_shared<RowsModel>());
  }

  // Listed in Methods, so it can be reached by name. Each call makes a new view model, and nothing
  // is carried over from an earlier popup.
  void ShowWelcome() { ui::UISystem::Instance()->ShowPopup(_welcome, std::make_shared<shell::FtueViewModel>()); }

  static constexpr auto Methods() { return MethodTable(Method("ShowWelcome", &GalleryRows::ShowWelcome)); }
  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(Field("results", &GalleryRows::_results),
                                                    Field("block", &GalleryRows::_block),
                                                    Field("welcome", &GalleryRows::_welcome));
  }

 private:
  Ref<social::CellFriendStats> _results;
  Ref<social::BlockUserButton> _block;
  Ref<ui::UIViewController> _welcome;
};

}  // namespace

// The names go with the types by position, so both lists must be changed together.
const Register<RowsScroller, GalleryRows> registered({"GalleryRowsScroller", "GalleryRows"});

}  // namespace vexmo::gallery
