#pragma once

#include <memory>
#include <optional>
#include <string>

#include "connector/IPersistence.h"

namespace vexmo::tracking {

struct FunnelStep {
  int Variant = 0;  // the path that the player took
  int Step = 0;
  int SubStep = -1;

  static constexpr auto Fields() {
    return FieldTable(Field("Variant", &FunnelStep::Variant), Field("Step", &FunnelStep::Step),
                      Field("SubStep", &FunnelStep::SubStep));
  }
};

// How far this device has come through a fixed row of moments. Its file outlives restarts and logouts.
class Funnel {
 public:
  void Begin(const std::string& funnelId, int variant, int step, bool overwrite);
  void Reach(const std::string& funnelId, int step, int subStep);

 private:
  connector::IPersistence& GetPersistence();

  std::optional<FunnelStep> _progress;
  std::unique_ptr<connector::IPersistence> _persistence;
};

}  // namespace vexmo::tracking
