#pragma once

#include "connector/records/Questions.h"
#include "server/core/Call.h"

namespace vexmo::server {

// A question as the files of server/data hold it.
struct StoredQuestion {
  int id = 0;
  std::string question, correct;
  std::vector<std::string> wrong;  // the most tempting one first
  int percentCorrect = 0;
  int category = 0;                 // where its file doesn't say
  std::string picture;              // of server/data/pictures; empty for a text question
  std::vector<std::string> about;   // what another question may be about too; the two don't meet in one round
  std::string explanation, source;  // a duel shows the two, text and address, to whoever doubts the answer

  connector::QuestionWithDifficulty ToRecord(const Call& call) const;

  static constexpr auto Fields() {
    using Q = StoredQuestion;
    return FieldTable(Field("id", &Q::id), Field("question", &Q::question), Field("correct", &Q::correct),
                      Field("wrong", &Q::wrong), Field("percentCorrect", &Q::percentCorrect),
                      Field("category", &Q::category), Field("picture", &Q::picture), Field("about", &Q::about),
                      Field("explanation", &Q::explanation), Field("source", &Q::source));
  }
};

}  // namespace vexmo::server
