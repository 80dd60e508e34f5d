/*
 * Keeps a strip of card containers in step with the card list given to Init. Known cards keep
 * their container, new ones wait in _itemsToAdd, and vanished ones are animated out. AddNextItem
 * lets one waiting card enter at a time; the end of its fade calls OnEntered, which fetches the
 * next. UpdateContent sorts the shown cards and sends each to its place, and Update puts those far
 * from view to sleep.
 */
#include "shell/carousel/strip/DynamicScrollContent.h"

#include "engine/objects/Template.h"

namespace vexmo::shell {
namespace {

constexpr float EntryDepth = 160;
constexpr double MoveSeconds = 0.4, FadeDelay = 0.132;

void SortByPriority(std::vector<DynamicScrollItemContainer*>& slots) {
  std::stable_sort(slots.begin(), slots.end(),
                   [](const auto* a, const auto* b) { return a->Data().Priority > b->Data().Priority; });
}

}  // namespace

void DynamicScrollContent::Init(const DynamicScrollContentData& layout, const CardList& cards) {
  _contentData = layout;
  std::map<std::string, Slot*> known;  // an identifier can be costly to make
  // Containers on their way out are passed over, so a card that returns meanwhile gets a new one.
  for (const Slots* slots : {&_addedItems, &_itemsToAdd})
    for (Slot* each : *slots)
      if (!each->IsLeaving()) known[each->Data().Identifier()] = each;
  Slots fresh;
  for (const auto& card : cards) {
    // For a new identifier this is null, and CreateAndAddItem makes a container. Storing the
    // result lets a second card with the same identifier land in the same one.
    Slot*& slot = known[card->Identifier()];
    slot = fresh.emplace_back(&CreateAndAddItem(card, slot));
  }

  const auto hasVanished = [&](Slot* slot) { return std::find(fresh.begin(), fresh.end(), slot) == fresh.end(); };
  for (Slot* slot : _addedItems)
    if (hasVanished(slot) && !slot->IsLeaving()) RemoveItem(*slot);
  // Waiting containers were never shown, so they go without an animation.
  for (Slot* slot : _itemsToAdd)
    if (hasVanished(slot)) slot->Object().Destroy();
  std::erase_if(_itemsToAdd, hasVanished);
  AddNextItem();
}

DynamicScrollItemContainer& DynamicScrollContent::CreateAndAddItem(
    const std::shared_ptr<DynamicScrollContentItemData>& card, Slot* slot) {
  if (slot) {
    // Compared before Init replaces the old data below.
    _hasPriorityChanged |= slot->Data().Priority != card->Priority;
  } else {
    slot = _itemsToAdd.emplace_back(&Instantiate(*_itemTemplate, _container));
    slot->SetAlpha(0);
  }
  slot->Transform().SetWidth(float(_contentData.ItemWidth));
  slot->Init(card);
  return *slot;
}

void DynamicScrollContent::AddNextItem() {
  // OnEntered or RemoveItem calls again when the present entry is over.
  if (_currentItemBeingAdded) return;
  if (!_itemsToAdd.empty()) {
    SortByPriority(_itemsToAdd);
    _currentItemBeingAdded = _addedItems.emplace_back(_itemsToAdd.front());
    _itemsToAdd.erase(_itemsToAdd.begin());
    UpdateContent();
  } else if (std::exchange(_hasPriorityChanged, false)) {
    UpdateContent();
  }
}

void DynamicScrollContent::OnEntered() {
  _currentItemBeingAdded = nullptr;
  AddNextItem();
}

void DynamicScrollContent::UpdateContent() {
  const auto pitch = float(_contentData.ItemWidth + _contentData.Spacing);
  // Three cards of 300 with a spacing of 20 make 3 * 320 - 20 = 940, at 0, 320 and 640.
  _container->Transform.SetWidth(float(_addedItems.size()) * pitch - float(_contentData.Spacing));
  SortByPriority(_addedItems);
  float x = 0;
  for (Slot* slot : _addedItems) {
    if (slot == _currentItemBeingAdded && !slot->IsLeaving()) {
      slot->Transform().AnchoredPosition = {x, -EntryDepth};
      // Delay and fade together last as long as the move, 0.132 + 0.268 = 0.4 seconds.
      slot->FadeIn(MoveSeconds - FadeDelay, FadeDelay, {this, &DynamicScrollContent::OnEntered});
    }
    slot->Move({x, 0}, MoveSeconds);
    x += pitch;
  }
}

void DynamicScrollContent::RemoveItem(Slot& slot) {
  // The container stays in _addedItems, and so keeps its place, until the animation ends; then the
  // others close the gap.
  slot.AnimateHideContainer({this, [this, &slot] {
                               std::erase(_addedItems, &slot);
                               slot.Object().Destroy();
                               // Hiding stops the fade that would have led to OnEntered, so the
                               // queue has to be moved on from here.
                               const bool wasEntering = &slot == _currentItemBeingAdded;
                               if (wasEntering) _currentItemBeingAdded = nullptr;
                               UpdateContent();
                               if (wasEntering) AddNextItem();
                             }});
}

// Cards far outside the viewport sleep.
void DynamicScrollContent::Update() {
  const auto width = float(_contentData.ItemWidth);
  const float viewWidth = _container->Transform.ParentRect().width;
  for (Slot* slot : _addedItems) {
    const float centre = _container->Transform.AnchoredPosition.x + slot->Transform().AnchoredPosition.x + width / 2;
    // With cards of 300 in a view of 1000, those with a centre from -300 to 1300 stay awake.
    const bool isNear = centre >= -width && centre <= viewWidth + width;
    if (slot->Object().IsActive() != isNear) slot->Object().SetActive(isNear);
  }
}

const Register<DynamicScrollContent> registered;

}  // namespace vexmo::shell
