/*
 * Keeps one cached list of special quizzes in step with the server and answers the questions of
 * lists and rounds from it. What the server sends passes through AsKept or a constructor to get
 * its type, and IsAhead then decides whether it may take the place of a kept quiz, because answers
 * count here before their upload is confirmed. Changes raise the state version. Logging out
 * empties the list and lifts the wait between requests.
 */
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "account/state/DismissedIdsExtensions.h"
#include "backend/HubModules.h"
#include "duel/lists/HomeViewGameCellData.h"
#include "economy/GameBalanceConfig.h"
#include "quizzes/special/UnlockableQuizDataModel.h"
#include "quizzes/special/VexmoSpecialQuizzesRequests.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::quizzes {

namespace {

using Quizzes = VexmoSpecialQuizzesMethods::Quizzes;

std::string Locale() { return services::VXLanguageHelper::GetCurrentLocale(); }

void LogFailure(const std::exception& error) { Log::Error("[VexmoSpecialQuizzesMethods] {}", error.what()); }

const SpecialQuizDataModel& QuizOf(const GetQuizResponse& answer) {
  if (!answer.Quiz) throw std::runtime_error("The answer holds no quiz");
  return *answer.Quiz;
}

bool IsUnlockable(const SpecialQuizDataModel& quiz) { return dynamic_cast<const UnlockableQuizDataModel*>(&quiz); }

// The server knows more of a quiz when it comes round again, another device plays it, or others have finished it. It
// knows less while answers are on their way. Of a round that two devices have played it keeps the first answers.
bool IsAhead(const SpecialQuizDataModel& told, const SpecialQuizDataModel& kept) {
  // Only the chosen answers are compared, not what else an answer record holds.
  const auto answersOf = [](const SpecialQuizDataModel& quiz) {
    std::vector<int> answers;
    for (const auto& each : quiz.GetAnswers()) answers.push_back(int(each.answer));
    return answers;
  };
  // Tuples compare from left to right, so a later publication day wins even with fewer answers:
  // day 2 with 0 answers is ahead of day 1 with 18. On the same day 6 answers beat 3, then having
  // given up beats not having done so, and last the larger number of players wins.
  const auto progress = [](const SpecialQuizDataModel& quiz) {
    return std::tuple(quiz.publicationDateRange.lower.Date(), quiz.GetAnswersCount(), quiz.HasGivenUp(),
                      quiz.numberOfPlayers);
  };
  // The second case is for equally long but different answers, such as 1, 2, 0 told and 1, 3, 0
  // kept: there the server's are taken.
  return progress(told) > progress(kept) ||
         (told.GetAnswersCount() == kept.GetAnswersCount() && answersOf(told) != answersOf(kept));
}

}  // namespace

Promise<Quizzes> VexmoSpecialQuizzesMethods::RequestAvailableQuizzes() {
  const double now = Clock::SinceStart();
  // While a request runs, or too soon after the last one began, the cache answers: with the whole
  // kept list if at least one quiz in it is open, else with an empty list. With a spacing of 600,
  // a request at 500 seconds holds back the next one until 1100.
  if (_isRequestingAvailable || (_lastAvailableRefresh && now - *_lastAvailableRefresh < _availableSpacingSeconds))
    return Promise<Quizzes>::Resolved(HasAvailableQuizInCache() ? GetCachedQuizzes() : Quizzes());

  _isRequestingAvailable = true;
  // Set when the request starts, so a failed one also uses up the spacing.
  _lastAvailableRefresh = now;
  // The mark that RequestSuccessors compares with later.
  _endedAtRefresh = CountEnded();
  const auto addNew = [this](const GetAvailableQuizzesResponse& answer) {
    const Quizzes quizzes = QuizzesOf(answer);
    // The overwrite is tried only when the add returns false, and it needs the told quiz to be
    // ahead. The returned list holds the server's versions even where a kept one stayed.
    for (const QuizRef& quiz : quizzes) TryAdd(quiz) || TryOverwriteCache(quiz);
    if (answer.Quizzes) services::StateVersion::Raise();
    return quizzes;
  };
  // Finally clears the flag on failure as well, otherwise one failed request would block all later
  // ones until the next login.
  return Requests()
      .GetQuizzes(Locale(), true)
      .Finally(this, [this] { _isRequestingAvailable = false; })
      .Then(this, addNew)
      .Catch(LogFailure);
}

std::ptrdiff_t VexmoSpecialQuizzesMethods::CountEnded() const {
  return std::ranges::count_if(TryGetCachedQuizzes(), &SpecialQuizDataModel::IsExpired);
}

