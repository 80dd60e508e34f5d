/*
 * Offers the game one static call per analytics event, so that a caller needs neither an object
 * nor the classes of the upload. The source given to SetTrackingParameters is shared state:
 * TrackingInitializer installs it at start and replaces it at login, at logout and when settings
 * arrive. The words for reasons and deep links come from TrackingApiHelper.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

namespace vexmo::tracking {

class ITrackingParameters;

// The events of the analytics schema, named as they are sent. The arguments are what only the caller knows; the rest is
// read from the parameter source at the moment of the call. An empty text is left out, and no call ever fails.
class TrackingApi {
 public:
  using Text = std::string_view;

  // Shares ownership of a read-only source. To change a value such as the ping interval, build a
  // new source and pass it here again, as TrackingInitializer does.
  static void SetTrackingParameters(std::shared_ptr<const ITrackingParameters> trackingParameters);

  static void TrackQuestionRated(bool FunQuestion);
  static void TrackEventClaim(Text EventId);
  static void TrackNewPlayerRegistered(Text TestGroup);
  static void Trackcore_level_complete();
  // Argument order needs care: the three flags stand side by side, and a string literal put in a
  // flag's place compiles too, since a pointer converts to bool.
  static void Trackdeep_link(Text deep_link_fail_reason, Text deep_link_id, bool deep_link_is_friend,
                             bool deep_link_is_new_install, bool deep_link_is_successful, Text deep_link_sender_id,
                             Text deep_link_type_tier1, Text deep_link_type_tier2);
  // Amounts are texts here, so the caller formats them. For the reason,
  // TrackingApiHelper::GetBiEconomyReason turns a game word such as "SoloModeReroll" into
  // "paid_reroll".
  static void Trackeconomy_engagement(Text econ_fail_reason, Text econ_reason, Text econ_received_amounts,
                                      Text econ_received_units, Text econ_spent_amount, Text econ_spent_unit,
                                      Text econ_transaction_id);
  static void Trackeconomy_precursor(Text econ_reason, Text econ_type_of_engagement);
  static void Trackgame_continued(Text game_board_type);
  static void Trackgame_finished(Text game_board_type, int64_t game_final_score, bool game_is_victory,
                                 int64_t game_opponent_final_score, int64_t game_win_lose_margin);
  // The two running scores are texts, while the scores of the round itself are numbers.
  static void Trackgame_round_finished(Text game_board_type, int64_t round_number, Text round_opponent_running_score,
                                       int64_t round_opponent_score, int64_t round_player_sequence,
                                       Text round_running_score, int64_t round_score, int64_t round_streak);
  static void Trackgame_started(Text game_board_type);
  static void Trackgui_interaction(Text gui_adjust_id, Text gui_element, Text gui_screen, Text gui_value);
  static void Trackhappening_finished();
  static void Trackhappening_started();
  static void Trackhappening_tier1_finished(bool happening_is_success);
  static void Trackhappening_tier1_started();
  static void Trackhappening_tier2_finished(bool happening_is_success);
  static void Trackhappening_tier2_started();
  static void Trackmagic(Text magic_type_tier1, Text magic_type_tier2);
  static void Trackping();
  static void Trackshow_ad(Text ad_class, Text ad_id, Text ad_info, bool ad_is_generating_rev, bool ad_is_impression,
                           Text ad_placement, Text ad_reason, Text econ_transaction_id);
  static void Tracksocial(Text social_interaction_id, bool social_is_successful, Text social_type_tier1,
                          Text social_type_tier2);
  static void Tracktutorial_step_entered(Text tutorial_name, int64_t tutorial_step_tier1, Text tutorial_step_tier1_name,
                                         int64_t tutorial_step_tier2, Text tutorial_step_tier2_name);
};

}  // namespace vexmo::tracking
