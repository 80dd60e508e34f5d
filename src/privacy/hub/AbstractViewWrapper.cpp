/*
 * Opens and closes a screen and announces it to the whole process. Both static events live in one
 * shared Events object, so a listener such as ZephCenter hears of every wrapper through one
 * subscription.
 */
#include "privacy/hub/AbstractViewWrapper.h"

#include "engine/core/ProcessWide.h"
#include "privacy/hub/ZephCenter.h"

namespace vexmo::privacy {

namespace {
struct Events {
  Event<AbstractViewWrapper&, const AbstractViewWrapper::Player&, Language> opened;
  Event<AbstractViewWrapper&> closed;
};
}  // namespace

Event<AbstractViewWrapper&, const AbstractViewWrapper::Player&, Language>& AbstractViewWrapper::OnWrapperOpened() {
  return ProcessWide<Events>().opened;
}
Event<AbstractViewWrapper&>& AbstractViewWrapper::OnWrapperClosed() { return ProcessWide<Events>().closed; }

void AbstractViewWrapper::Open(privacy::Language language) {
  Language = language;
  Object().SetActive(true);
  Object().MoveToFront();
  // Stands in when there is no centre, with user id 0 and empty names.
  static const Player nobody;
  const ZephCenter* centre = ZephCenter::Instance();
  OnWrapperOpened()(*this, centre ? centre->Player() : nobody, language);
  OnOpened();
}

void AbstractViewWrapper::Close() {
  // OnClosed runs before the object is deactivated, OnWrapperClosed after it.
  OnClosed();
  Object().SetActive(false);
  OnWrapperClosed()(*this);
}

}  // namespace vexmo::privacy
