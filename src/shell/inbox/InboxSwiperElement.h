#pragma once

#include "engine/canvas/Text.h"
#include "platform/ScreenReaderElement.h"
#include "shell/inbox/InboxConfig.h"

namespace vexmo::shell {

// The card of one message.
class InboxSwiperElement : public Component {
 public:
  // `select` comes when the screen reader reaches the card.
  void SetMessageData(const InboxMessageData& message, Action<> select);

  static constexpr auto Fields() {
    using E = InboxSwiperElement;
    return FieldTable(Field("title", &E::_title), Field("body", &E::_body), Field("day", &E::_day),
                      Field("month", &E::_month), Field("background", &E::_background),
                      Optional("spoken", &E::_spoken));
  }

 private:
  void SetDate(std::optional<DateTime> date);

  Ref<Text> _title, _body, _day, _month;
  Ref<GameObject> _background;
  Ref<platform::ScreenReaderElement> _spoken;
};

}  // namespace vexmo::shell
