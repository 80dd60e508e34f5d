#pragma once

#include "engine/objects/Component.h"
#include "questions/models/QuestionDataModel.h"
#include "questions/pictures/TextureDownloadData.h"

namespace vexmo::questions {

// Fetches the pictures of a round, one after the other. It goes on while its object is hidden.
class ImageQuestionTextureDownloadHelper : public Component {
 public:
  static bool ContainsImageQuestions(const QuestionList& questions);

  // Keeps what it has when room and round are the same as before.
  void TryDownloadAllImageQuestionsForRound(const QuestionList& questions, const std::string& roomId, int roundIndex,
                                            bool alwaysDownload = false);

  TextureDownloadData::Status GetDownloadStatus(int questionIndex) const;
  bool IsLoading(int questionIndex) const;
  SpriteRef GetTextureForQuestionIndex(int questionIndex) const;
  bool HasTextureForQuestion(int questionIndex) const { return GetTextureForQuestionIndex(questionIndex) != nullptr; }
  // Gives up after 10 seconds, with the broken picture, where the player has no way back.
  Routine WaitForDownloadToComplete(int questionIndex);
  void SwapImageData(int currentIndex, int nextIndex);  // for a mode that swaps two of its questions

  void OnDestroy() override { _downloading.Stop(); }

  static constexpr auto Fields() {
    using H = ImageQuestionTextureDownloadHelper;
    return FieldTable(Field("brokenUriTexture", &H::_brokenUriTexture),
                      Field("retryWaitTimeSeconds", &H::_retryWaitTimeSeconds), Field("hasWayBack", &H::_hasWayBack));
  }

 private:
  struct Download : TextureDownloadData {
    bool isWanted = false;
    std::string address;
  };

  bool Holds(int questionIndex) const { return questionIndex >= 0 && questionIndex < int(_downloads.size()); }
  SpriteRef BrokenPicture() const;
  Routine DownloadAll();
  Routine Fetch(std::shared_ptr<Download> download, int questionIndex);

  SpriteRef _brokenUriTexture;
  float _retryWaitTimeSeconds = 2;
  bool _hasWayBack = false;

  std::string _currentRoomId;
  int _currentRoundIndex = 0;
  std::vector<std::shared_ptr<Download>> _downloads;  // one a question; shared, since a swap may move the one under way
  RoutineHandle _downloading;
};

}  // namespace vexmo::questions
