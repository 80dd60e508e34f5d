#include "account/VexmoUserExtensions.h"
#include "engine/canvas/Image.h"
#include "services/language/FlagsSource.h"
#include "social/invites/ShareInvite.h"
#include "social/leaderboards/CellClassicLeaderboardEntry.h"
#include "social/leaderboards/VexmoLeaderboardMethods.h"
#include "social/statistics/VexmoStatisticsWrapper.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {
namespace {

using account::VexmoUser;
using account::VexmoUserExtensions;

// Each of these rows names the list that it opens in its view file.
struct CountryLeaderboardButtonCellData : ui::FixedCellData<160> {};
struct FriendsLeaderboardButtonCellData : ui::FixedCellData<160> {};

class CellCountryLeaderboardButton : public ui::CellView<CountryLeaderboardButtonCellData> {
 public:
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

struct ClassicLeaderboardsMainViewModel : ui::IViewModel {
  std::vector<VexmoUser> Best;  // of the country
  int OwnPlace = 0;             // 0 while the player has none
};

class ClassicLeaderboardsMainViewScroller : public ui::BaseScroller<ClassicLeaderboardsMainViewModel> {
  void AddCells() override {
    AddSpaceCell(55);
    AddCell<CountryLeaderboardButtonCellData>();
    int place = 0;
    for (const VexmoUser& user : _model->Best) AddPlayer(++place, user);
    const VexmoUser self = VexmoUserExtensions::GetLocalUser();
    if (_model->OwnPlace > 0 && std::ranges::count(_model->Best, self.userId, &VexmoUser::userId) == 0)
      AddPlayer(_model->OwnPlace, self);
    AddCell<FriendsLeaderboardButtonCellData>();
  }

  void AddPlayer(int place, const VexmoUser& user) {
    AddCell<ClassicLeaderboardEntryCellData>(place, user.rating, user).ShowInviteButton = false;
  }
};

// The choice between the top lists of the duels, with the head of the country's.
class ClassicLeaderboardsMainViewController
    : public ui::BaseScrollerViewController<ClassicLeaderboardsMainViewModel, ClassicLeaderboardsMainViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override {
    const auto model = std::make_shared<ClassicLeaderboardsMainViewModel>();
    _scroller->Init(model);
    VexmoStatisticsWrapper::GetV1UserStatistics(VexmoUserExtensions::GetLocalUserId(), true)
        .Then([model](const VexmoUserStatisticsClassic& own) {
          model->OwnPlace = own.rank;
          return VexmoLeaderboardMethods::Instance().GetGlobalLeaderboard(1, false);
        })
        .Then(this,
              [this, model](std::vector<VexmoUser> users) {
                std::ranges::stable_sort(users, std::greater(), &VexmoUser::rating);
                users.resize(std::min<size_t>(users.size(), 3));
                model->Best = std::move(users);
                _scroller->Init(model);
              })
        .Catch(this, [](const std::exception& error) { Log::Error(error.what()); });
  }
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
