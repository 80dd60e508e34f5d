#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {
class VXButton;
}

namespace vexmo::shell {

class DynamicScrollItem;

// What one card of a strip shows and does.
struct DynamicScrollContentItemData {
  std::string Name;  // of its kind
  Ref<DynamicScrollItem> Template;
  int Priority = 0;  // the highest comes first
  Action<> OnClick;
  ui::VXButton* Button = nullptr;  // its container's

  virtual ~DynamicScrollContentItemData() = default;
  virtual std::string Identifier() const = 0;  // by which it keeps its container
};

using CardList = std::vector<std::shared_ptr<DynamicScrollContentItemData>>;

// The view of a card. It is made once, and gets new data with every refresh.
class DynamicScrollItem : public Component {
 public:
  void Show(std::shared_ptr<DynamicScrollContentItemData> data) {
    _data = std::move(data);
    Init();
  }

 protected:
  virtual void Init() = 0;

  template <class T>
  const T& GetData() const {
    return dynamic_cast<const T&>(*_data);
  }

  std::shared_ptr<DynamicScrollContentItemData> _data;
};

// Makes the cards of one feature.
class DynamicScrollDataCreator : public Component {
 public:
  virtual CardList CreateData() = 0;
  virtual bool HasData() const { return true; }  // false as long as the server hasn't told it
};

}  // namespace vexmo::shell
