/*
 * Reports at once, by a promise that is already resolved, that nothing is missing, so nobody has
 * to wait for it.
 */
#include "platform/OutsideServices.h"

namespace vexmo::platform {

namespace {
class BuiltInServices : public OutsideServices {
 public:
  Promise<std::string> CheckAndFixDependencies() override {
    return Promise<std::string>::Resolved(std::string(Available));
  }
};
}  // namespace

std::unique_ptr<OutsideServices> OutsideServices::Make() { return std::make_unique<BuiltInServices>(); }

}  // namespace vexmo::platform
