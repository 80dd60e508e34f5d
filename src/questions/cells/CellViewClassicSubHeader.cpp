/*
 * Fills a section title from its cell data, with a time-left label that takes the title's colour.
 */
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "services/texts/Localisation.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::questions {

// The title of a section of a list.
class CellViewClassicSubHeader : public ui::CellView<ui::SubHeaderCellData> {
 public:
  void Init() override {
    if (!_data) return;
    // Read before the first SetColour below, which would overwrite it. Later data without a
    // HeaderColor then gets this colour back, not the one of the data before.
    if (!_ownTextColour) _ownTextColour = _text->Colour();
    _text->Content = _data->HeaderText;
    _text->SetColour(_data->HeaderColor.value_or(*_ownTextColour));
    _image->SetColour(_data->Color);
    _timeLeftHeader->SetActive(_data->TimeLeftHeaderVisible);
    if (!_data->TimeLeftHeaderVisible) return;
    _timeLeftText->Content = services::Localisation::Text("turn_expires_in");
    // Must come after the title's colour is set, so that the label follows it.
    _timeLeftText->SetColour(_text->Colour());
  }

  static constexpr auto Fields() {
    using C = CellViewClassicSubHeader;
    return ExtendFields<ListCell>(Field("text", &C::_text), Field("background", &C::_image),
                                  Field("timeLeft", &C::_timeLeftHeader), Field("timeLeftText", &C::_timeLeftText));
  }

 private:
  Ref<Text> _text;
  Ref<Image> _image;
  Ref<GameObject> _timeLeftHeader;
  Ref<Text> _timeLeftText;

  std::optional<Colour> _ownTextColour;
};

const Register<CellViewClassicSubHeader> registered;

}  // namespace vexmo::questions
