#include "questions/cells/CellViewClassicSubHeader.h"

#include "services/texts/Localisation.h"

namespace vexmo::questions {

const RegisterComponent<CellViewClassicSubHeader> subHeader("CellViewClassicSubHeader");

void CellViewClassicSubHeader::Init() {
  if (!_data) return;
  if (!_ownTextColour) _ownTextColour = _text->Colour();
  _text->Content = _data->HeaderText;
  _text->SetColour(_data->HeaderColor.value_or(*_ownTextColour));
  _image->SetColour(_data->Color);
  _timeLeftHeader->SetActive(_data->TimeLeftHeaderVisible);
  if (!_data->TimeLeftHeaderVisible) return;
  _timeLeftText->Content = services::Localisation::Text("turn_expires_in");
  _timeLeftText->SetColour(_text->Colour());
}

}  // namespace vexmo::questions
