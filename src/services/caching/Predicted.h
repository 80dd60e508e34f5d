#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Guarded.h"
#include "services/caching/StateVersion.h"

namespace vexmo::services {

// Shows what the player has done before the server answers: the state as the server last told it, with the unanswered
// changes done on top, the oldest first. So no answer takes back a change that was made after its request.
//   const auto sent = _chat.Begin([=](Messages& messages) { messages.push_back(message); });
// Once the answer is there, one of the two:
//   _chat.Accept(sent);
//   _chat.Refuse(sent);
template <class State>
class Predicted {
 public:
  using Change = std::function<void(State&)>;  // done anew after each answer; one that throws is left out
  using Operation = std::shared_ptr<const Change>;

  explicit Predicted(State told = {}) : _told(std::make_shared<const State>(std::move(told))), _current(_told) {}

  std::shared_ptr<const State> Current() const { return _current; }  // replaced, never changed in place

  [[nodiscard]] Operation Begin(Change change) {
    _unanswered.push_back(std::make_shared<const Change>(std::move(change)));
    Show(With(*_unanswered.back(), _current));
    return _unanswered.back();
  }

  // The change has happened; `answer` adds what else the server tells. One from before a `Reset` is none any more.
  void Accept(const Operation& operation, const Change& answer = {}) {
    if (std::erase(_unanswered, operation) == 0) return;
    _told = With(answer, With(*operation, _told));
    Redo();
  }

  void Refuse(const Operation& operation) {
    if (std::erase(_unanswered, operation) > 0) Redo();
  }

  // The server's whole state, as it was before the changes that it hasn't answered.
  void Tell(State told) {
    _told = std::make_shared<const State>(std::move(told));
    Redo();
  }

  void Reset(State told = {}) {
    _unanswered.clear();
    Tell(std::move(told));
  }

 private:
  using StatePtr = std::shared_ptr<const State>;

  static StatePtr With(const Change& change, const StatePtr& state) {
    StatePtr result = state;
    if (!change) return result;
    Guarded("could not do prediction, error", [&] {
      const auto changed = std::make_shared<State>(*state);
      change(*changed);
      result = changed;
    });
    return result;
  }

  void Redo() {
    StatePtr state = _told;
    for (const Operation& operation : _unanswered) state = With(*operation, state);
    Show(state);
  }

  void Show(const StatePtr& state) {
    if (std::exchange(_current, state) != state) StateVersion::Raise();
  }

  StatePtr _told, _current;
  std::vector<Operation> _unanswered;
};

}  // namespace vexmo::services
