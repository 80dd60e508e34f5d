#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::shell {

// The badge of an announcement that tells how long its event goes on. It doesn't count down.
class EventTimeLeft : public Component {
 public:
  // Hides without a date, which goes by the same clock as `now`.
  void Init(const std::string& endDate, DateTime now, const std::string& colour, const std::string& header);

  static constexpr auto Fields() {
    using T = EventTimeLeft;
    return FieldTable(Field("background", &T::_background), Field("header", &T::_header), Field("time", &T::_time));
  }

 private:
  Ref<Image> _background;
  Ref<Text> _header, _time;
};

}  // namespace vexmo::shell
