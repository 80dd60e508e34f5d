#pragma once

#include <memory>

#include "backend/IUserMethods.h"
#include "engine/data/Json.h"
#include "privacy/hub/PlayerDataAdapters.h"
#include "privacy/texts/CultureName.h"

namespace vexmo::privacy {

// Answers to frequent questions, and a talk with the support.
class ISupportChatApi {
 public:
  using IssueFields = Json;  // by name; null for none

  virtual ~ISupportChatApi() = default;

  virtual void Init(std::shared_ptr<ISegmentationPersistedDataAdapter> segmentation,
                    std::shared_ptr<ICorePlayerPersistedDataAdapter> player, backend::IUserMethods* userMethods) = 0;
  virtual void LoginSupportChat() = 0;
  virtual void Logout() = 0;
  virtual void ShowFAQs(const IssueFields& fields) = 0;
  virtual void ContactSupport(const IssueFields& fields) = 0;
  virtual void SetLanguage(Language language) = 0;
};

}  // namespace vexmo::privacy
