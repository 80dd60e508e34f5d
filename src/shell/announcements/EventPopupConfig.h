/*
 * Describes the server's announcements as plain data. EventPopupConfig lists them in order, and
 * each one carries its dates, its pictures, its texts by locale and the optional rules for when it
 * may appear. The Fields() tables pair the members with their names in the data, so a new member
 * needs an entry there as well.
 */
#pragma once

#include <optional>
#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::shell {

struct PopupOnceInfo {
  std::string Tag;  // an activity that holds the announcement back; empty for none
  // The activity must lie more than this many minutes back: with 30, it still holds the
  // announcement at exactly 30. An activity that was never recorded holds nothing back.
  int MinutesSinceSeenTag = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("Tag", &PopupOnceInfo::Tag),
                      Field("MinutesSinceSeenTag", &PopupOnceInfo::MinutesSinceSeenTag));
  }
};

struct PopupRepeatInfo {
  std::string RepeatTag;  // an activity that counts like a showing; empty for none
  // Applies both to the last showing and to the last RepeatTag activity; each must be longer ago
  // than this.
  float MinutesBetweenViews = 0;
  // 3 allows three showings, and 0 allows none.
  int TimesToRepeat = 0;  // below 0: without end

  static constexpr auto Fields() {
    using R = PopupRepeatInfo;
    return FieldTable(Field("RepeatTag", &R::RepeatTag), Field("MinutesBetweenViews", &R::MinutesBetweenViews),
                      Field("TimesToRepeat", &R::TimesToRepeat));
  }
};

// An announcement with this rule is left out at startup and waits for its tag.
struct PopupTriggerInfo {
  std::string Tag;  // the activity that brings the announcement up

  static constexpr auto Fields() { return FieldTable(Field("Tag", &PopupTriggerInfo::Tag)); }
};

struct EventPopupMessages {
  // Locale must equal the player's current locale exactly. There is no fallback, so an
  // announcement without a match isn't shown.
  std::string Locale, Title, Message, ButtonText, TimerHeaderText;

  static constexpr auto Fields() {
    using M = EventPopupMessages;
    return FieldTable(Field("Locale", &M::Locale), Field("Title", &M::Title), Field("Message", &M::Message),
                      Field("ButtonText", &M::ButtonText), Field("TimerHeaderText", &M::TimerHeaderText));
  }
};

// One announcement. Its dates are texts for SerializableDateTime::StringToDate.
struct EventPopupData {
  bool Enabled = false;
  std::string ID;
  // A start or end that yields no date leaves that side open. A countdown that yields none hides
  // the badge.
  std::string StartDate, EndDate, CountdownEndDate;
  // Must hold a version that can be parsed, or the announcement isn't shown.
  std::string MinVersion;
  bool UseLocalTime = false;
  // The types are qualified because each member bears the name of its type. With neither a once
  // rule nor a repeat rule the announcement never comes up, even if it has a trigger.
  std::optional<shell::PopupOnceInfo> PopupOnceInfo;  // holds over the next
  std::optional<shell::PopupRepeatInfo> PopupRepeatInfo;
  std::optional<shell::PopupTriggerInfo> PopupTriggerInfo;
  // BackgroundImage goes before BackgroundURL, and at least one of them must be set.
  std::string BackgroundImage, Logo;  // art below EventPopupImages/
  std::string BackgroundURL;
  bool HideLogo = false, FullscreenPopup = false;
  std::string TimerBackgroundColor, TitleShadowColor;
  std::vector<EventPopupMessages> LocalizedMessages;
  std::string ViewName;  // "event", "SingleModeGameView", or the tag of a page
  // Besides opening the event, this is checked against the completed ones whatever ViewName says.
  std::string EventID;

  static constexpr auto Fields() {
    using D = EventPopupData;
    return FieldTable(
        Field("Enabled", &D::Enabled), Field("ID", &D::ID), Field("StartDate", &D::StartDate),
        Field("EndDate", &D::EndDate), Field("CountdownEndDate", &D::CountdownEndDate),
        Field("MinVersion", &D::MinVersion), Field("UseLocalTime", &D::UseLocalTime),
        Field("PopupOnceInfo", &D::PopupOnceInfo), Field("PopupRepeatInfo", &D::PopupRepeatInfo),
        Field("PopupTriggerInfo", &D::PopupTriggerInfo), Field("BackgroundImage", &D::BackgroundImage),
        Field("Logo", &D::Logo), Field("BackgroundURL", &D::BackgroundURL), Field("HideLogo", &D::HideLogo),
        Field("FullscreenPopup", &D::FullscreenPopup), Field("TimerBackgroundColor", &D::TimerBackgroundColor),
        Field("TitleShadowColor", &D::TitleShadowColor), Field("LocalizedMessages", &D::LocalizedMessages),
        Field("ViewName", &D::ViewName), Field("EventID", &D::EventID));
  }
};

struct EventPopupConfig {
  static constexpr std::string_view key = "EventPopupConfig";

  bool Enabled = false;
  std::vector<EventPopupData> Events;  // the most urgent first

  static constexpr auto Fields() {
    return FieldTable(Field("Enabled", &EventPopupConfig::Enabled), Field("Events", &EventPopupConfig::Events));
  }
};

}  // namespace vexmo::shell
