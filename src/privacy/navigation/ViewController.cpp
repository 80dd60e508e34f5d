/*
 * Carries out a screen's life: Awake lays out its column, Show and Hide raise events and switch
 * the object on or off, and OnDestroy empties the collection.
 */
#include "privacy/navigation/ViewController.h"

#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/LineLayoutGroup.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/navigation/NavigationController.h"

namespace vexmo::privacy {

NavigationController& ViewController::Navigation() { return *ZephCenter::HelpCenter().Navigation(); }

const ElementFactory& ViewController::Factory() {
  // Built on first use, so the help centre's element source isn't needed until a screen adds
  // something.
  if (!_factory) _factory.emplace(&ZephCenter::HelpCenter().ElementSource());
  return *_factory;
}

void ViewController::Awake() {
  OnAwake();
  RectTransform& rect = Transform();
  // Both anchors lie on the parent's top edge, from x 0 to 1, so with a zero SizeDelta the column
  // is as wide as its parent and hangs from the top.
  rect.AnchorMin = rect.Pivot = {0, 1};
  rect.AnchorMax = {1, 1};
  rect.AnchoredPosition = rect.SizeDelta = {};
  if (auto* column = GetComponent<VerticalLayoutGroup>()) {
    column->ExpandsWidth = true;
    column->ExpandsHeight = false;
    column->Alignment = Place::TopLeft;
  }
}

void ViewController::Show() {
  ZephCenter::TriggerEvent({"View_" + (Model ? Model->Name : ""), ZephCenterEventType::Interaction});
  TriggerOnWillShow();
  Object().SetActive(true);
}

void ViewController::Hide() {
  Navigation().HidePreloader();
  TriggerOnWillHide();
  Object().SetActive(false);
}

void ViewController::OnDestroy() {
  // The optional stays filled, so a late Factory() call doesn't build a working factory again.
  _factory.emplace();  // one that makes nothing
  _collection.Clear();
}

}  // namespace vexmo::privacy
