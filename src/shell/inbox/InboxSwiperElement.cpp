/*
 * Fills the card of one message with its texts, date, colour and background. For the screen reader
 * the finished texts are read back and joined into one line, so they have to be set before that.
 */
#include "shell/inbox/InboxSwiperElement.h"

#include "engine/core/Clock.h"
#include "engine/core/Culture.h"
#include "services/texts/Localisation.h"

namespace vexmo::shell {

void InboxSwiperElement::SetMessageData(const InboxMessageData& message, Action<> select) {
  if (const auto* texts = message.GetMessage()) {
    _title->Content = texts->Title;
    _body->Content = texts->Message;
  }
  SetDate(DateTime::Parse(message.Date));
  // An unreadable colour leaves the text as it was.
  if (const auto colour = ParseColour(message.BodyTextColor)) _body->SetColour(*colour);
  _background->SetActive(message.ImageUrl.has_value());

  if (!_spoken) return;
  _spoken->SpokenText = fmt::format("{}{}: {}: {}", _day->PlainContent(), _month->PlainContent(),
                                    _title->PlainContent(), _body->PlainContent());
  // A card that is filled again would otherwise call the earlier `select` too.
  _spoken->Selected.Clear();
  _spoken->Selected.Add(std::move(select));
}

// A date without a time is that day everywhere.
void InboxSwiperElement::SetDate(std::optional<DateTime> date) {
  // With a time, the date is taken as UTC: 23:00 on the 4th is the 5th for a player two hours
  // ahead. Midnight counts as no time and isn't moved.
  if (date && *date != date->Date()) date = date->WithKind(DateTimeKind::Utc).ToLocal().Date();
  const bool isToday = date == Clock::LocalNow().Date();
  _day->Content = isToday ? services::Localisation::Text("GENERAL_TODAY") : date ? std::to_string(date->Day()) : "";
  _month->Content = date && !isToday ? Culture::MonthName(date->Month()) : "";
  _month->Object().SetActive(!isToday);
}

const Register<InboxSwiperElement> registered;

}  // namespace vexmo::shell