void VexmoSpecialQuizzesMethods::RequestSuccessors() {
  // Nothing is asked before a first refresh has set the mark. If 2 quizzes had ended then and 3
  // have now, a new list is due, though the spacing still applies. The failure is already logged,
  // so the empty handler just ends the chain.
  if (_lastAvailableRefresh && CountEnded() > _endedAtRefresh) RequestAvailableQuizzes().Catch([](const auto&) {});
}

Promise<Quizzes> VexmoSpecialQuizzesMethods::RequestAllQuizzes(bool forceRefresh) {
  // Tells announce whether the server sent a list. It stays false when fetch doesn't run or the
  // answer holds no list, and then no state version is raised. It is shared because the callbacks
  // can run after this function has returned.
  const auto isRefreshed = std::make_shared<bool>(false);
  const auto fetch = [&] {
    return Requests()
        .GetQuizzes(Locale(), false)
        .Then(this, [this, isRefreshed](const GetAvailableQuizzesResponse& answer) {
          *isRefreshed = answer.Quizzes.has_value();
          return std::make_shared<Quizzes>(*isRefreshed ? MergedWithCache(QuizzesOf(answer)) : Quizzes());
        });
  };
  const auto announce = [isRefreshed](const std::shared_ptr<Quizzes>& quizzes) {
    if (*isRefreshed) services::StateVersion::Raise();
    return *quizzes;
  };
  return _cache.Get(forceRefresh, fetch).Then(this, announce).Catch(LogFailure);
}

// The list knows no quizzes that a level has opened.
Quizzes VexmoSpecialQuizzesMethods::MergedWithCache(Quizzes told) const {
  // A kept quiz stays unless the server's version is ahead: with 6 answers here and 3 told, the 6
  // survive. An ordinary quiz that the server no longer lists drops out.
  for (const QuizRef& kept : TryGetCachedQuizzes()) {
    // Searched anew for each kept quiz, since push_back can invalidate iterators into the list.
    const auto found = std::ranges::find(told, kept->quizId, &SpecialQuizDataModel::quizId);
    if (found != told.end() && !IsAhead(**found, *kept)) *found = kept;
    if (found == told.end() && IsUnlockable(*kept)) told.push_back(kept);
  }
  return told;
}

Promise<QuizRef> VexmoSpecialQuizzesMethods::RequestQuiz(const std::string& quizId) {
  return Merge(Requests().GetQuiz(quizId, Locale()));
}

Promise<QuizRef> VexmoSpecialQuizzesMethods::RequestUnlockableQuiz(const std::string& quizId) {
  const auto keep = [this](const GetQuizResponse& answer) {
    // Built as unlockable directly, because AsKept would make a plain quiz of one that isn't kept
    // yet.
    const QuizRef quiz = std::make_shared<UnlockableQuizDataModel>(QuizOf(answer));
    if (TryAdd(quiz) || TryOverwriteCache(quiz)) services::StateVersion::Raise();
    return quiz;
  };
  return Requests().GetQuiz(quizId, Locale()).Then(this, keep).Catch(LogFailure);
}

Promise<QuizRef> VexmoSpecialQuizzesMethods::SubmitQuizAnswers(const std::string& quizId, const QuizAnswers& answers,
                                                               bool gaveUp) {
  // The kept object is changed in place, so whoever shares it sees the answers before the upload
  // is done. An unlockable quiz reads its answers from the private document, which isn't touched
  // here; SetAnswers adds them there.
  if (const QuizRef quiz = TryGetQuizFromCache(quizId)) {
    if (!quiz->answers) quiz->answers.emplace();
    quiz->answers->answers = answers;
    quiz->answers->giveUp = gaveUp;
    // A partial set of answers leaves the finish date alone.
    if (answers.size() == SpecialQuizDataModel::QuestionsPerQuiz)
      quiz->answers->finishDate = Clock::UtcNow().ToString(questions::SpecialQuizAnswerDataModel::TimePattern);
    services::StateVersion::Raise();
  }
  // Sent even when the quiz isn't kept. Merge lets the reply replace the kept quiz only if it is
  // ahead, so a late reply that knows 3 answers can't undo 6 given meanwhile.
  return Merge(Requests().UploadQuizAnswers(gaveUp, answers, quizId, Locale()));
}

Promise<QuizRef> VexmoSpecialQuizzesMethods::Merge(const Promise<GetQuizResponse>& answer) {
  const auto merge = [this](const GetQuizResponse& answer) {
    const QuizRef quiz = AsKept(QuizOf(answer));
    if (TryOverwriteCache(quiz)) services::StateVersion::Raise();
    // The caller gets the server's version even where the kept one stays, so the two may differ in
    // their answers.
    return quiz;
  };
  return answer.Then(this, merge).Catch(LogFailure);
}

