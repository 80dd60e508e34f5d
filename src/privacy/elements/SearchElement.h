#pragma once

#include "privacy/elements/InputTextElement.h"

namespace vexmo::privacy {

// The field in which the help centre is searched.
class SearchElement : public InputTextElement {
 public:
  static int& UsedSearchAttempts();  // since the game started
  static bool HasEnoughSearchAttempts();

  void DoSearch();  // not for the text whose results show
  void ResetInputField();

  void OnStart() override;
  void OnEnable() override { ResetInputField(); }
  void ApplyTheme() override;

  static constexpr auto Fields() {
    using S = SearchElement;
    return ExtendFields<InputTextElement>(Optional("inputBackground", &S::_inputBackground),
                                          Field("searchButton", &S::_searchButton),
                                          Optional("searchButtonBackground", &S::_searchButtonBackground),
                                          Optional("searchButtonIcon", &S::_searchButtonIcon));
  }

 private:
  Ref<Image> _inputBackground;
  Ref<Button> _searchButton;
  Ref<Image> _searchButtonBackground;
  Ref<Image> _searchButtonIcon;
  std::string _previousSearchTerm;
};

}  // namespace vexmo::privacy
