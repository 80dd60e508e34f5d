/*
 * Shows the special quizzes as tabbed pages, first from the cache and then from the backend.
 * SetModel builds what the cache can give, and WillShow starts a request, with at most one under
 * way. Both results pass through BuildPages, which keeps one model for each page tag in _models,
 * so a second build renews known pages and adds only new ones. FillPage looks up the model by tag
 * whenever the displayer changes page.
 */
#include "backend/HubModules.h"
#include "duel/view/OnGameViewChanged.h"
#include "engine/core/DelayedCall.h"
#include "engine/core/Log.h"
#include "engine/objects/Template.h"
#include "platform/ScreenReader.h"
#include "quizzes/lists/EventsViewModel.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "ui/navigation/UINavBar.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::quizzes {
namespace {

using platform::ScreenReader;
using services::Broadcaster;

// The longest that a request may keep the screen reader paused.
constexpr double LongestSilence = 3;

// The module is used without a check, so it must be registered before this screen is set up.
VexmoSpecialQuizzesMethods& Quizzes() { return *backend::FindModule<VexmoSpecialQuizzesMethods>(); }

// All special quizzes: a page for those that are open, and one for each year of the others.
class EventsMainViewController : public ui::UIViewController {
 public:
  void Awake() override {
    _pageDisplayer->OnPageChangedVC.Add({this, &EventsMainViewController::FillPage});
    OnWillShow.Add({this, &EventsMainViewController::WillShow});
  }

  void SetModel(const ui::ViewModelRef&) override {
    const bool isUpToDate = Quizzes().HasUpToDateCache();
    // An outdated cache is still worth showing when it holds an open quiz. The loader then stays
    // on until the request is done.
    if (isUpToDate || Quizzes().HasAvailableQuizInCache()) BuildPages(Quizzes().GetCachedQuizzes());
    _loader->SetActive(!isUpToDate);
    // With pages on screen the loader moves below them; with none it keeps its own place.
    if (!_models.empty()) _loader->Transform().AnchoredPosition = _loaderBelowPage;
  }

  void Navigateback(bool triggeredByAndroidBack) override {
    // The counterpart of the message in WillShow: listeners hear true when the screen opens and
    // false when the player goes back.
    Broadcaster::Publish(duel::OnGameViewChanged{.Activated = false});
    UIViewController::Navigateback(triggeredByAndroidBack);
  }

  static constexpr auto Fields() {
    using C = EventsMainViewController;
    return ExtendFields<UIViewController>(Field("pages", &C::_pageDisplayer), Field("navBar", &C::_navBar),
                                          Field("page", &C::_pageTemplate), Field("prototypes", &C::_prototypes),
                                          Field("loader", &C::_loader), Field("loaderBelowPage", &C::_loaderBelowPage));
  }

 private:
  void WillShow() {
    Broadcaster::Publish(duel::OnGameViewChanged{.Activated = true});
    // Sets the flag and reads its old value in one step, so showing the screen again during a
    // request starts no second one. The flag is cleared when the request ends.
    if (std::exchange(_isFetching, true)) return;
    ScreenReader::Get().Pause();
    if (ScreenReader::Get().IsEnabled()) ScreenReader::Get().Speak(services::Localisation::Text("GENERAL_LOADING"));
    // It captures nothing, which is why it can run without the screen. Both the timer and the
    // answer call it, and whichever comes first ends the pause.
    const auto resume = [] { ScreenReader::Get().Resume(); };  // also when this screen is gone
    DelayedCall::After(LongestSilence, resume);                // a lost line may take its time
    Quizzes()
        .RequestAllQuizzes(false)
        .Finally(resume)
        .Then(this, [this](const std::vector<QuizRef>& quizzes) { BuildPages(quizzes); })
        .Catch([](const std::exception& error) { Log::Warning("The quizzes did not come: {}", error.what()); })
        .Finally(this, [this] {
          // Follows the Catch, so it runs after success and failure alike: a failed request can be
          // repeated the next time the screen shows.
          _isFetching = false;
          _loader->SetActive(false);
        });
  }

  void BuildPages(const std::vector<QuizRef>& quizzes) {
    const size_t pagesBefore = _models.size();
    // The second value is true only for a new key. If the cache gave page 2023 and the answer
    // brings 2023 and 2022, the first gets a new model and only 2022 gets a new page. A page whose
    // key no longer comes keeps its old model.
    for (const auto& model : EventsViewModel::PagesOf(quizzes))
      if (_models.insert_or_assign(model->Key, model).second) AddPage(model->Key);
    // Only new pages rebuild the tabs and lead back to the first page. When just the contents
    // changed, the player stays on the current page.
    if (_models.size() > pagesBefore) {
      _navBar->Refresh();
      _pageDisplayer->ShowIndex(0);
    }
    // The page in view may still show a model that was just replaced, and no page change will
    // refresh it.
    FillPage(_pageDisplayer->GetCurrentView());
  }

  // The displayer shows a copy of it, which gets its model each time it slides in.
  void AddPage(const std::string& key) {
    UIViewController& page = Instantiate(*_pageTemplate, _prototypes.Get());
    page.Object().Name = key;
    // The tag is the link between a page and its entry in _models.
    page.SetTag(key);
    page.SetViewNameOverride(key);
    _pageDisplayer->AddPage(page);
  }

  void FillPage(UIViewController* page) {
    // Null means that no page is in view. A tag without a model makes at() throw, so BuildPages
    // stores the model before it adds the page.
    if (page) page->SetModel(_models.at(page->GetTag()));
  }

  Ref<ui::UIPageDisplayer> _pageDisplayer;
  Ref<ui::UINavBar> _navBar;
  Ref<UIViewController> _pageTemplate;
  Ref<GameObject> _prototypes;
  Ref<ui::LoaderSmall> _loader;
  Vector2 _loaderBelowPage{0, -315};

  std::map<std::string, std::shared_ptr<EventsViewModel>> _models;  // by the pages' tags
  bool _isFetching = false;
};

}  // namespace

const Register<EventsMainViewController> registered;

}  // namespace vexmo::quizzes
