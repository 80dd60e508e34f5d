/*
 * Draws the heading above a group of parties, copying text and colour from the record that the
 * list's AddElements filled in; it keeps no state of its own.
 */
#include "party/home/cells/PartyEventCellData.h"
#include "ui/lists/CellView.h"

namespace vexmo::party {

namespace {

class ArenaSubHeader : public ui::CellView<ArenaSubHeaderCellData> {
 public:
  void Init() override {
    _text->Content = _data->HeaderText;
    _image->SetColour(_data->Color);
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("text", &ArenaSubHeader::_text), Field("image", &ArenaSubHeader::_image));
  }

 private:
  Ref<Text> _text;
  Ref<Image> _image;
};

}  // namespace

const Register<ArenaSubHeader> registered;

}  // namespace vexmo::party
