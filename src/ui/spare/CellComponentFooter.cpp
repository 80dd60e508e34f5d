/*
 * A list cell that paints its background in the colour its ComponentFooterCellData gives.
 */
#include "engine/canvas/Image.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::ui {

class CellComponentFooter : public CellView<ComponentFooterCellData> {
 public:
  void Init() override {
    // A cell without data keeps the colour it has.
    if (_data) _background->SetColour(_data->BackgroundColor);
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("background", &CellComponentFooter::_background));
  }

 private:
  Ref<Image> _background;
};

const Register<CellComponentFooter> registered;

}  // namespace vexmo::ui
