#pragma once

#include <string>

#include "engine/core/Enumeration.h"
#include "engine/data/Fields.h"

namespace vexmo::privacy {

// How the support's service is set up for this game.
struct SupportChatConfig {
  // When the service offers to write to the support.
  enum class ContactUsMode { Always, AfterViewingFaqs, AfterMarkingAnswerUnhelpful, Never };

  std::string domainName = "support.vexmo.example";
  std::string appIdIos;
  std::string appIdAndroid;
  ContactUsMode defaultContactUsMode = ContactUsMode::AfterMarkingAnswerUnhelpful;
  ContactUsMode payerContactUsMode = ContactUsMode::AfterViewingFaqs;  // for subscribers too
  bool enableLogging = false;

  static constexpr auto Fields() {
    using C = SupportChatConfig;
    return FieldTable(Field("domainName", &C::domainName), Field("appIdIos", &C::appIdIos),
                      Field("appIdAndroid", &C::appIdAndroid), Field("defaultContactUsMode", &C::defaultContactUsMode),
                      Field("payerContactUsMode", &C::payerContactUsMode), Field("enableLogging", &C::enableLogging));
  }
};

}  // namespace vexmo::privacy
