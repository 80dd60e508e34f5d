#pragma once

#include "services/texts/Localisation.h"

namespace vexmo::services {

// A text in the player's language, read each time it is asked for.
class Term {
 public:
  explicit constexpr Term(std::string_view key) : _key(key) {}

  std::string operator()() const { return Localisation::Text(_key); }
  constexpr std::string_view Key() const { return _key; }

 private:
  std::string_view _key;
};

// The texts that code puts on the screen: Terms::GENERAL_OK(). Those with placeholders are filled in by
// whoever shows them.
struct ScriptLocalization {
#define KEYED_TERM(name, key) static constexpr Term name{key};
#define TERM(name) KEYED_TERM(name, #name)
#include "services/texts/Terms.inc"
#undef TERM
#undef KEYED_TERM
};

}  // namespace vexmo::services

namespace vexmo {
using Terms = services::ScriptLocalization;
}