QuizRef VexmoSpecialQuizzesMethods::AsKept(const SpecialQuizDataModel& told) const {
  const QuizRef kept = Find(told.quizId);
  // The type must carry over: a plain copy of an unlockable quiz would no longer read its progress
  // from the private document, and MergedWithCache would drop it when the list lacks it.
  return kept && IsUnlockable(*kept) ? std::make_shared<UnlockableQuizDataModel>(told)
                                     : std::make_shared<SpecialQuizDataModel>(told);
}

Quizzes VexmoSpecialQuizzesMethods::QuizzesOf(const GetAvailableQuizzesResponse& answer) const {
  Quizzes quizzes;
  for (const SpecialQuizDataModel& quiz : answer.Quizzes.Items()) quizzes.push_back(AsKept(quiz));
  return quizzes;
}

bool VexmoSpecialQuizzesMethods::TryAdd(const QuizRef& quiz) {
  return _cache.TryAddNewItem(quiz, [&](const QuizRef& cached) { return cached->quizId == quiz->quizId; });
}

bool VexmoSpecialQuizzesMethods::TryOverwriteCache(const QuizRef& told) {
  // Set before the quiz goes into the cache, so that it doesn't stand there without its
  // configuration. The lookup goes by name, not by id.
  told->SetCustomConfig(GetCustomConfig(told->name));
  return _cache.OverwriteItem(
      told, [&](const QuizRef& kept) { return kept->quizId == told->quizId && IsAhead(*told, *kept); }, true);
}

QuizRef VexmoSpecialQuizzesMethods::Find(const std::string& quizId) const {
  for (const QuizRef& quiz : TryGetCachedQuizzes())
    if (quiz->quizId == quizId) return quiz;
  return nullptr;
}

QuizRef VexmoSpecialQuizzesMethods::TryGetQuizFromCache(const std::string& quizId) const {
  const QuizRef quiz = Find(quizId);
  // Looked up again on each call, so a configuration that has changed since the quiz was stored
  // takes effect.
  if (quiz) quiz->SetCustomConfig(GetCustomConfig(quiz->name));
  return quiz;
}

bool VexmoSpecialQuizzesMethods::HasAvailableQuizInCache() const {
  return std::ranges::any_of(TryGetCachedQuizzes(), &SpecialQuizDataModel::IsAvailable);
}

Quizzes VexmoSpecialQuizzesMethods::TryGetCompletedQuizzes() const {
  // Works on a copy, as erasing from the cached list itself would lose quizzes. The quizzes in the
  // copy are still the shared ones.
  Quizzes quizzes = GetCachedQuizzes();
  std::erase_if(quizzes, [](const QuizRef& quiz) { return !quiz->HasCompleted(); });
  return quizzes;
}

Quizzes VexmoSpecialQuizzesMethods::TryGetQuizzesWithProgress(bool includeCompleted) const {
  Quizzes quizzes = GetCachedQuizzes();
  std::erase_if(quizzes, [&](const QuizRef& quiz) {
    return !quiz->HasProgress() || (!includeCompleted && quiz->HasCompleted());
  });
  return quizzes;
}

QuizAnswers VexmoSpecialQuizzesMethods::TryGetCurrentAnswers(const std::string& quizId) const {
  const QuizRef quiz = Find(quizId);
  return quiz ? quiz->GetAnswers() : QuizAnswers();
}

bool VexmoSpecialQuizzesMethods::HasCompleted(const std::string& quizId) const {
  const QuizRef quiz = Find(quizId);
  return quiz && quiz->HasCompleted();
}

duel::ClassicGameStatusEnum VexmoSpecialQuizzesMethods::GetGameStatus(const std::string& quizId) const {
  // A quiz that isn't kept counts as ongoing.
  return HasCompleted(quizId) ? duel::ClassicGameStatusEnum::Finished : duel::ClassicGameStatusEnum::OnGoing;
}

int VexmoSpecialQuizzesMethods::TryGetCurrentRoundIndex(const std::string& quizId) const {
  const QuizRef quiz = Find(quizId);
  // Here -1 stands for a quiz that isn't kept.
  return quiz ? quiz->TryGetCurrentRoundIndex() : -1;
}

std::optional<duel::SpecialQuizCustomConfig> VexmoSpecialQuizzesMethods::GetCustomConfig(
    const std::string& quizName) const {
  using duel::SpecialQuizCustomConfigs;
  return backend::ClientProperty<SpecialQuizCustomConfigs>(SpecialQuizCustomConfigs::key).GetConfig(quizName);
}

