#include "privacy/support/SupportChatSettings.h"

#include "engine/core/Strings.h"
#include "platform/Device.h"

namespace vexmo::privacy {

namespace {

const char* WireText(SupportChatConfig::ContactUsMode mode) {
  constexpr std::array texts = {"ALWAYS", "AFTER_VIEWING_FAQS", "AFTER_MARKING_ANSWER_UNHELPFUL", "NEVER"};
  if (static_cast<size_t>(mode) >= texts.size()) throw std::out_of_range("contactUsMode");
  return texts[static_cast<size_t>(mode)];
}

const char* TagOf(bool isPayer, bool isSubscriber) {
  if (isPayer) return isSubscriber ? "ps_payer_subscriber" : "ps_payer";
  return isSubscriber ? "ps_subscriber" : "ps_none";
}

}  // namespace

std::string SupportChatSettings::LanguageCode(Language language) {
  const std::string_view name = NameOf(language);
  return LowerCase(name.substr(0, name.find('_')));
}

Json SupportChatSettings::InstallConfiguration() const { return {{"enableLogging", _config.enableLogging}}; }

Json SupportChatSettings::ConversationConfiguration(const ISegmentationPersistedDataAdapter* segmentation,
                                                    int64_t userId, ISupportChatApi::IssueFields fields) const {
  const bool isPayer = segmentation && segmentation->AnyTagEndsWith("_payer");
  const bool isSubscriber = segmentation && segmentation->AnyTagEndsWith("_subscriber");
  if (!fields.is_object()) fields = Json::object();
  fields["player_id"] = {{"type", "number"}, {"value", std::to_string(userId)}};
  fields["device"] = {{"type", "singleline"}, {"value", platform::Device::Get().Model()}};
  const auto mode = isPayer || isSubscriber ? _config.payerContactUsMode : _config.defaultContactUsMode;
  return {{"enableContactUs", WireText(mode)},
          {"tags", Json::array({TagOf(isPayer, isSubscriber)})},
          {"cifs", std::move(fields)}};
}

}  // namespace vexmo::privacy
