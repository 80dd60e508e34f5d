/*
 * Shows a row of themes, each cell dressed in the theme that it offers. The rows share one model
 * and differ only in the place where they start. Which theme is marked is read from the card
 * whenever a cell is filled.
 */
#include "social/editor/CellViewThemeRow.h"

#include "services/texts/Localisation.h"
#include "social/editor/EditorChoice.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::social {

namespace {

class CellViewTheme : public EditorChoice {
 public:
  void Show(const ThemeEditorViewModel& model, size_t index) {
    const ThemeData& theme = *model.Themes[index];
    // The action holds the theme by reference, so the ThemeData has to outlive the button's use of
    // it.
    Offer(theme, theme.Name(), model.Card->GetCurrentTheme() == &theme,
          [&theme, selected = model.OnThemeSelected] { selected(theme); });
    Describe(services::Localisation::Text("avatar_theme"), index);
    for (auto* part : Object().GetComponentsInChildren<ui::ThemableComponent>(true)) part->ApplyTheme(theme);
  }
};

class CellViewThemeRow : public ui::CellView<ThemeRowCellData> {
 public:
  void Init() override {
    const auto& themes = _data->Model->Themes;
    // The place moves on only when a theme is shown: with First 6 and 8 themes, cells show 6 and
    // 7, and a third is hidden.
    for (size_t index = _data->First; const auto& cell : _cells)
      if (index < themes.size())
        cell->Show(*_data->Model, index++);
      else
        cell->Object().SetActive(false);
  }
  // Filling the cells again moves the mark to the card's present theme.
  void RefreshCellView() override { Init(); }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("cells", &CellViewThemeRow::_cells)); }

 private:
  std::vector<Ref<CellViewTheme>> _cells;
};

}  // namespace

const Register<CellViewTheme, CellViewThemeRow> registered;

}  // namespace vexmo::social
