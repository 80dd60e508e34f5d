#pragma once

#include "backend/VantorMethods.h"
#include "connector/records/Settings.h"
#include "quizzes/special/SpecialQuizDataModel.h"
#include "services/caching/PromiseListCaching.h"

namespace vexmo::duel {
enum class ClassicCellType;
struct HomeViewGameCellData;
struct HomeViewGameData;
}  // namespace vexmo::duel

namespace vexmo::quizzes {

struct GetAvailableQuizzesResponse;
struct GetQuizResponse;
class VexmoSpecialQuizzesRequests;

// Fetches special quizzes, keeps all that this login has seen, and uploads the player's answers. A failed request is
// logged and rejects its promise.
class VexmoSpecialQuizzesMethods : public backend::VantorMethods {
 public:
  using Quizzes = std::vector<QuizRef>;

  // Those that are open now. The server is asked only every so often.
  Promise<Quizzes> RequestAvailableQuizzes();
  // Of those that have ended since then.
  void RequestSuccessors();
  Promise<Quizzes> RequestAllQuizzes(bool forceRefresh = false);  // replaces what is kept, but for what is ahead of it
  Promise<QuizRef> RequestQuiz(const std::string& quizId);
  Promise<QuizRef> RequestUnlockableQuiz(const std::string& quizId);
  // All answers so far. They count here at once.
  Promise<QuizRef> SubmitQuizAnswers(const std::string& quizId, const QuizAnswers& answers, bool gaveUp);

  QuizRef TryGetQuizFromCache(const std::string& quizId) const;  // with its custom configuration
  bool HasQuizInCache(const std::string& quizId) const { return Find(quizId) != nullptr; }
  bool HasAvailableQuizInCache() const;
  bool HasCache() const { return _cache.HasCachedData(); }
  bool HasUpToDateCache() const { return HasCache() && !_cache.IsCacheOutdated(); }
  bool IsRefreshing() const { return _cache.IsRefreshing(); }
  Quizzes GetCachedQuizzes() const { return TryGetCachedQuizzes(); }
  const Quizzes& TryGetCachedQuizzes() const { return *_cache.GetCachedData(); }
  Quizzes TryGetCompletedQuizzes() const;
  Quizzes TryGetQuizzesWithProgress(bool includeCompleted) const;

  QuizAnswers TryGetCurrentAnswers(const std::string& quizId) const;
  bool HasCompleted(const std::string& quizId) const;
  duel::ClassicGameStatusEnum GetGameStatus(const std::string& quizId) const;
  int TryGetCurrentRoundIndex(const std::string& quizId) const;
  std::optional<duel::SpecialQuizCustomConfig> GetCustomConfig(const std::string& quizName) const;

  // A quiz as the lists show it; none for one that isn't kept. A tap is told the quiz's id.
  std::optional<duel::HomeViewGameData> GetGameData(const std::string& quizId, Action<const std::string&> onClick,
                                                    duel::ClassicCellType cellType) const;
  std::shared_ptr<duel::HomeViewGameCellData> GetCellData(const std::string& quizId, Action<const std::string&> onClick,
                                                          Colour primaryColor, Colour secondaryColor,
                                                          duel::ClassicCellType cellType) const;

  void DismissCompleted();  // those that have expired
  static void LogQuizzes(const Quizzes& quizzes);

  void Init(const backend::VantorMethodsParams& params) override;
  void OnLogin(const backend::LoginResult&) override;
  void OnLogout(bool clearPersistence) override;

 private:
  VexmoSpecialQuizzesRequests Requests() const;
  QuizRef Find(const std::string& quizId) const;
  QuizRef AsKept(const SpecialQuizDataModel& told) const;  // of the same type
  Quizzes QuizzesOf(const GetAvailableQuizzesResponse& answer) const;
  Quizzes MergedWithCache(Quizzes told) const;
  bool TryAdd(const QuizRef& quiz);
  bool TryOverwriteCache(const QuizRef& told);
  Promise<QuizRef> Merge(const Promise<GetQuizResponse>& answer);
  std::ptrdiff_t CountEnded() const;
  void ReadSpacing();
  void OnSettings(const connector::Settings&) { ReadSpacing(); }

  services::PromiseListCaching<QuizRef> _cache{300, "specialQuizzesCache"};
  bool _isRequestingAvailable = false;
  std::optional<double> _lastAvailableRefresh;
  std::ptrdiff_t _endedAtRefresh = 0;
  int _availableSpacingSeconds = 600;
};

}  // namespace vexmo::quizzes
