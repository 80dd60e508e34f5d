#include "social/settings/SettingsViewController.h"

#include "account/state/PersistedState.h"
#include "economy/levels/UnlockManager.h"
#include "social/network/FacebookIntegration.h"
#include "social/settings/SettingCell.h"

namespace vexmo::social {

void SettingsViewScroller::AddCells() {
  for (const char* cell : {"Sound", "Vibration", "Accessibility", "Framerate"}) AddGroup({cell});
  if (economy::UnlockManager::IsFeatureUnlocked("chat")) AddGroup({"Chat"});
  AddGroup({"Privacy", "Terms"});
  for (const char* cell : {"Push", "Blocked"}) AddGroup({cell});
  if (FacebookIntegration::IsLoggedIn()) AddGroup({"SocialNetwork"});
  for (const char* cell : {"Help", "Account", "UserId", "Logout"}) AddGroup({cell});
}

void SettingsViewScroller::AddGroup(std::initializer_list<const char*> cells) {
  std::vector<ui::CellDataRef> group;
  for (const char* cell : cells) group.push_back(std::make_shared<SettingCellData>(cell));
  AddCellGroup(group);
}

void SettingsViewController::Awake() {
  OnWillHide.Add(&account::PushPendingStates);
  OnRefresh.Add({this, &SettingsViewController::Refresh});
  FacebookIntegration::OnFacebookReceivedAllDataDone().Add({this, &SettingsViewController::Refresh});
}

const Register<SettingsViewScroller, SettingsViewController> registered;

}  // namespace vexmo::social
