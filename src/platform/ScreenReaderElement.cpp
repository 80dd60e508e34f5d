/*
 * Builds the sentence that the reader says for one element, from its text, states and label, and
 * registers the component.
 */
#include "platform/ScreenReaderElement.h"

#include "engine/canvas/InputField.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::platform {

std::string ScreenReaderElement::Words() const {
  const Text* text = Object().GetComponentInChildren<Text>();
  // An input field without content is read by its placeholder.
  if (const auto* field = Object().GetComponent<InputField>(); field && text->Content.empty())
    text = dynamic_cast<const Text*>(field->Placeholder().Get());
  // The label "Coins", the text "12" and the state "new" give "Coins: 12, new".
  std::string words = !SpokenText.empty() ? SpokenText : text ? text->PlainContent() : "";
  for (const SpokenState* part : Object().GetComponentsInChildren<SpokenState>())
    if (const std::string state = part->State(); !state.empty()) words += (words.empty() ? "" : ", ") + state;
  const std::string label = _label ? _label->PlainContent() : "";
  return label.empty() || words.empty() ? label + words : label + ": " + words;
}

const Register<ScreenReaderElement> registered;

}  // namespace vexmo::platform
