#pragma once

#include "shell/carousel/strip/DynamicScrollItemContainer.h"

namespace vexmo::shell {

struct DynamicScrollContentData {
  int ItemWidth = 0;
  int Spacing = 0;

  static constexpr auto Fields() {
    using D = DynamicScrollContentData;
    return FieldTable(Field("itemWidth", &D::ItemWidth), Field("spacing", &D::Spacing));
  }
};

// A strip of cards, sorted by priority. A card keeps its container from one refresh to the next; new ones rise into
// their place one at a time.
class DynamicScrollContent : public Component {
 public:
  void Init(const DynamicScrollContentData& layout, const CardList& cards);

  void Update() override;

  static constexpr auto Fields() {
    using C = DynamicScrollContent;
    return FieldTable(Field("itemTemplate", &C::_itemTemplate), Field("container", &C::_container));
  }

 private:
  using Slot = DynamicScrollItemContainer;
  using Slots = std::vector<Slot*>;

  Slot& CreateAndAddItem(const std::shared_ptr<DynamicScrollContentItemData>& card, Slot* slot);
  void AddNextItem();
  void OnEntered();
  void UpdateContent();
  void RemoveItem(Slot& slot);

  Ref<Slot> _itemTemplate;
  Ref<GameObject> _container;  // its parent is the viewport
  DynamicScrollContentData _contentData;
  Slots _addedItems;  // shown, entering or leaving
  Slots _itemsToAdd;
  Slot* _currentItemBeingAdded = nullptr;
  bool _hasPriorityChanged = false;
};

}  // namespace vexmo::shell
