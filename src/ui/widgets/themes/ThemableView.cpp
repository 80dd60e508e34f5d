/*
 * Hands a player's theme to the parts below a view: CompleteTemplate collects them, SetThemeWithId
 * fetches the data, TryUpdateTheme applies it. Until a first theme is set _data is empty and
 * nothing is painted.
 */
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::ui {

void ReadJson(const Json& json, ColourPair& colours) {
  if (!json.is_array() || json.size() != 2) fields::Refuse(json, "two colours");
  FromJson(json[0], colours.first);
  FromJson(json[1], colours.second);
}

void ThemableView::CompleteTemplate() {
  // What was found replaces the old list, so a second run doesn't double the parts.
  _components.clear();
  for (ThemableComponent* part : Object().GetComponentsInChildren<ThemableComponent>(true)) _components.push_back(part);
}

void ThemableView::SetThemeForUser(const services::CosmeticsPublicData* cosmetics, bool isLocalUser) {
  SetThemeWithId(cosmetics && cosmetics->ThemeData ? cosmetics->ThemeData->ThemeId : std::nullopt, isLocalUser);
}

void ThemableView::SetThemeWithId(const std::optional<std::string>& themeId, bool isLocalPlayer) {
  // No id never equals a theme's id, so the default is fetched and applied again on each such
  // call.
  if (_data && _data->IsTheme(themeId)) return;
  _data = _themeSource->GetThemeWithId(themeId, isLocalPlayer);
  TryUpdateTheme();
}

void ThemableView::TryUpdateTheme() {
  if (!_data) return;
  for (const auto& part : _components)
    if (part) part->ApplyTheme(*_data);
}

void ThemableView::AddRuntimeComponents(const std::vector<ThemableComponent*>& components) {
  for (ThemableComponent* part : components) {
    // Kept in the list too, so that later themes reach it.
    _components.push_back(part);
    if (_data && part) part->ApplyTheme(*_data);
  }
}

const Register<ThemableView> registered;

}  // namespace vexmo::ui
