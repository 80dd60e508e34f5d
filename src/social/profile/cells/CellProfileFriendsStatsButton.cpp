#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

namespace {

struct ProfileViewFriendsStatsButtonCellData : ui::FixedCellData<250> {};

// Its view file names the screen that the button opens.
class CellProfileFriendsStatsButton : public ui::CellView<ProfileViewFriendsStatsButtonCellData> {
 public:
  void Init() override {}
};

}  // namespace

const Register<CellProfileFriendsStatsButton> registered;

}  // namespace vexmo::social
