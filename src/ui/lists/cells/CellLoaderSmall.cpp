/*
 * Fills the loading row from its record: the layout flag is touched only if the record sets one,
 * and an empty text gives way to a general loading text.
 */
#include "ui/lists/cells/CellLoaderSmall.h"

#include "services/texts/ScriptLocalization.h"

namespace vexmo::ui {

void CellLoaderSmall::Init() {
  if (!_data) return;
  if (auto* element = GetComponent<LayoutElement>(); element && _data->IgnoreLayout)
    element->IgnoresLayout = *_data->IgnoreLayout;
  const std::string& text = _data->LoaderText;
  _loader->SetActiveWithText(true, text.empty() ? Terms::GENERAL_LOADING_NO_FULL_STOPS() : text, true);
}

const Register<CellLoaderSmall> registered;

}  // namespace vexmo::ui
