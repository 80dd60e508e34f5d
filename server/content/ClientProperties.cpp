/*
 * Answers the game's request for its settings, a set of named texts put together anew for each
 * player. The files read at the start are copied, their monthly events are laid out around today,
 * newcomers lose some windows, and then rows of client_properties replace what is there.
 * HasAcceptedTerms is set after these rows, so they can't override it. Placeholders are filled in
 * at the very end, and so in the replaced texts too.
 */
#include "connector/records/Settings.h"
#include "engine/core/DateTime.h"
#include "engine/core/Strings.h"
#include "server/content/QuestionPool.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

using connector::RequestSettings;
using connector::Settings;

namespace {

using AddEvent = std::function<void(Json& events, Json event, DateTime month)>;

// A file's "monthlyEvent" is told as one event for each month. The last one may still owe a reward, and the next one
// begins without anybody asking again.
std::string WithMonths(const std::string& file, DateTime today, std::string_view datePattern, const AddEvent& add) {
  Json property = ParseJson(file);
  Json event = property.at("monthlyEvent"), events = Json::array();
  for (const int months : {-1, 0, 1}) {
    // On 15 January 2025 the three events get the ids 202412, 202501 and 202502. Each ends at the
    // moment when the next one starts, so there is no gap between them.
    const DateTime month = DateTime(today.Year(), today.Month(), 1).AddMonths(months);
    event["eventId"] = month.Year() * 100 + month.Month();
    event["startTime"] = month.ToString(datePattern);
    event["endTime"] = month.AddMonths(1).ToString(datePattern);
    add(events, event, month);
  }
  property.erase("monthlyEvent");
  property["events"] = std::move(events);
  return JsonText(property);
}

// The game knows a daily question's event for one locale only.
void AddDailyQuestions(Json& events, Json event, DateTime month, const DailyQuestions& daily) {
  const std::string tag = DailyQuestions::TagOf(month);
  Json ids = Json::array();
  for (const StoredQuestion& question : daily.OfTag(tag)) ids.push_back(question.id);
  event["categoryId"] = tag;
  event["questionsToFetch"] = ids.size();
  event["questionIds"] = std::move(ids);
  // This has to be a copy, since the list is erased from the event before the loop goes through
  // it. With two locales a month becomes two events with the same id and the same questions.
  const Json locales = event.at("locales");
  event.erase("locales");
  for (const Json& locale : locales) {
    event["locale"] = locale;
    events.push_back(event);
  }
}

// The three properties have to exist and hold a "monthlyEvent", or at() throws and the request
// fails.
void FillInMonths(std::map<std::string, std::string>& properties, DateTime today, const DailyQuestions& daily) {
  for (const char* mode : {"SingleModeConfig", "BlasterModeConfig"})
    properties[mode] = WithMonths(properties.at(mode), today, "MM/dd/yyyy HH:mm:ss",
                                  [](Json& events, Json event, DateTime) { events.push_back(std::move(event)); });
  std::string& question = properties.at("DailyQuestionConfig");
  question = WithMonths(question, today, "yyyy/MM/dd HH:mm:ss", [&](Json& events, Json event, DateTime month) {
    AddDailyQuestions(events, std::move(event), month, daily);
  });
}

// One trace is enough: a known question whose waits_in is null, a dealt question, or blaster mode
// once started. The limit applies to the whole union, not to its last part.
bool HasPlayed(Call& call) {
  return call.database
      .Value<int>(
          "select 1 from known_questions where user = ?1 and waits_in is null "
          "union all select 1 from dealt_questions where user = ?1 union all select 1 from user_states where user = ?1 "
          "and namespace = '' and json_extract(data, '$.blasterModeProgress.startedBlasterMode') limit 1",
          call.userId)
      .has_value();
}

// Before their first game nobody meets windows that they didn't ask for.
void SpareNewcomer(std::map<std::string, std::string>& properties) {
  properties.erase("NewsPopupConfig");
  properties.erase("EventPopupConfig");
  Json balance = ParseJson(properties.at("GameBalance"));
  balance.erase("OfferHighlightCooldown");
  properties["GameBalance"] = JsonText(balance);
}

const Area clientProperties([](Handlers& handlers) {
  // In place of those in the files; an empty one takes its property away.
  handlers.Table("client_properties (key text primary key, value text)");
  auto files = handlers.DataFiles("properties");
  for (auto& [key, value] : files) value = JsonText(ParseJson(value, key));

  // The handler below keeps just this pointer, so the shared pool has to outlive it.
  const DailyQuestions* daily = &handlers.Shared<QuestionPool>().Daily();

  handlers.Answer<RequestSettings>([files, daily](const RequestSettings&, Call& call) {
    auto properties = files;
    FillInMonths(properties, DateTime::FromEpochMilliseconds(call.now), *daily);
    if (!HasPlayed(call)) SpareNewcomer(properties);
    // FillInMonths has already run, so a row that replaces a config with monthly events has to
    // bring its own list of them.
    for (auto& [key, value] : call.database.Rows<std::string, std::string>("select key, value from client_properties"))
      properties[key] = value;
    const auto accepted = call.database.Value<int64_t>("select time from accepted_terms where user = ?", call.userId);
    properties["HasAcceptedTerms"] = accepted ? "true" : "false";
    constexpr int64_t second = 1000;  // what begins now isn't shown yet
    // Somebody who accepted at 12:00:00 gets 11:59:59. Until the terms are accepted the present
    // moment counts, so the value moves on with each request.
    const std::string firstDay =
        DateTime::FromEpochMilliseconds(accepted.value_or(call.now) - second).ToString("MM/dd/yyyy HH:mm:ss");

    Settings settings;
    settings.timestamp = call.now;
    settings.properties.emplace();
    for (const auto& [key, value] : properties)
      if (!value.empty())
        settings.properties->push_back(
            {key, Replace(Replace(value, "{server}/", call.address), "{first day}", firstDay)});
    settings.bannerCampaigns.emplace();
    return settings;
  });
});

}  // namespace
}  // namespace vexmo::server
