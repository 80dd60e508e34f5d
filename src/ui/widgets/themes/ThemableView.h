#pragma once

#include "services/bus/CosmeticsPublicData.h"
#include "ui/widgets/themes/ThemeData.h"

namespace vexmo::ui {

// A part of a view that takes on the theme.
class ThemableComponent : public Component {
 public:
  virtual void ApplyTheme(const ThemeData& theme) = 0;
};

// Shows a player's theme on all parts below it. Whoever shows the view sets it.
class ThemableView : public Component {
 public:
  void SetThemeWithId(const std::optional<std::string>& themeId, bool isLocalPlayer);
  // By the player's public cosmetics; none for one without.
  void SetThemeForUser(const services::CosmeticsPublicData* cosmetics, bool isLocalUser);

  void AddRuntimeComponents(const std::vector<ThemableComponent*>& components);
  void TryUpdateTheme();
  const ThemeData* Data() const { return _data; }

  void CompleteTemplate() override;

  static constexpr auto Fields() {
    return FieldTable(Field("themes", &ThemableView::_themeSource), Field("parts", &ThemableView::_components));
  }

 private:
  Ref<ThemeSource> _themeSource;
  std::vector<Ref<ThemableComponent>> _components;
  Ref<ThemeData> _data;
};

}  // namespace vexmo::ui
