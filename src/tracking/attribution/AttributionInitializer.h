#pragma once

#include "backend/settings/CommonMethods.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::tracking {

// Starts the attribution service, and keeps it offline until the player's consent allows more.
class AttributionInitializer : public Component {
 public:
  void Start() override;

  static constexpr auto Fields() { return FieldTable(Field("commonMethods", &AttributionInitializer::_commonMethods)); }

 private:
  void OnSettingsUpdated(const backend::SettingsData&);
  void FollowConsent();

  Ref<backend::CommonMethods> _commonMethods;
};

}  // namespace vexmo::tracking
