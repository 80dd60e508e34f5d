#pragma once

#include "privacy/support/ISupportChatApi.h"
#include "privacy/support/SupportChatConfig.h"

namespace vexmo::privacy {

// What the support's service is told, in its own words.
class SupportChatSettings {
 public:
  explicit SupportChatSettings(SupportChatConfig config = {}) : _config(std::move(config)) {}

  const SupportChatConfig& Config() const { return _config; }
  static std::string LanguageCode(Language language);  // "pt" for PT_BR
  Json InstallConfiguration() const;
  Json ConversationConfiguration(const ISegmentationPersistedDataAdapter* segmentation, int64_t userId,
                                 ISupportChatApi::IssueFields fields) const;

 private:
  SupportChatConfig _config;
};

}  // namespace vexmo::privacy
