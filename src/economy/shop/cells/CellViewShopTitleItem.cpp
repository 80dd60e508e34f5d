/*
 * Shows a heading between the shop's cells. Its data holds a localisation key, not the text, so
 * Init looks the words up anew each time it runs.
 */
#include "economy/shop/cells/ShopCellData.h"
#include "engine/canvas/Text.h"
#include "services/texts/Localisation.h"
#include "ui/lists/CellView.h"

namespace vexmo::economy {

namespace {

class CellViewShopTitleItem : public ui::CellView<ShopTitleItemCellData> {
 public:
  void Init() override { _header->Content = services::Localisation::Text(_data->HeaderLocaKey); }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("header", &CellViewShopTitleItem::_header)); }

 private:
  Ref<Text> _header;
};

}  // namespace

const Register<CellViewShopTitleItem> registered;

}  // namespace vexmo::economy
