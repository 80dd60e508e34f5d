#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::services {

// Shows a term on the text of its object, in whatever language the player chooses.
//   "Text": {"size": 40}, "LocalisedText": {"term": "GENERAL_OK"}
class LocalisedText : public Component {
 public:
  const std::string& Term() const { return _term; }
  void SetTerm(std::string term);

  void OnEnable() override;

  static constexpr auto Fields() { return FieldTable(Field("term", &LocalisedText::_term)); }

 private:
  void Show();

  std::string _term;
};

}  // namespace vexmo::services
