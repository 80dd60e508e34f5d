#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::privacy {

// Shows a text of the help and privacy centre in whatever language that has.
class LocalisedString : public Component {
 public:
  std::string Key;

  void UpdateText();
  void SetText(const std::string& text);
  std::string GetText() const;

  void Start() override;
  void OnEnable() override { UpdateText(); }

  static constexpr auto Fields() {
    using L = LocalisedString;
    return FieldTable(Field("key", &L::Key), Field("caps", &L::_caps), Optional("text", &L::_text));
  }

 private:
  Text* Shown() const { return _text ? _text.Get() : GetComponent<Text>(); }

  bool _caps = true;
  Ref<Text> _text;  // none for the one beside it
};

}  // namespace vexmo::privacy
