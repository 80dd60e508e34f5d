#pragma once

#include "backend/Vantor.h"
#include "backend/settings/CommonMethods.h"

namespace vexmo::backend {

// A module of the hub; none while there is no hub.
template <class Module>
Module* FindModule() {
  return Vantor::HasInstance() ? Vantor::Instance()->Get<Module>() : nullptr;
}

// What the server configured under this key, else the record's defaults.
template <class T>
T ClientProperty(std::string_view key) {
  auto* common = FindModule<CommonMethods>();
  return common ? common->SettingsData().GetClientProperty(key, T()) : T();
}

}  // namespace vexmo::backend
