#include "social/editor/ThemeEditorScrollView.h"

#include "services/texts/Localisation.h"
#include "social/editor/EditorCells.h"
#include "social/editor/EditorChoice.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/themes/ThemableView.h"

namespace vexmo::social {

namespace {

struct ThemeRowCellData : ui::FixedCellData<350> {
  ThemeRowCellData(std::shared_ptr<const ThemeEditorViewModel> model, size_t first)
      : Model(std::move(model)), First(first) {}
  std::shared_ptr<const ThemeEditorViewModel> Model;
  size_t First;  // of its themes
};

class CellViewTheme : public EditorChoice {
 public:
  void Show(const ThemeEditorViewModel& model, size_t index) {
    const ThemeData& theme = *model.Themes[index];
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
    for (size_t index = _data->First; const auto& cell : _cells)
      if (index < themes.size())
        cell->Show(*_data->Model, index++);
      else
        cell->Object().SetActive(false);
  }
  void RefreshCellView() override { Init(); }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("cells", &CellViewThemeRow::_cells)); }

 private:
  std::vector<Ref<CellViewTheme>> _cells;
};

const RegisterComponent<CellViewTheme> cellViewTheme("CellViewTheme");
const RegisterComponent<CellViewThemeRow> cellViewThemeRow("CellViewThemeRow");
const RegisterComponent<ThemeEditorScrollView> themeEditorScrollView("ThemeEditorScrollView");

}  // namespace

void ThemeEditorScrollView::AddCells() {
  for (size_t first = 0; first < _model->Themes.size(); first += CellsPerRow) AddCell<ThemeRowCellData>(_model, first);
}

}  // namespace vexmo::social
