/*
 * Holds the parts that a turn is handed over in. Answers and category choices share a base, so a
 * turn can travel as one list of const pointers, in an order fixed by its payload type; the
 * virtual destructor lets them be deleted through that base. The field tables name what is written
 * out, and IsReady is in none of them.
 */
#pragma once

#include <memory>
#include <vector>

#include "duel/DuelRules.h"
#include "questions/models/AnswerDataModel.h"

namespace vexmo::duel {

// A part of a turn.
struct IClassicGamePayload {
  bool IsReady = false;  // complete; never written

  virtual ~IClassicGamePayload() = default;
};

// The answers to one round.
struct IClassicGameRoundPayload : IClassicGamePayload {
  int RoundIndex = 0;

  virtual int GetScore() const = 0;
};

using GamePayloads = std::vector<std::shared_ptr<const IClassicGamePayload>>;

struct Answer {
  int AnswerIndex = questions::AnswerIndex::None;
  int QuestionRevisionId = 0;  // of the variant that was shown

  bool IsGiven() const { return AnswerIndex != questions::AnswerIndex::None; }
  bool HasValidIndex() const { return AnswerIndex >= 0 && AnswerIndex < questions::AnswerIndex::Count; }
  bool IsTimeOutAnswer() const { return AnswerIndex == questions::AnswerIndex::TimeOut; }
  bool IsGenericErrorAnswer() const { return AnswerIndex == questions::AnswerIndex::GenericError; }
  // Asks for more than IsGiven(): the index must lie from 0 to below Count, or be a time-out or
  // generic error. A revision of 0, the default, passes.
  bool IsValid() const {
    return (HasValidIndex() || IsTimeOutAnswer() || IsGenericErrorAnswer()) && QuestionRevisionId >= 0;
  }

  static constexpr auto Fields() {
    return FieldTable(Field("answer", &Answer::AnswerIndex), Field("questionRevisionId", &Answer::QuestionRevisionId));
  }
};

struct SubmitAnswersPayload : IClassicGameRoundPayload {
  std::vector<Answer> Answers;

  int GetScore() const override;
  int CountGivenAnswers() const;
  bool HasAllAnswers() const;

  // The same names serve the submit_answers command and the turn kept on the device, as
  // ClassicRoundSaveData nests this type, so renaming one here changes both.
  static constexpr auto Fields() {
    using P = SubmitAnswersPayload;
    return FieldTable(Field("roundIndex", &P::RoundIndex), Field("answers", &P::Answers));
  }
};

struct SelectCategoryPayload : IClassicGamePayload {
  static constexpr int NoCategory = -1;

  int RoundIndex = 0;
  int CategoryId = NoCategory;

  static constexpr auto Fields() {
    using P = SelectCategoryPayload;
    return FieldTable(Field("roundIndex", &P::RoundIndex), Field("categoryId", &P::CategoryId));
  }
};

struct InvitePayload {
  int64_t Invitee = 0;

  static constexpr auto Fields() { return FieldTable(Field("invitee", &InvitePayload::Invitee)); }
};

// A round of a special quiz. A new one is of round -1, with three answers that aren't given.
struct PlayedTurnPayload : IClassicGameRoundPayload {
  std::vector<questions::AnswerDataModel> Answers{DuelRules::QuestionsPerRound};

  PlayedTurnPayload() { RoundIndex = -1; }
  static PlayedTurnPayload Empty() { return {}; }
  // Replaces the whole object, so IsReady goes back to false along with the round and the answers.
  void Reset() { *this = Empty(); }

  int GetScore() const override;

  static constexpr auto Fields() {
    using P = PlayedTurnPayload;
    return FieldTable(Field("RoundIndex", &P::RoundIndex), Field("Answers", &P::Answers));
  }
};

}  // namespace vexmo::duel
