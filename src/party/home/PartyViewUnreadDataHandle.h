#pragma once

#include "ui/views/IUnreadDataHandle.h"

namespace vexmo::party {

// The number on the party's tab: the rewards that wait there, or 1 until the player has been welcomed.
class PartyViewUnreadDataHandle : public ui::IUnreadDataHandle {
 public:
  std::string GetUnread() const override;
};

}  // namespace vexmo::party
