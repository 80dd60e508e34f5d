/*
 * Shows the local player's profile in a scroller, first without statistics and then again when
 * they arrive. If the request fails, the error is logged and the first showing stays.
 */
#include "social/profile/ProfileViewController.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "social/statistics/VexmoStatisticsMethods.h"

namespace vexmo::social {

using account::VexmoUserExtensions;

// The model passed in is not used, since this view is about the local player.
void ProfileViewController::SetModel(const ui::ViewModelRef&) {
  ShowStatistics({}, false);
  VexmoStatisticsMethods::Instance()
      .GetUserStatistics(VexmoUserExtensions::GetLocalUserId(), true)
      .Then(this, [this](const VexmoUserStatisticsClassic& statistics) { ShowStatistics(statistics, true); })
      .Catch(this, [](const std::exception& error) { Log::Error(error.what()); });
}

void ProfileViewController::ShowStatistics(const VexmoUserStatisticsClassic& statistics, bool hasLoaded) {
  // A new model for each showing picks up the account as it is by then, also after the wait for
  // the server.
  const auto model = std::make_shared<ProfileViewModel>(VexmoUserExtensions::GetLocalUser());
  model->UserStatistics = statistics;
  model->HasLoaded = hasLoaded;
  model->PartyProgression = account::PublicState().GetPartyCategoryProgressions();
  _scroller->Init(model);
}

const Register<ProfileViewController> registered;

}  // namespace vexmo::social
