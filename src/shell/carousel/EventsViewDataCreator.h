#pragma once

#include "shell/carousel/strip/DynamicScrollItem.h"

namespace vexmo::events {
class EventData;
}

namespace vexmo::shell {

enum class EventViewEventType { Arena, SoloMode, SpecialQuiz, VXEvent, DailyQuiz, BlasterMode, DailyQuestion };
enum class EventViewEventState { Upcoming, Active, Claim, Finished };

struct EventsViewScrollItemData : DynamicScrollContentItemData {
  EventViewEventState State = EventViewEventState::Active;

  std::string Identifier() const override { return Name; }  // of the kinds with a single card
};

// Makes the home page's cards of one kind, with the priority that the server gives them.
class EventsViewDataCreator : public DynamicScrollDataCreator {
 public:
  static constexpr auto Fields() { return FieldTable(Field("template", &EventsViewDataCreator::_template)); }

 protected:
  // An entry under `ownKey` wins over the kind's, where it is at least 1.
  template <class T>
  std::shared_ptr<T> CreateInstance(EventViewEventType kind, EventViewEventState state,
                                    std::string_view ownKey = {}) const {
    const auto card = std::make_shared<T>();
    Fill(*card, kind, state, ownKey);
    return card;
  }

  static EventViewEventState StateOf(const events::EventData& event);
  static bool IsRunningOrUnclaimed(const events::EventData& event);

 private:
  void Fill(EventsViewScrollItemData& card, EventViewEventType kind, EventViewEventState state,
            std::string_view ownKey) const;

  Ref<DynamicScrollItem> _template;
};

}  // namespace vexmo::shell
