#pragma once

#include "engine/core/Event.h"
#include "ui/views/IViewModel.h"

namespace vexmo::events {

// The view model of a meta whose screen goes through states.
template <class TState>
class MetaStates : public ui::IViewModel {
 public:
  Event<TState> OnStateChanged;  // also when the state is set to what it was

  TState State() const { return _state; }
  TState PreviousState() const { return _previousState; }
  void SetState(TState state) {
    _previousState = std::exchange(_state, state);
    OnStateChanged(state);
  }

 private:
  TState _state{}, _previousState{};
};

}  // namespace vexmo::events
