/*
 * Fills a section's title row and its button from the row's data.
 */
#include "questions/cells/CellInteractableSubHeader.h"

namespace vexmo::questions {

void CellInteractableSubHeader::Init() {
  if (!_data) return;
  _text->Content = _data->HeaderText;
  _image->SetColour(_data->Color);
  _buttonIcon->SetActive(_data->ShowIcon);
  if (!_data->ButtonText.empty()) _buttonText->Content = _data->ButtonText;
  if (!_data->OnButtonClick) return;
  // Init can run again with other data; without this a press would run the earlier action too.
  _button->OnClick.Clear();
  _button->OnClick.Add(_data->OnButtonClick);
}

const Register<CellInteractableSubHeader> registered;

}  // namespace vexmo::questions
