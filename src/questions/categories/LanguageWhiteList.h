#pragma once

#include "engine/objects/DataAsset.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::questions {

// The languages in which a category is offered.
class LanguageWhiteList : public DataAsset {
 public:
  std::optional<std::vector<services::VXLanguageHelper::VXLanguage>> supportedLanguages;  // none for all

  static constexpr auto Fields() {
    return FieldTable(Field("supportedLanguages", &LanguageWhiteList::supportedLanguages));
  }
};

}  // namespace vexmo::questions
