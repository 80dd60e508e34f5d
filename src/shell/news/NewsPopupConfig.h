#pragma once

#include <optional>
#include <vector>

#include "ui/actions/GameActions.h"

namespace vexmo::shell {

struct NewsMessageLocalizedMessage {
  std::string Locale, Title, Message;
  std::optional<std::string> ButtonText;

  static constexpr auto Fields() {
    using M = NewsMessageLocalizedMessage;
    return FieldTable(Field("Locale", &M::Locale), Field("Title", &M::Title), Field("Message", &M::Message),
                      Field("ButtonText", &M::ButtonText));
  }
};

struct NewsMessagePage {
  std::string ImageId;  // art below NewsImages/
  std::string ImageText;
  std::string VideoId;  // a moving picture in its place: the view "NewsVideo" and this
  std::string CountdownDate;
  std::vector<NewsMessageLocalizedMessage> LocalizedMessages;

  static constexpr auto Fields() {
    using P = NewsMessagePage;
    return FieldTable(Field("ImageId", &P::ImageId), Field("ImageText", &P::ImageText), Field("VideoId", &P::VideoId),
                      Field("CountdownDate", &P::CountdownDate), Field("LocalizedMessages", &P::LocalizedMessages));
  }
};

// Its dates are texts for SerializableDateTime::StringToDate, on the server's clock.
struct NewsMessage {
  std::string Version;
  std::string StartDate, EndDate;
  std::optional<ui::GameActionModel> ActionModel;  // of the last page's button, which else closes the popup
  std::vector<std::string> Locales;
  std::vector<NewsMessagePage> Pages;

  static constexpr auto Fields() {
    using M = NewsMessage;
    return FieldTable(Field("Version", &M::Version), Field("StartDate", &M::StartDate), Field("EndDate", &M::EndDate),
                      Field("ActionModel", &M::ActionModel), Field("Locales", &M::Locales), Field("Pages", &M::Pages));
  }
};

struct NewsPopupConfig {
  static constexpr const char* key = "NewsPopupConfig";

  std::vector<NewsMessage> NewsMessages;  // the most urgent first

  static constexpr auto Fields() { return FieldTable(Field("NewsMessages", &NewsPopupConfig::NewsMessages)); }
};

}  // namespace vexmo::shell
