#pragma once

#include "engine/core/Event.h"
#include "engine/objects/ComponentClass.h"
#include "privacy/hub/PlayerDataAdapters.h"
#include "privacy/texts/CultureName.h"

namespace vexmo::privacy {

// A screen of the help and privacy centre, which shows as long as one of them is open.
class AbstractViewWrapper : public Component {
 public:
  Event<> OnOpened, OnClosed;

  using Player = ICorePlayerPersistedDataAdapter;
  static Event<AbstractViewWrapper&, const Player&, privacy::Language>& OnWrapperOpened();
  static Event<AbstractViewWrapper&>& OnWrapperClosed();

  virtual void Open(privacy::Language language);
  virtual void Close();
  virtual GameObject& Page() { return Object(); }  // what can be used of it

 protected:
  privacy::Language Language = privacy::Language::EN_US;  // it was last opened in
};

}  // namespace vexmo::privacy
