#pragma once

#include "backend/settings/CommonMethods.h"

namespace vexmo::ads {

// For a mediator that follows the client properties.
class CommonSettingsUpdated {
 public:
  explicit CommonSettingsUpdated(backend::CommonMethods& common) : _common(common) {}

  void AddListener(Action<const backend::SettingsData&> listener) const {
    _common.OnSettingsUpdated.Add(std::move(listener));
  }

 private:
  backend::CommonMethods& _common;
};

}  // namespace vexmo::ads
