#pragma once

#include "account/VexmoUser.h"
#include "social/statistics/VexmoUserStatisticsClassic.h"
#include "ui/views/ILoadableModel.h"

namespace vexmo::social {

struct ProfileViewModel : ui::ILoadableModel {
  account::VexmoUser UserData;
  VexmoUserStatisticsClassic UserStatistics;
  bool ShowInviteButton = true;
  bool HideViewMoreMedalsButton = false;
  std::vector<account::PartyProgressionData> PartyProgression;
  int TotalMedalsCount = 0;
  int DailyQuizStreak = 0;
  std::string ParentViewName;   // named in the event of a challenge
  bool IsAvatarEditor = false;  // the card is the editor's preview
  bool HasLoaded = false;       // the statistics have come

  ProfileViewModel() = default;
  explicit ProfileViewModel(account::VexmoUser user) : UserData(std::move(user)) {}

  bool IsFullyLoaded() const override { return HasLoaded; }
  bool IsValid() const { return true; }
};

}  // namespace vexmo::social
