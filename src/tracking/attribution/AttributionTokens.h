#pragma once

#include <map>
#include <string>

#include "engine/objects/DataAsset.h"

namespace vexmo::tracking {

// The game's account with the attribution service: how it knows the game and each milestone.
class AttributionTokens : public DataAsset {
 public:
  static const AttributionTokens& Instance();

  const std::string& Of(const std::string& milestone) const { return _milestones.at(milestone); }

  std::string AppToken, Environment;

  static constexpr auto Fields() {
    return FieldTable(Field("appToken", &AttributionTokens::AppToken),
                      Field("environment", &AttributionTokens::Environment),
                      Field("milestones", &AttributionTokens::_milestones));
  }

 private:
  std::map<std::string, std::string> _milestones;
};

}  // namespace vexmo::tracking
