/*
 * Turns each Track call into an event whose variables come partly from the caller and partly from
 * the installed source of common values. SendStandard looks up which keys a standard event has,
 * Send goes through them in order, and Evaluate finds a value for each. The finished list goes to
 * EvaluateAndSubmitEvent. A source set with SetTrackingParameters serves later events, and until
 * then a plain ITrackingParameters answers with empty values.
 */
#include "tracking/typed/TrackingApi.h"

#include <algorithm>
#include <map>
#include <variant>

#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"
#include "tracking/typed/ITrackingParameters.h"
#include "tracking/typed/TrackingMethods.h"
#include "tracking/typed/schema/StandardEvents.h"

namespace vexmo::tracking {

namespace {

using typed::TrackedVariable;
using typed::TrackingMethods;
using Source = ITrackingParameters;

// The default source is the base class itself, so events can be sent before a real source is
// installed.
struct Installed {
  std::shared_ptr<const Source> source = std::make_shared<Source>();
};

// Texts are held as views, not copies, so an Argument must not outlive the call that built it.
struct Argument {
  std::string_view key;
  std::variant<std::string_view, bool, int64_t> value;
};

using Getter = std::variant<Source::Text (Source::*)() const, Source::Number (Source::*)() const,
                            Source::Flag (Source::*)() const>;

// The table is built at the first call from the same list of variables that declares the getters.
// ToSnakeCase must turn a variable's name into the key that events use, or the lookup fails.
const Getter& GetterOf(std::string_view key) {
  static const std::map<std::string, Getter, std::less<>> getters = {
#define COMMON_VARIABLE(Kind, Key) {typed::StandardEvents::ToSnakeCase(#Key), &Source::Get##Key},
#include "tracking/typed/CommonVariables.inc"
#undef COMMON_VARIABLE
  };
  const auto found = getters.find(key);
  // A key that is neither an argument nor a common variable ends here. Add it to
  // CommonVariables.inc or pass it from the Track method.
  if (found == getters.end()) throw std::logic_error("nothing supplies the variable " + std::string(key));
  return found->second;
}

// An argument wins over the source, and the source isn't asked for that key. In EventClaim,
// EventId is the caller's, while game_id comes from the source's getter. An empty result leaves
// the variable out of the event.
std::optional<TrackedVariable> Evaluate(std::string_view key, std::initializer_list<Argument> arguments) {
  // No rules are passed here; an event that needs one calls AssertVariable itself, as
  // TrackNewPlayerRegistered does.
  const auto check = [key](const auto& value) { return TrackingMethods::AssertVariable(key, {}, value); };
  const auto given = std::ranges::find(arguments, key, &Argument::key);
  if (given != arguments.end()) return std::visit(check, given->value);
  // The source is looked up for each variable, so its getters answer with the state at the time of
  // the event.
  const Source& source = *ProcessWide<Installed>().source;
  return std::visit([&](auto getter) { return check((source.*getter)()); }, GetterOf(key));
}

// In the order of the keys, which the event's hash depends on.
void Send(const std::string& eventName, const std::vector<std::string_view>& keys,
          std::initializer_list<Argument> arguments) {
  // Evaluation runs inside Guarded too, since the source's getters and GetterOf can throw.
  Guarded(eventName, [&] {
    TrackingMethods::Variables variables;
    for (const std::string_view key : keys)
      if (auto variable = Evaluate(key, arguments)) variables.push_back(std::move(variable));
    TrackingMethods::EvaluateAndSubmitEvent(eventName, variables);
  });
}

// The record decides what is sent: an argument whose key isn't in it is ignored, and a key without
// an argument is asked of the source.
void SendStandard(const std::string& eventName, std::initializer_list<Argument> arguments = {}) {
  // Built once, at the first standard event. The keys are views into StandardRecords, so those
  // records must stay in place while this map is used.
  static const auto keysByEvent = [] {
    std::map<std::string, std::vector<std::string_view>> events;
    for (const auto& record : typed::StandardRecords()) {
      // The names that the Track methods pass must equal the record's name after ToSnakeCase.
      auto& keys = events[typed::StandardEvents::ToSnakeCase(record.name)];
      for (const auto& property : record.properties) keys.push_back(property.key);
    }
    return events;
  }();
  // A name without a record makes at throw, and that happens before Send enters Guarded.
  Send(eventName, keysByEvent.at(eventName), arguments);
}

}  // namespace

// Replaces the earlier source for all later events. It must not be null, because Evaluate
// dereferences it without a check.
void TrackingApi::SetTrackingParameters(std::shared_ptr<const ITrackingParameters> trackingParameters) {
  ProcessWide<Installed>().source = std::move(trackingParameters);
}

// Has no standard record, so it names its key itself. The one variable is an argument, and the
// source isn't asked.
void TrackingApi::TrackQuestionRated(bool FunQuestion) {
  Send("QuestionRated", {"FunQuestion"}, {{"FunQuestion", FunQuestion}});
}

// Seven of the eight keys have no argument and come from the source; the caller gives just
// EventId. Each of the seven needs a getter in GetterOf's table.
void TrackingApi::TrackEventClaim(Text EventId) {
  Send("EventClaim",
       {"happening_tier1_id", "game_id", "happening_start_ts", "happening_tier2_id", "happening_leaderboard_position",
        "happening_end_ts", "happening_is_recurring", "EventId"},
       {{"EventId", EventId}});
}

// Goes around Send because its variable has a rule, and Evaluate passes none.
void TrackingApi::TrackNewPlayerRegistered(Text TestGroup) {
  Guarded("NewPlayerRegistered", [&] {
    // IsNotEmpty looks at the value alone; Assert doesn't read the list for it.
    const typed::StringAssertions isNotEmpty{typed::StringAssertions::AvailableAssertions::IsNotEmpty, {""}};
    TrackingMethods::Variables variables;
    if (auto variable = TrackingMethods::AssertVariable("TestGroup", {isNotEmpty}, TestGroup))
      variables.push_back(std::move(variable));
    TrackingMethods::EvaluateAndSubmitEvent("NewPlayerRegistered", variables);
  });
}

// Without arguments, all variables in the record come from the source, so its state must still
// describe the level when this is called.
void TrackingApi::Trackcore_level_complete() { SendStandard("core_level_complete"); }

void TrackingApi::Trackdeep_link(Text deep_link_fail_reason, Text deep_link_id, bool deep_link_is_friend,
                                 bool deep_link_is_new_install, bool deep_link_is_successful, Text deep_link_sender_id,
                                 Text deep_link_type_tier1, Text deep_link_type_tier2) {
  // The order of these pairs has no effect on the event, as Evaluate searches them by key and the
  // record sets the order.
  SendStandard("deep_link", {{"deep_link_fail_reason", deep_link_fail_reason},
                             {"deep_link_id", deep_link_id},
                             {"deep_link_is_friend", deep_link_is_friend},
                             {"deep_link_is_new_install", deep_link_is_new_install},
                             {"deep_link_is_successful", deep_link_is_successful},
                             {"deep_link_sender_id", deep_link_sender_id},
                             {"deep_link_type_tier1", deep_link_type_tier1},
                             {"deep_link_type_tier2", deep_link_type_tier2}});
}

// Amounts are texts here, unlike the scores in Trackgame_finished, and are handed on as the caller
// wrote them.
void TrackingApi::Trackeconomy_engagement(Text econ_fail_reason, Text econ_reason, Text econ_received_amounts,
                                          Text econ_received_units, Text econ_spent_amount, Text econ_spent_unit,
                                          Text econ_transaction_id) {
  SendStandard("economy_engagement", {{"econ_fail_reason", econ_fail_reason},
                                      {"econ_reason", econ_reason},
                                      {"econ_received_amounts", econ_received_amounts},
                                      {"econ_received_units", econ_received_units},
                                      {"econ_spent_amount", econ_spent_amount},
                                      {"econ_spent_unit", econ_spent_unit},
                                      {"econ_transaction_id", econ_transaction_id}});
}

void TrackingApi::Trackeconomy_precursor(Text econ_reason, Text econ_type_of_engagement) {
  SendStandard("economy_precursor",
               {{"econ_reason", econ_reason}, {"econ_type_of_engagement", econ_type_of_engagement}});
}

// The board type is the caller's; whatever else the record lists about the game comes from the
// source.
void TrackingApi::Trackgame_continued(Text game_board_type) {
  SendStandard("game_continued", {{"game_board_type", game_board_type}});
}

// The margin isn't worked out from the scores. With 120 against 100 the caller has to pass the
// margin itself, and nothing here compares the three.
void TrackingApi::Trackgame_finished(Text game_board_type, int64_t game_final_score, bool game_is_victory,
                                     int64_t game_opponent_final_score, int64_t game_win_lose_margin) {
  SendStandard("game_finished", {{"game_board_type", game_board_type},
                                 {"game_final_score", game_final_score},
                                 {"game_is_victory", game_is_victory},
                                 {"game_opponent_final_score", game_opponent_final_score},
                                 {"game_win_lose_margin", game_win_lose_margin}});
}

// The two running scores are texts, while the scores of the round are numbers, so each goes to the
// AssertVariable call for its own type.
void TrackingApi::Trackgame_round_finished(Text game_board_type, int64_t round_number,
                                           Text round_opponent_running_score, int64_t round_opponent_score,
                                           int64_t round_player_sequence, Text round_running_score, int64_t round_score,
                                           int64_t round_streak) {
  SendStandard("game_round_finished", {{"game_board_type", game_board_type},
                                       {"round_number", round_number},
                                       {"round_opponent_running_score", round_opponent_running_score},
                                       {"round_opponent_score", round_opponent_score},
                                       {"round_player_sequence", round_player_sequence},
                                       {"round_running_score", round_running_score},
                                       {"round_score", round_score},
                                       {"round_streak", round_streak}});
}

void TrackingApi::Trackgame_started(Text game_board_type) {
  SendStandard("game_started", {{"game_board_type", game_board_type}});
}

void TrackingApi::Trackgui_interaction(Text gui_adjust_id, Text gui_element, Text gui_screen, Text gui_value) {
  SendStandard("gui_interaction", {{"gui_adjust_id", gui_adjust_id},
                                   {"gui_element", gui_element},
                                   {"gui_screen", gui_screen},
                                   {"gui_value", gui_value}});
}

void TrackingApi::Trackhappening_finished() { SendStandard("happening_finished"); }

void TrackingApi::Trackhappening_started() { SendStandard("happening_started"); }

// Success is the caller's to tell; what identifies the happening isn't among the arguments.
void TrackingApi::Trackhappening_tier1_finished(bool happening_is_success) {
  SendStandard("happening_tier1_finished", {{"happening_is_success", happening_is_success}});
}

void TrackingApi::Trackhappening_tier1_started() { SendStandard("happening_tier1_started"); }

void TrackingApi::Trackhappening_tier2_finished(bool happening_is_success) {
  SendStandard("happening_tier2_finished", {{"happening_is_success", happening_is_success}});
}

void TrackingApi::Trackhappening_tier2_started() { SendStandard("happening_tier2_started"); }

void TrackingApi::Trackmagic(Text magic_type_tier1, Text magic_type_tier2) {
  SendStandard("magic", {{"magic_type_tier1", magic_type_tier1}, {"magic_type_tier2", magic_type_tier2}});
}

void TrackingApi::Trackping() { SendStandard("ping"); }

// econ_transaction_id is also an argument of Trackeconomy_engagement, so a caller can give both
// events the same id.
void TrackingApi::Trackshow_ad(Text ad_class, Text ad_id, Text ad_info, bool ad_is_generating_rev,
                               bool ad_is_impression, Text ad_placement, Text ad_reason, Text econ_transaction_id) {
  SendStandard("show_ad", {{"ad_class", ad_class},
                           {"ad_id", ad_id},
                           {"ad_info", ad_info},
                           {"ad_is_generating_rev", ad_is_generating_rev},
                           {"ad_is_impression", ad_is_impression},
                           {"ad_placement", ad_placement},
                           {"ad_reason", ad_reason},
                           {"econ_transaction_id", econ_transaction_id}});
}

void TrackingApi::Tracksocial(Text social_interaction_id, bool social_is_successful, Text social_type_tier1,
                              Text social_type_tier2) {
  SendStandard("social", {{"social_interaction_id", social_interaction_id},
                          {"social_is_successful", social_is_successful},
                          {"social_type_tier1", social_type_tier1},
                          {"social_type_tier2", social_type_tier2}});
}

// A number given as an argument has no absent state, unlike Source::Number, so a step of 0 is
// passed on as the value 0.
void TrackingApi::Tracktutorial_step_entered(Text tutorial_name, int64_t tutorial_step_tier1,
                                             Text tutorial_step_tier1_name, int64_t tutorial_step_tier2,
                                             Text tutorial_step_tier2_name) {
  SendStandard("tutorial_step_entered", {{"tutorial_name", tutorial_name},
                                         {"tutorial_step_tier1", tutorial_step_tier1},
                                         {"tutorial_step_tier1_name", tutorial_step_tier1_name},
                                         {"tutorial_step_tier2", tutorial_step_tier2},
                                         {"tutorial_step_tier2_name", tutorial_step_tier2_name}});
}

}  // namespace vexmo::tracking
