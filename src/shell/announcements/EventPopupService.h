#pragma once

#include "engine/core/DateTime.h"
#include "services/container/AbstractService.h"
#include "shell/announcements/EventPopupConfig.h"

namespace vexmo::account {
class VexmoPersistedUserState;
}

namespace vexmo::shell {

// Decides when an announcement of the server's is due, and remembers what the player has seen and played.
class EventPopupService : public services::AbstractService {
 public:
  static EventPopupService& Instance();
  static DateTime Now(bool useLocalTime);  // by which an announcement's dates go

  bool ValidEventPopup(const EventPopupData& popup) const;
  bool ValidStartupEventPopup(const EventPopupData& popup) const {
    return !popup.PopupTriggerInfo && ValidEventPopup(popup);
  }
  bool ValidTriggerEventPopup(const EventPopupData& popup, const std::string& tag) const;

  // The first one that is due; true when there is one.
  bool TryShowStartupEventPopup() const;
  bool TryShowEventPopup(const std::string& tag) const;

  void RegisterTagAsSeen(const std::string& tag);  // the player does what this tag names
  void RegisterEventAsCompleted(const std::string& eventId);
  void RegisterPopupAsSeen(const std::string& id, bool useLocalTime);

  static constexpr auto Fields() { return FieldTable(Field("userState", &EventPopupService::_userState)); }

 protected:
  Routine Initialize() override;
  void Dispose() override {}

 private:
  bool CheckPopupOnceInfo(const std::string& id, const PopupOnceInfo& rule, DateTime now) const;
  bool CheckPopupRepeatInfo(const std::string& id, const PopupRepeatInfo& rule, DateTime now) const;

  Ref<account::VexmoPersistedUserState> _userState;
};

}  // namespace vexmo::shell
