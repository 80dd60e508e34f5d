#include "services/texts/Localisation.h"
#include "social/profile/UserHeaderComponent.h"
#include "social/statistics/CellFriendsStatsUser.h"
#include "social/statistics/VexmoStatisticsWrapper.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::social {

namespace {

struct FriendsStatsViewModel : ui::IViewModel {
  VexmoFriendsStatistics FriendsStatistics;
};

struct FriendsStatsViewLegendCellData : ui::FixedCellData<270> {};

class CellFriendsStatsLegend : public ui::CellView<FriendsStatsViewLegendCellData> {
 public:
  void Init() override {}
};

class FriendsStatsViewScroller : public ui::BaseScroller<FriendsStatsViewModel> {
  void AddCells() override {
    AddSubHeader(services::Localisation::Text("stats_against_friends"), ui::Colors::ClearBlueColor);
    AddSpaceCell(26);
    AddCell<FriendsStatsViewLegendCellData>();
    AddSpaceCell(26);
    std::vector<VexmoFriendStatistics> friends = _model->FriendsStatistics.apiStatisticsResponse.Items();
    std::ranges::stable_sort(friends, {}, [](const VexmoFriendStatistics& each) {
      return std::tuple(-each.gamesWon, -each.gamesTied, each.gamesLost);
    });
    for (const VexmoFriendStatistics& each : friends) AddCell<FriendsStatsViewUserCellData>().UserStatistic = each;
  }
};

// The player's wins, draws and losses against each friend.
class FriendsStatsViewController
    : public ui::BaseScrollerViewController<FriendsStatsViewModel, FriendsStatsViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override {
    _userHeader->SetLocalUser();
    const ui::LoadingOverlay overlay(true, ui::LoadingTextPosition::Bottom);
    VexmoStatisticsWrapper::GetFriendsStatistics()
        .Finally([overlay] { overlay.Release(); })
        .Then(this,
              [this](const std::optional<VexmoFriendsStatistics>& statistics) {
                const auto model = std::make_shared<FriendsStatsViewModel>();
                if (statistics) model->FriendsStatistics = *statistics;
                _scroller->Init(model);
              })
        .Catch(this, [](const std::exception& error) { Log::Error(error.what()); });
  }

  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(Field("player", &FriendsStatsViewController::_userHeader));
  }

 private:
  Ref<UserHeaderComponent> _userHeader;
};

}  // namespace

const Register<CellFriendsStatsLegend, FriendsStatsViewScroller, FriendsStatsViewController> registered;

}  // namespace vexmo::social
