#pragma once

#include <memory>
#include <string>
#include <typeinfo>

namespace vexmo::ui {

struct ICellData {
  virtual ~ICellData() = default;
  virtual float GetHeight(bool recalculate) = 0;
  virtual void SetHeight() = 0;
  virtual const std::string& GetUniqueId() const = 0;
};

// What one row of a list shows. Each kind of row has a record of its own that derives from this and knows how high it
// is; the list asks often, so it must not take long.
class BaseCellData : public ICellData {
 public:
  std::string UniqueId;  // picks one of several cells made for this record, by its identifier

  float GetHeight(bool recalculate) final {
    if (recalculate) SetHeight();
    return _height;
  }
  void SetHeight() override { _height = CalculateHeight(); }
  const std::string& GetUniqueId() const override { return UniqueId; }
  // The n-th row with this key stays where it is in sight when a rebuild brings others above it.
  virtual std::string Key() const { return typeid(*this).name(); }

 protected:
  virtual float CalculateHeight() const = 0;

 private:
  float _height = 0;
};
using CellDataRef = std::shared_ptr<BaseCellData>;

}  // namespace vexmo::ui
