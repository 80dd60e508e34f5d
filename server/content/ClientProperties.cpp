#include "connector/records/Settings.h"
#include "engine/core/DateTime.h"
#include "engine/core/Strings.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

using connector::RequestSettings;
using connector::Settings;

namespace {

// Some events run all the year round: "<yyyy/MM>" in a property becomes this month, "<next yyyy/MM>" the one after it
// and "<last yyyy/MM>" the one before.
std::string FillInDates(std::string_view text, int64_t now) {
  constexpr std::string_view next = "next ", last = "last ";
  const DateTime today = DateTime::FromEpochMilliseconds(now);
  std::string filled;
  while (true) {
    const size_t start = text.find('<'), end = text.find('>', start);
    if (end == std::string_view::npos) return filled.append(text);
    std::string_view pattern = text.substr(start + 1, end - start - 1);
    const int months = pattern.starts_with(next) ? 1 : pattern.starts_with(last) ? -1 : 0;
    if (months != 0) pattern.remove_prefix(pattern.find(' ') + 1);
    filled += text.substr(0, start);
    filled += pattern.find_first_not_of("yMdHms/: -") == std::string_view::npos
                  ? today.AddMonths(months).ToString(pattern)
                  : text.substr(start, end - start + 1);
    text.remove_prefix(end + 1);
  }
}

const Area clientProperties([](Handlers& handlers) {
  handlers.Table("client_properties (key text primary key, value text)");  // in place of those in the files
  auto files = handlers.DataFiles("properties");
  for (auto& [key, value] : files) value = JsonText(ParseJson(value, key));

  handlers.Answer<RequestSettings>([files](const RequestSettings&, Call& call) {
    auto properties = files;
    for (auto& [key, value] : call.database.Rows<std::string, std::string>("select key, value from client_properties"))
      properties[key] = value;
    properties["HasAcceptedTerms"] =
        call.database.Value<int>("select 1 from accepted_terms where user = ?", call.userId) ? "true" : "false";

    Settings settings;
    settings.timestamp = call.now;
    settings.properties.emplace();
    for (const auto& [key, value] : properties)
      settings.properties->push_back({key, Replace(FillInDates(value, call.now), "{server}/", call.address)});
    settings.bannerCampaigns.emplace();
    return settings;
  });
});

}  // namespace
}  // namespace vexmo::server
