/*
 * Hands the backend's queue to AdsApi at the start, without which its events are dropped.
 */
#include "ads/tracking/AdsApi.h"
#include "backend/Vantor.h"

namespace vexmo::ads {

namespace {

class CoreAdsInitializer : public Component {
 public:
  void Start() override {
    // Instance gives null once the singleton was destroyed.
    if (auto* api = AdsApi::Instance()) api->Init(&backend::Vantor::Instance()->QueueExecutor());
  }
};

}  // namespace

const Register<CoreAdsInitializer> registered;

}  // namespace vexmo::ads
