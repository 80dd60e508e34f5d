/*
 * Turns a stored question into the record that the game receives, with addresses for its picture
 * if it has one.
 */
#include "server/content/StoredQuestion.h"

#include "server/content/Pictures.h"

namespace vexmo::server {

connector::QuestionWithDifficulty StoredQuestion::ToRecord(const Call& call) const {
  // A statement has a single wrong answer, so its Wrong2 and Wrong3 become empty strings instead
  // of reading past the end.
  const auto wrongAt = [this](size_t place) { return place < wrong.size() ? wrong[place] : ""; };
  // The id is sent as the revision too, and the answer statistics are stored under that number.
  connector::QuestionWithDifficulty record{.id = id,
                                           .RevisionId = id,
                                           .Type = picture.empty() ? "TEXT" : "IMAGE",
                                           .Question = question,
                                           .Correct = correct,
                                           .Wrong1 = wrongAt(0),
                                           .Wrong2 = wrongAt(1),
                                           .Wrong3 = wrongAt(2),
                                           .Stats = connector::QuestionStats{.PercentCorrect = percentCorrect}};
  if (picture.empty()) return record;
  const PictureAddresses at(call, picture);
  record.Image = {
      .Id = id, .IsCenter = true, .UrlLdpi = at.ldpi, .UrlMdpi = at.mdpi, .UrlHdpi = at.hdpi, .UrlXhdpi = at.xdpi};
  return record;
}

}  // namespace vexmo::server
