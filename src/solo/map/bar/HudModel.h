#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Event.h"

namespace vexmo::solo {

enum class PlayButtonState { Free, Paying };

// What the bar below a map shows.
struct HudModel {
  template <class T>
  class Property {
   public:
    const T& Get() const { return _value; }
    void Set(T value) { _changed(_value = value); }
    // The listener hears the present value at once.
    void Watch(Action<T> listener) {
      listener(_value);
      _changed.Add(std::move(listener));
    }

   private:
    T _value{};
    Event<T> _changed;
  };

  Property<PlayButtonState> CurrentPlayButtonState;
  Property<int> FreeTries;
  Property<int> CurrentLevel;  // the completed nodes of the chapter
  Property<int> RetryCost;
  Property<DateTime> TimeUntilNextFreeTry;  // when it is due
  Property<bool> MusicOff;
  Event<> EnteredLevel;
};

}  // namespace vexmo::solo
