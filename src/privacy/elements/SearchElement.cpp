#include "privacy/elements/SearchElement.h"

#include <unicode/uchar.h>

#include "engine/core/ProcessWide.h"
#include "privacy/helpcentre/HelpCenterSearchArticlesViewController.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/hub/ZephCenterSettings.h"

namespace vexmo::privacy {

namespace {

struct Searches {
  int count = 0;
};

// No emoji and no combining marks. What lies beyond 16 bits would be a pair of surrogates.
bool IsSearchable(const std::string&, char32_t character) {
  constexpr uint32_t refused = U_GC_MN_MASK | U_GC_CS_MASK | U_GC_SK_MASK | U_GC_SO_MASK;
  return character <= 0xFFFF && !(U_GET_GC_MASK(static_cast<UChar32>(character)) & refused);
}

}  // namespace

int& SearchElement::UsedSearchAttempts() { return ProcessWide<Searches>().count; }

bool SearchElement::HasEnoughSearchAttempts() {
  return UsedSearchAttempts() >= ZephCenterSettings::Instance().MinSearchAttemptsToShowFooter;
}

void SearchElement::OnStart() {
  InputField().ShowsTextAboveKeyboard = false;
  InputField().AcceptsCharacter = &IsSearchable;
  InputField().OnSubmit.Add({this, [this](const std::string&) { DoSearch(); }});
  _searchButton->OnClick.Add({this, &SearchElement::DoSearch});
}

void SearchElement::ApplyTheme() {
  WriteInput(Theme().TitleFont, {}, Theme().SearchInputForegroundColor);
  SetBackgroundColor(Theme().SearchBackgroundColor);
  Paint(_inputBackground, Theme().SearchInputBackgroundColor);
  Paint(_searchButtonIcon, Theme().SearchButtonForegroundColor);
  Paint(_searchButtonBackground, Theme().SearchButtonBackgroundColor);
}

void SearchElement::ResetInputField() {
  _previousSearchTerm.clear();
  SetText("");
  if (auto* placeholder = dynamic_cast<Text*>(InputField().Placeholder().Get()))
    placeholder->Content = Localisation::GetString("search_placeholder");
}

void SearchElement::DoSearch() {
  const std::string text = GetText();
  if (text.empty() || text == _previousSearchTerm) return;
  _previousSearchTerm = text;
  ++UsedSearchAttempts();

  const std::string title = Localisation::GetString("search_results_title");
  const auto id = static_cast<int32_t>(std::hash<std::string>()(title + text));
  auto& results = ZephCenter::HelpCenter().Navigation()->Push<HelpCenterSearchArticlesViewController>(
      std::make_shared<HelpCenterSearchResultViewModel>(text, id, title));
  results.OnWillHide.Remove({this, &SearchElement::ResetInputField});
  results.OnWillHide.Add({this, &SearchElement::ResetInputField});
  ZephCenter::TriggerEvent({text, ZephCenterEventType::Search});
}

const Register<SearchElement> registered;

}  // namespace vexmo::privacy
