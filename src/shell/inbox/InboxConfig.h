/*
 * The inbox as the settings carry it: messages with their translations, audience, dates and
 * layout. The field tables tie the members to their JSON names, but `InboxConfig` has a `ReadJson`
 * of its own to take the messages one by one. A message holds only what was written in it; time,
 * language and app version are looked up when it is asked.
 */
#pragma once

#include "engine/core/DateTime.h"
#include "engine/data/Fields.h"

namespace vexmo::shell {

struct InboxMessageTranslationData {
  std::string Locale, Title, Message, Button;

  static constexpr auto Fields() {
    using T = InboxMessageTranslationData;
    return FieldTable(Field("Locale", &T::Locale), Field("Title", &T::Title), Field("Message", &T::Message),
                      Field("Button", &T::Button));
  }
};

struct InboxRewardData {
  int Type = 0;
  int Amount = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("Type", &InboxRewardData::Type), Field("Amount", &InboxRewardData::Amount));
  }
};

enum class InboxLayoutType { Default, BackgroundImageBottomAlign };
// The unnamed parameter only picks the overload by its type. A new layout needs its text here as
// well.
constexpr auto Enumerators(InboxLayoutType) {
  using enum InboxLayoutType;
  return std::to_array<std::pair<std::string_view, InboxLayoutType>>(
      {{"Default", Default}, {"BackgroundImageBottomAlign", BackgroundImageBottomAlign}});
}

struct InboxMessageData {
  int MessageID = 0;
  std::string Type;  // "info" alone is shown
  // Kept as text and parsed at each use, so a bad date doesn't get the message refused: it starts
  // at the earliest time or has no end.
  std::string Date, EndDate;
  // Without a `MinVersion` the message is for all versions of the app.
  std::optional<std::string> MinVersion, ImageUrl;
  std::string BodyTextColor;
  // Brings the message up by itself, as long as it is active and unread.
  bool ForceShow = false;
  std::vector<InboxMessageTranslationData> Translations;
  // Empty means everybody.
  std::vector<int> TargetAudience;
  InboxRewardData Reward;  // nobody grants it
  InboxLayoutType LayoutType = InboxLayoutType::Default;

  const InboxMessageTranslationData* GetMessage() const;  // in the player's language, or none
  DateTime Start() const;                                 // the earliest there is, without a usable date
  bool IsForThisPlayer() const;
  // Leaves out the audience and whether the message has been read; callers ask for those
  // separately.
  bool IsActive(DateTime now) const;
  bool IsRead() const;
  // Can be const, as the mark goes into the player's state. Copies of a message therefore agree on
  // whether it has been read.
  void MarkAsRead() const;

  static constexpr auto Fields() {
    using M = InboxMessageData;
    return FieldTable(Field("MessageID", &M::MessageID), Field("Type", &M::Type), Field("Date", &M::Date),
                      Field("EndDate", &M::EndDate), Field("MinVersion", &M::MinVersion),
                      Field("ImageUrl", &M::ImageUrl), Field("BodyTextColor", &M::BodyTextColor),
                      Field("ForceShow", &M::ForceShow), Field("Translations", &M::Translations),
                      Field("TargetAudience", &M::TargetAudience), Field("Reward", &M::Reward),
                      Field("LayoutType", &M::LayoutType));
  }
};

// What the makers of the game write to its players.
struct InboxConfig {
  static constexpr std::string_view Key = "InboxConfig";

  std::vector<InboxMessageData> Messages;
  int ZEPH10MessageID = 0;

  static std::optional<InboxConfig> TryGet();
};

// A malformed message is reported and left out.
void ReadJson(const Json& json, InboxConfig& config);

}  // namespace vexmo::shell
