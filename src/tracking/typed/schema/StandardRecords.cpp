/*
 * Defines the property lists of the standard events and writes JSON records by them. Record and
 * GameRecord put a schema together from its own properties and the shared tables, then sort it by
 * key, and StandardRecords builds the whole list once and hands out the same one from then on.
 * Write walks a schema and takes, for each property, the caller's value, a zero value or nothing,
 * as its NullRule says. Names and keys are string literals, so the string_views in the schemas
 * stay valid for the whole run.
 */
#include "tracking/typed/schema/StandardRecords.h"

#include <algorithm>

#include "engine/core/DateTime.h"

namespace vexmo::tracking::typed {

namespace {

using enum ValueType;
using enum NullRule;

// Record appends these to every schema, so a property added here turns up in all records and,
// through AddStandardEvents, in the generated events. Only location and primary_currency_balance
// are AlwaysWritten; the others reach the JSON when they have a value. A key from this table must
// not be repeated in a record's own list, since nothing removes duplicates.
constexpr RecordProperty CommonProperties[] = {
    {"core_level", Text},
    {"energy_currency_balance", Long},
    {"game_id", Guid},
    {"game_mode_tier1", Text},
    {"game_mode_tier2", Text},
    {"global_happening_edition", Text},
    {"global_happening_leaderboard_position", Long},
    {"global_happening_start_ts", Timestamp},
    {"global_happening_type", Text},
    {"happening_edition", Text},
    {"happening_leaderboard_position", Long},
    {"happening_start_ts", Timestamp},
    {"happening_tier1_id", Text},
    {"happening_tier2_id", Text},
    {"happening_type_tier1", Text},
    {"happening_type_tier2", Text},
    {"hints_balance", Long},
    {"location", Text, AlwaysWritten},
    {"merge_board_fillrate", Long},
    {"primary_currency_balance", Long, AlwaysWritten},
    {"progression", Text},
    {"room_id", Text},
    {"round_id", Text},
    {"secondary_currency_balance", Long},
    {"skill", Long},
    {"swaps_balance", Long},
    {"xp", Long},
};

// Shared by the schemas made with GameRecord. None is AlwaysWritten, so a game event that gives no
// value for them has no trace of them in its JSON.
constexpr RecordProperty GameProperties[] = {
    {"game_board_id", Text},
    {"game_board_type", Text},
    {"game_boosters_active", Text},
    {"game_difficulty", Long},
    {"game_difficulty_components", Text},
    {"game_difficulty_components_amounts", Text},
    {"game_difficulty_display", Text},
    {"game_difficulty_display_reason", Text},
    {"game_is_friend", Bool},
    {"game_is_recorded", Bool},
    {"game_language", Text},
    {"game_opponent_type", Enumeration},
    {"game_opponent_userid", Text},
    {"game_special_list", Text},
    {"game_special_list_amounts", Text},
    {"game_start_code", Text},
};

// Takes the list by value, because it is extended and then moved into the result. The sort mixes
// own and common properties, which gives the key order that StandardRecord promises: in Ping,
// ping_interval lands between merge_board_fillrate and primary_currency_balance.
StandardRecord Record(std::string_view name, std::vector<RecordProperty> properties) {
  properties.insert(properties.end(), std::begin(CommonProperties), std::end(CommonProperties));
  std::ranges::sort(properties, {}, &RecordProperty::key);
  return {name, std::move(properties)};
}

// Adds the game table and leaves the common one and the sorting to Record. GameContinued has no
// properties of its own, so it ends up with 16 + 27 = 43.
StandardRecord GameRecord(std::string_view name, std::vector<RecordProperty> properties) {
  properties.insert(properties.end(), std::begin(GameProperties), std::end(GameProperties));
  return Record(name, std::move(properties));
}

// Gives Write a substitute for a missing value of an AlwaysWritten property, in a JSON form that
// suits its type.
Json ZeroOf(ValueType type) {
  switch (type) {
    case Text:
      // Null and not an empty string: the key is still written, so a record without a location has
      // location set to null.
      return nullptr;
    case Bool:
      return false;
    case Guid:
      return "00000000-0000-0000-0000-000000000000";
    case Timestamp:
      return DateTime().ToString(DateTime::RoundTripPattern);
    // Covers the number types and also Enumeration, so a missing ad_class goes out as 0, the same
    // number as AdClass::Banners.
    default:
      return 0;
  }
}

}  // namespace

// Goes through the schema and not through the values, so a key that the schema lacks is dropped
// without notice. A given value is copied as it is, and its type isn't checked against the
// property's. Called with no values, Ping's schema gives location as null, and ping_interval and
// primary_currency_balance as 0.
Json StandardRecord::Write(const Json& values) const {
  Json json = Json::object();
  for (const RecordProperty& property : properties) {
    const Json* value = FindMember(values, property.key);
    // An explicit null counts as missing, so for an AlwaysWritten number it turns into 0.
    if (value && !value->is_null())
      json[std::string(property.key)] = *value;
    else if (property.nullRule == AlwaysWritten)
      json[std::string(property.key)] = ZeroOf(property.type);
  }
  return json;
}

const std::vector<StandardRecord>& StandardRecords() {
  // Built on the first call and constant afterwards, so callers may keep the reference. Entries
  // list only their own properties. The name is also the source of the generated event's name, so
  // after a rename AddStandardEvents no longer finds the old event and gives out a new id.
  static const std::vector<StandardRecord> records = {
      Record("CoreLevelComplete", {{"core_level_complete_info", Text}}),
      Record("DeepLink", {{"deep_link_fail_reason", Text},
                          {"deep_link_id", Text},
                          {"deep_link_is_friend", Bool},
                          {"deep_link_is_new_install", Bool},
                          {"deep_link_is_successful", Bool},
                          {"deep_link_sender_id", Text},
                          {"deep_link_type_tier1", Text, AlwaysWritten},
                          {"deep_link_type_tier2", Text}}),
      Record("EconomyEngagement", {{"econ_fail_reason", Text},
                                   {"econ_reason", Text, AlwaysWritten},
                                   {"econ_received_amounts", Text, AlwaysWritten},
                                   {"econ_received_units", Text, AlwaysWritten},
                                   {"econ_spent_amount", Double, AlwaysWritten},
                                   {"econ_spent_unit", Text, AlwaysWritten},
                                   {"econ_transaction_id", Guid, AlwaysWritten}}),
      Record("EconomyPrecursor",
             {{"econ_reason", Text, AlwaysWritten}, {"econ_type_of_engagement", Text, AlwaysWritten}}),
      GameRecord("GameContinued", {}),
      GameRecord("GameFinished", {{"game_final_bonus", Long},
                                  {"game_final_score", Long},
                                  {"game_finished_reason", Text},
                                  {"game_is_victory", Bool, AlwaysWritten},
                                  {"game_opponent_final_bonus", Long},
                                  {"game_opponent_final_score", Long},
                                  {"game_streak_count", Long},
                                  {"game_win_lose_margin", Long}}),
      GameRecord("GameRoundFinished", {{"round_bonus", Text},
                                       {"round_items_attempted", Long},
                                       {"round_items_available", Long},
                                       {"round_items_successful", Long},
                                       {"round_number", Long},
                                       {"round_opponent_bonus", Text},
                                       {"round_opponent_running_score", Text},
                                       {"round_opponent_score", Long},
                                       {"round_player_sequence", Long},
                                       {"round_running_score", Text},
                                       {"round_score", Long},
                                       {"round_slots_available", Long},
                                       {"round_streak", Long},
                                       {"round_total_rounds", Long},
                                       {"round_word", Text}}),
      GameRecord("GameStarted", {{"game_boosters_available", Text}, {"game_boosters_available_amounts", Text}}),
      Record("GuiInteraction",
             {{"gui_adjust_id", Text}, {"gui_element", Text}, {"gui_screen", Text}, {"gui_value", Text}}),
      Record("HappeningFinished", {}),
      Record("HappeningStarted",
             {{"happening_end_ts", Timestamp, AlwaysWritten}, {"happening_is_recurring", Bool, AlwaysWritten}}),
      Record("HappeningTier1Finished", {{"happening_detail", Text}, {"happening_is_success", Bool}}),
      Record("HappeningTier1Started", {{"happening_detail", Text}}),
      Record("HappeningTier2Finished", {{"happening_detail", Text}, {"happening_is_success", Bool}}),
      Record("HappeningTier2Started", {{"happening_detail", Text}}),
      Record("Magic", {{"magic_type_tier1", Text, AlwaysWritten}, {"magic_type_tier2", Text}}),
      Record("Ping", {{"ping_interval", Long, AlwaysWritten}}),
      Record("ShowAd", {{"ad_class", Enumeration, AlwaysWritten},
                        {"ad_id", Guid, AlwaysWritten},
                        {"ad_info", Text},
                        {"ad_is_generating_rev", Bool, AlwaysWritten},
                        {"ad_is_impression", Bool, AlwaysWritten},
                        {"ad_placement", Text, AlwaysWritten},
                        {"ad_reason", Text, AlwaysWritten},
                        {"econ_transaction_id", Guid}}),
      Record("Social", {{"social_interaction_id", Text},
                        {"social_is_successful", Bool},
                        {"social_type_tier1", Text, AlwaysWritten},
                        {"social_type_tier2", Text}}),
      Record("TutorialStepEntered", {{"tutorial_name", Text, AlwaysWritten},
                                     {"tutorial_step_tier1", Long, AlwaysWritten},
                                     {"tutorial_step_tier1_name", Text, AlwaysWritten},
                                     {"tutorial_step_tier2", Long},
                                     {"tutorial_step_tier2_name", Text}}),
  };
  return records;
}

}  // namespace vexmo::tracking::typed
