/*
 * Carries a refresh result to the home list; it counts as fully loaded once there is a result and
 * no refresh running.
 */
#pragma once

#include "multiplayer/rooms/RefreshResult.h"
#include "ui/views/ILoadableModel.h"

namespace vexmo::shell {

struct HomeViewModel : ui::ILoadableModel {
  multiplayer::RefreshResultPtr CurrentResult;  // none before the first refresh
  bool IsRefreshing = false;

  bool IsValid() const { return CurrentResult != nullptr; }
  bool IsFullyLoaded() const override { return IsValid() && !IsRefreshing; }
};

}  // namespace vexmo::shell
