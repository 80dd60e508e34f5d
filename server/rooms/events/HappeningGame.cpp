/*
 * Opens and finds the shared rooms of the calendar's happenings and checks the scores sent to
 * them, on top of what EventGame does for rooms of many players. Open takes the room's times from
 * the calendar and, for a party, deals the questions into the room's shared state. FindMatch leads
 * players back to a room that exists, and Apply holds a new player state against the clock and the
 * calendar's highest score. The score sits inside the base64 JSON of the player's state, so it is
 * read and rewritten there.
 */
#include "server/rooms/events/HappeningGame.h"

#include "engine/core/Encoding.h"
#include "engine/core/Numbers.h"
#include "multiplayer/rules/EventRules.h"
#include "questions/models/ImageDataModel.h"
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"
#include "server/rooms/RoomQuestions.h"

namespace vexmo::server {

using multiplayer::ClocksDifferBy;

namespace {

Json Write(const connector::QuestionWithDifficulty& question) {
  const Json written = {
      {"type", question.Type},         {"id", question.RevisionId},
      {"question", question.Question}, {"correct", question.Correct},
      {"wrong1", question.Wrong1},     {"wrong2", question.Wrong2},
      {"wrong3", question.Wrong3},     {"image", ToJson(questions::ImageDataModel::FromQuestionImage(question.Image))}};
  return {{"question", written}, {"questionStatistics", {{"percentCorrect", question.Stats->PercentCorrect}}}};
}

bool IsOver(const Call& call, const Room& room) {
  return call.now >= room.State().dictionary.at("willEndEventAtUtc").get<int64_t>() + ClocksDifferBy;
}

// A state without a numeric Score counts as 0.
double ScoreIn(const std::string& state) {
  const Json json = ParseJson(FromBase64(state), "a player's state", DeepestJson);
  const Json* score = FindMember(json, "Score");
  return score && score->is_number() ? score->get<double>() : 0;
}

// Replaces the score alone and keeps the rest of the state. A fraction is cut off, so 12.7 is
// stored as 12.
std::string WithScore(const std::string& state, double score) {
  Json json = ParseJson(FromBase64(state));
  json["Score"] = int64_t(score);
  return ToBase64(JsonText(json));
}

const Area happeningRooms([](Handlers& handlers) { handlers.Shared<HappeningGame>(); });

}  // namespace

HappeningGame::HappeningGame(Handlers& handlers)
    : _calendar(handlers.Shared<Happenings>()), _pool(handlers.Shared<QuestionPool>()) {
  handlers.Shared<Lobby>().Offer(*this, {EventType, PartyType}, "", Matchmaker);
}

std::string HappeningGame::EventIdOf(const Parameters& parameters) const {
  return TextOf(parameters, "happeningsInstanceId") + "-" + TextOf(parameters, "namespace");
}

Room HappeningGame::Open(Call& call, const Parameters& parameters, const std::vector<int64_t>& players) {
  RequireWord(TextOf(parameters, "namespace"), "the namespace");
  const auto occasion = _calendar.Find(TextOf(parameters, "happeningsInstanceId"));
  // A room can be opened slightly before the start, by the tolerance for clocks that differ, and
  // until the claims end. A party is held to the earlier limit below.
  if (!occasion || call.now < occasion->start - ClocksDifferBy || call.now >= occasion->endOfClaims)
    throw connector::ServerError(connector::ServerError::EntityNotFound, "no such happening is on");

  const std::string& roomTemplate = occasion->happening.roomTemplateName;
  // Any template other than these two makes a party.
  const bool isParty = roomTemplate != "EventGameRoom" && roomTemplate != "event_game_room_template";
  if (isParty && call.now >= occasion->end + ClocksDifferBy)
    throw connector::ServerError(connector::ServerError::EntityNotFound, "the party is over");
  Room room = OpenEvent(call, roomTemplate, isParty ? PartyType : EventType, parameters,
                        {occasion->start, occasion->end, occasion->endOfClaims});
  room.SetServerParameter("bestScore", std::to_string(occasion->happening.bestScore));
  // DealQuestions reads its wishes from the room's client parameters, so the room has to be opened
  // first.
  if (isParty) room.SetShared(room.State().dictionary, ToBase64(DealQuestions(call, room, players)));
  if (Populate) Populate(call, room);
  return room;
}

std::optional<Room> HappeningGame::FindMatch(Call& call, const Parameters& parameters) {
  auto room = EventGame::FindMatch(call, parameters);
  // A seated player still gets the room of a party that is over, but a newcomer gets none, just as
  // Open refuses to start one by then.
  if (room && room->gameType == PartyType && !room->SeatOf(call.userId) && IsOver(call, *room)) return std::nullopt;
  return room;
}

void HappeningGame::Apply(Call& call, Room& room, const Invocation& command) {
  if (call.userId >= FirstCastId) return EventGame::Apply(call, room, command);
  // Read before the command is applied, since the new score is compared with it and, in a party,
  // may exceed it by one run at most.
  const double before = ScoreIn(StateOf(room, call.userId));
  EventGame::Apply(call, room, command);
  const double score = ScoreIn(*command.bytes);
  const auto occasion = _calendar.Find(TextOf(room.State().clientParameters, "happeningsInstanceId"));
  // Others may have been paid for their place by then. What still comes notes a claim.
  if ((!occasion || IsOver(call, room)) && score > before)
    throw connector::ServerError(multiplayer::ParticipantStateBase::TooLate, "no score counts after the end");
  if (!occasion) return;  // a later version's calendar lacks it

  // Nobody wins by a score that no run gives. The runs of a party are added up.
  const double most = occasion->happening.mostScore + (room.gameType == PartyType ? before : 0);
  // With a mostScore of 1000 and 600 points so far, a party's claim of 2000 is stored as 1600,
  // while an event stores it as 1000.
  if (score > most) room.SetPlayerState({.userId = call.userId, .bytes = WithScore(*command.bytes, most)});
}

std::string HappeningGame::DealQuestions(Call& call, const Room& room, const std::vector<int64_t>& players) const {
  const Parameters& parameters = room.State().clientParameters;
  connector::QuestionsWithDifficulty wanted;
  wanted.CategoryId = NumberOf(parameters, "categoryId", 0);
  if (parameters.contains("categoryTag")) wanted.Tag = parameters.at("categoryTag");
  // At least one question is dealt, even if 0 or fewer are asked for.
  wanted.QuestionCount = std::clamp(NumberOf(parameters, "numberOfQuestions", 30), 1, int(LongestList));
  wanted.QuestionLevel = {0, 100};
  const std::string ratio = TextOf(parameters, "textToImageRatio");  // such as "0.9f"
  // "0.9f" is cut at the f and gives 0.9, which leaves a share of 0.1 for images. A ratio that
  // can't be read counts as 1, so no images are asked for.
  const double textShare = ParseDouble(ratio.substr(0, ratio.find('f'))).value_or(1);

  Json questions = Json::array();
  for (const RoomQuestion& drawn : RoomQuestions(call, _pool, room, players).Draw(wanted, 1 - textShare))
    questions.push_back(Write(drawn.question));
  RoomQuestions::Release(call, room);  // they wait for nobody: a player may never come to a round
  return JsonText({{"questions", std::move(questions)}});
}

}  // namespace vexmo::server
