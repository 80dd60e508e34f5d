/*
 * Carries the accounts and the action for the chosen one to the picker.
 */
#pragma once

#include "connector/records/Users.h"
#include "engine/core/Function.h"
#include "ui/views/IViewModel.h"

namespace vexmo::login {

using AccountList = std::shared_ptr<std::vector<connector::SessionUser>>;

struct DeviceLoginUsersData : ui::IViewModel {
  const Action<const connector::SessionUser&> OnClick;
  // Must not be null. Only the pointer is const: the scroll view sorts the accounts in place.
  const AccountList SessionUsers;

  DeviceLoginUsersData(Action<const connector::SessionUser&> onClick, AccountList sessionUsers)
      : OnClick(std::move(onClick)), SessionUsers(std::move(sessionUsers)) {}
};

}  // namespace vexmo::login
