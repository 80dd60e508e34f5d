#pragma once

#include <typeindex>

#include "engine/canvas/ListView.h"
#include "ui/lists/CellData.h"

namespace vexmo::ui {

struct ICellViewWithData {
  virtual ~ICellViewWithData() = default;
  virtual void SetData(const std::shared_ptr<ICellData>& data) = 0;
  virtual const std::string& GetUniqueId() const = 0;
  virtual std::type_index DataType() const = 0;  // of the record that it is made for
};

// The component on the root of a row's view file. A row that scrolls out of sight is used again for another record, so
// Init sets everything that depends on the record, and ends what still runs for the last one.
template <class TData>
  requires std::is_base_of_v<BaseCellData, TData>
class CellView : public ListCell, public ICellViewWithData {
 public:
  void SetData(const std::shared_ptr<ICellData>& data) override {
    _data = std::dynamic_pointer_cast<TData>(data);
    Init();
  }
  const std::shared_ptr<TData>& GetData() const { return _data; }
  const std::string& GetUniqueId() const override { return CellIdentifier; }
  std::type_index DataType() const final { return typeid(TData); }

  virtual void Init() = 0;  // shows _data, none for a record of another kind

 protected:
  std::shared_ptr<TData> _data;
};

}  // namespace vexmo::ui
