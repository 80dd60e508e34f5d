/*
 * Downloads the pictures of a round's image questions one at a time and keeps them by question
 * index. TryDownloadAllImageQuestionsForRound builds one Download per question and starts
 * DownloadAll, which hands the first one still due to Fetch until none is left. A Download is due
 * while it is wanted and has no Texture, so Texture, not DownloadStatus, decides whether it is
 * tried again. Callers poll by index or await WaitForDownloadToComplete, which watches the same
 * Texture.
 */
#include "questions/pictures/ImageQuestionTextureDownloadHelper.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/net/HttpRequest.h"
#include "services/extensions/StringExtensions.h"
#include "services/images/DecodeAside.h"
#include "services/images/TextureDownloadUtils.h"
#include "services/routines/RoutineRunner.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::questions {

namespace {

using Status = TextureDownloadData::Status;

constexpr double LongestWait = 10;

// Plain http to another machine is refused, however often it is tried.
bool CanBeReached(const std::string& address) {
  return services::IsValidUri(address) && (address.starts_with("https:") || HttpRequest::IsOnThisMachine(address));
}

// Leaves sprite untouched on failure: a status such as 404 is thrown and caught right here, so the
// caller judges by the sprite alone.
Routine ReadPicture(const HttpRequest& request, SpriteRef& sprite) {
  try {
    if (request.Status() >= 400) throw std::runtime_error(fmt::format("HTTP status {}", request.Status()));
    Bitmap picture;
    co_await services::DecodeAside(request.Body(), picture);
    sprite = Sprite::FromBitmap(std::move(picture));
  } catch (const std::exception& error) {
    Log::Error("ImageQuestion:{}", error.what());
  }
}

}  // namespace

bool ImageQuestionTextureDownloadHelper::ContainsImageQuestions(const QuestionList& questions) {
  return std::ranges::any_of(questions, [](const auto& each) { return each.image || each.IsImageQuestion(); });
}

void ImageQuestionTextureDownloadHelper::TryDownloadAllImageQuestionsForRound(const QuestionList& questions,
                                                                              const std::string& roomId, int roundIndex,
                                                                              bool alwaysDownload) {
  // An empty list never counts as already loaded, so a round that had no pictures is looked at
  // again.
  if (!alwaysDownload && !_downloads.empty() && roomId == _currentRoomId && roundIndex == _currentRoundIndex) return;
  _downloading.Stop();
  _downloads.clear();
  if (!ContainsImageQuestions(questions)) return;

  _currentRoomId = roomId;
  _currentRoundIndex = roundIndex;
  const auto density = ImageQuality(services::TextureDownloadUtils::GetDpiForDevice());
  for (const QuestionDataModel& question : questions) {
    // Questions without a picture get an entry too, which keeps the list's indexes equal to the
    // question indexes.
    Download& download = *_downloads.emplace_back(std::make_shared<Download>());
    download.isWanted = question.IsImageQuestion();
    if (download.isWanted && question.image) download.address = question.image->GetUriForResolution(density);
  }
  _downloading = services::RoutineRunner::Run(DownloadAll());
}

Routine ImageQuestionTextureDownloadHelper::DownloadAll() {
  const auto isDue = [](const std::shared_ptr<Download>& each) { return each->isWanted && !each->Texture; };
  const Ref<Component> self = this;  // one that was never shown hears nothing of its end
  while (self) {
    // Searched from the start each time: a network error leaves Texture empty, so the same
    // question comes up again before later ones get their turn.
    const auto next = std::ranges::find_if(_downloads, isDue);
    if (next == _downloads.end()) break;
    co_await Fetch(*next, int(next - _downloads.begin()));
  }
}

Routine ImageQuestionTextureDownloadHelper::Fetch(std::shared_ptr<Download> download, int questionIndex) {
  // These two are read before the first wait, so nothing after it touches the component's own
  // fields.
  const SpriteRef broken = BrokenPicture();
  const float retryWait = _retryWaitTimeSeconds;
  download->DownloadStatus = Status::Loading;

  if (CanBeReached(download->address)) {
    HttpRequest request = HttpRequest::Get(download->address);
    Until isDone([&request] { return request.Done(); });
    co_await isDone;
    if (request.Error()) {
      Log::Error("ImageQuestion:{}", request.ErrorMessage());
      Log::Error("ImageQuestion [{}]: No connection, retry.", questionIndex);
      download->DownloadStatus = Status::ErrorNetwork;
      co_await Seconds{retryWait};
      // Returns with Texture still null, which is what makes DownloadAll pick this one again.
      co_return;
    }
    co_await ReadPicture(request, download->Texture);
  }

  download->DownloadStatus = download->Texture ? Status::Completed : Status::ErrorBrokenURI;
  if (download->Texture) co_return;
  Log::Error("ImageQuestion [{}]: HTTP Error.", questionIndex);
  // Filling Texture ends the tries for this question, while its status stays ErrorBrokenURI.
  download->Texture = broken;
}

Status ImageQuestionTextureDownloadHelper::GetDownloadStatus(int questionIndex) const {
  return Holds(questionIndex) ? _downloads[questionIndex]->DownloadStatus : Status::Loading;
}

bool ImageQuestionTextureDownloadHelper::IsLoading(int questionIndex) const {
  return GetDownloadStatus(questionIndex) == Status::Loading;
}

SpriteRef ImageQuestionTextureDownloadHelper::GetTextureForQuestionIndex(int questionIndex) const {
  return Holds(questionIndex) ? _downloads[questionIndex]->Texture : nullptr;
}

Routine ImageQuestionTextureDownloadHelper::WaitForDownloadToComplete(int questionIndex) {
  const Ref<Component> self = this;
  const double end = Clock::WatchedTime() + LongestWait;
  while (self && !HasTextureForQuestion(questionIndex)) {
    // At the limit the broken picture also keeps DownloadAll from picking this question later, but
    // a fetch already under way can still replace it. With _hasWayBack set there is no limit.
    if (!_hasWayBack && Clock::WatchedTime() > end) {
      if (Holds(questionIndex)) _downloads[questionIndex]->Texture = BrokenPicture();
      co_return;
    }
    co_await NextFrame();
  }
}

SpriteRef ImageQuestionTextureDownloadHelper::BrokenPicture() const {
  return _brokenUriTexture ? _brokenUriTexture : Sprite::Named("Question/broken-picture");
}

void ImageQuestionTextureDownloadHelper::SwapImageData(int currentIndex, int nextIndex) {
  if (_downloads.empty()) return;
  // Only the pointers change places, so a fetch under way fills the same Download and its picture
  // turns up at the new index.
  if (Holds(currentIndex) && Holds(nextIndex)) return std::swap(_downloads[currentIndex], _downloads[nextIndex]);
  tracking::CrashReportModule::Log(
      fmt::format("Trying to swap {} with {} with buffer size {}", currentIndex, nextIndex, _downloads.size()));
  tracking::CrashReportModule::LogException(std::out_of_range("SwapImageData failed"));
}

const Register<ImageQuestionTextureDownloadHelper> registered;

}  // namespace vexmo::questions
