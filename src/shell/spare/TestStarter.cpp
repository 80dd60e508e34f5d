#include "events/metas/meters/Meter.h"

namespace vexmo::shell {

namespace {

// Fills a sample meter, for whoever works on its motion: `preview MeterTrial`.
class TestStarter : public Component {
 public:
  void Start() override {
    _meter->SetMeterData({.Height = 400, .MaxScore = 800, .RewardScale = 1.3f});
    _meter->Show({.Score = 600, .IsCurrent = true});
    _meter->AnimateIn(400, 0.3f, {});
  }

  static constexpr auto Fields() { return FieldTable(Field("meter", &TestStarter::_meter)); }

 private:
  Ref<events::Meter> _meter;
};

}  // namespace

const Register<TestStarter> registered;

}  // namespace vexmo::shell