std::optional<duel::HomeViewGameData> VexmoSpecialQuizzesMethods::GetGameData(const std::string& quizId,
                                                                              Action<const std::string&> onClick,
                                                                              duel::ClassicCellType cellType) const {
  const QuizRef quiz = Find(quizId);
  if (!quiz) return std::nullopt;
  return duel::HomeViewGameData{.Type = duel::GameBehaviourType::ClassicSpecial,
                                .RoundIndex = quiz->TryGetCurrentRoundIndex(),
                                .LocalUser = account::VexmoUserExtensions::GetLocalUser(),
                                .OpponentUser = quiz->GetOpponentUser(),
                                .GameStatus = GetGameStatus(quizId),
                                .TimeText = quiz->GetExpiresInText(),
                                .HeaderText = quiz->name,
                                .InfoText = quiz->subName.value_or(Terms::start_who_the_most()),
                                .IsLocalUserTurn = true,
                                .Action = std::move(onClick),
                                .IsExpired = quiz->IsExpired(),
                                .RoomID = quizId,
                                .CellType = cellType};
}

std::shared_ptr<duel::HomeViewGameCellData> VexmoSpecialQuizzesMethods::GetCellData(
    const std::string& quizId, Action<const std::string&> onClick, Colour primaryColor, Colour secondaryColor,
    duel::ClassicCellType cellType) const {
  // The handler is moved into the game data and reaches the cell from there.
  const auto game = GetGameData(quizId, std::move(onClick), cellType);
  if (!game) return nullptr;
  const auto cell = std::make_shared<duel::HomeViewGameCellData>(*game);
  cell->PrimaryColor = primaryColor;
  cell->SecondaryColor = secondaryColor;
  return cell;
}

void VexmoSpecialQuizzesMethods::DismissCompleted() {
  auto& state = account::PrivateState();
  // Gathered with |= and not with ||, which would skip the remaining quizzes after the first new
  // one.
  bool isAnyNew = false;
  for (const QuizRef& quiz : TryGetCompletedQuizzes())
    if (quiz->IsExpired())
      isAnyNew |=
          account::DismissedIdsExtensions::TryAddToDismissed(state.ClassicSpecial().DismissedQuizzes, quiz->quizId);
  // Without a new id the document is neither saved nor announced.
  if (!isAnyNew) return;
  state.Save(true);
  services::StateVersion::Raise();
}

void VexmoSpecialQuizzesMethods::LogQuizzes(const Quizzes& quizzes) {
  for (const QuizRef& quiz : quizzes) {
    const std::string text = quiz->ToString();
    // The first match wins, so the order matters: a completed quiz that is still open is logged as
    // already played, not as available.
    if (!quiz->IsValid())
      Log::Information("<color=#FF0000>Invalid quiz: {}</color>", text);
    else if (quiz->HasCompleted())
      Log::Information("<color=#FF9900>Already played: {}</color>", text);
    else if (quiz->HasProgress())
      Log::Information("<color=#00FFFF>Has progress: {}</color>", text);
    else if (quiz->IsAvailable())
      Log::Information("<color=#00FF00>Is available: {}</color>", text);
    else
      Log::Information(text);
  }
}

void VexmoSpecialQuizzesMethods::Init(const backend::VantorMethodsParams& params) {
  VantorMethods::Init(params);
  _isRequestingAvailable = false;
  ReadSpacing();
}

void VexmoSpecialQuizzesMethods::OnLogin(const backend::LoginResult&) {
  const Action<const connector::Settings&> listener(this, &VexmoSpecialQuizzesMethods::OnSettings);
  // Removed before it is added, so that logging in again doesn't leave the listener registered
  // twice.
  QueueExecutor().UnsubscribeFromRequests<connector::RequestSettings>(listener);
  QueueExecutor().ListenToRequests<connector::RequestSettings>(listener);
}

void VexmoSpecialQuizzesMethods::OnLogout(bool) {
  _cache.Clear();
  _isRequestingAvailable = false;
  // Lets the first request after the next login go out at once. The count of ended quizzes needs
  // no reset, since RequestSuccessors doesn't look at it until a new refresh has set it.
  _lastAvailableRefresh.reset();
}

VexmoSpecialQuizzesRequests VexmoSpecialQuizzesMethods::Requests() const {
  return VexmoSpecialQuizzesRequests(QueueExecutor());
}

void VexmoSpecialQuizzesMethods::ReadSpacing() {
  // Without a balance configuration the last value stays, at first the default of 600.
  if (const auto balance = economy::GameBalanceConfig::TryGet())
    _availableSpacingSeconds = balance->AvailableSpecialQuizzesCacheRefreshDelay;
}

const Register<VexmoSpecialQuizzesMethods> registered;

}  // namespace vexmo::quizzes
