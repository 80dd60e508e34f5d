/*
 * Moves between screens by reordering one list whose last entry is the current screen. Push
 * reaches BringUp, which hides the old screen and sets the model, and both it and Pop end in
 * ShowOnTop, which shows the screen and refreshes the back button.
 */
#include "privacy/navigation/NavigationController.h"

#include "engine/input/Input.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/texts/ZephLogger.h"

namespace vexmo::privacy {

namespace {
template <class... Values>
void Note(fmt::format_string<Values...> line, Values&&... values) {
  ZephLogger::Log(fmt::format(line, std::forward<Values>(values)...), "NavigationController");
}
}  // namespace

void NavigationController::LateUpdate() {
  if (Input::WentDown(Key::Escape)) Pop();
}

// The new column takes the logo's sibling index, which places it by the logo and not at the end of
// the parent.
GameObject& NavigationController::MakeColumn(const std::string& name) {
  const size_t place = GetTopSiblingIndex();
  GameObject& column = Instantiate(*_column, &Object());
  column.Name = name;
  column.SetSiblingIndex(place);
  return column;
}

void NavigationController::BringUp(ViewController& view, bool isKnown, ViewModelRef model) {
  if (&view == CurrentView()) {
    Note("Tryed to push View [{}] but it is already active", view.Name());
  } else {
    if (CurrentView()) CurrentView()->Hide();
    // The first screen on an empty stack becomes the root, also after ClearViewCache.
    if (_views.empty()) {
      _rootView = view;
      Note("Creating Root View as [{}]", view.Name());
    }
    if (isKnown)
      Note("Reactivating View [{}] as it is already in the stack", view.Name());
    else
      Note("Pushing View [{}] and also adding it to the Stack", view.Name());
  }
  // The model must be in place before Show, which reads its name and, in an ApiViewController,
  // compares its id with the cached one. A screen that is already current gets its new model this
  // way too.
  view.Model = std::move(model);
  ShowOnTop(view);
}

void NavigationController::ShowOnTop(ViewController& view) {
  // Taking the view out first keeps it from being listed twice.
  std::erase(_views, &view);
  _views.emplace_back(view);
  _scroll->StopMovement();
  _scroll->SetPosition({});
  view.Show();
  // Comes last and asks for the current view afresh, as Show may already have led on to another
  // screen.
  UpdateNavBar();
}

void NavigationController::Pop() {
  ViewController* const current = CurrentView();
  if (!current || _rootView == current) return ZephCenter::HelpCenter().Close();
  Note("Pop View [{}]", current->Name());
  current->Hide();
  // Must be found before the rotation, which changes what stands second to last.
  ViewController& previous = *PreviousView();
  // The screen that is left goes to the front, where it is kept for reuse. With [A, B, C], leaving
  // C gives [C, A, B], and ShowOnTop(B) keeps B last.
  std::rotate(_views.begin(), _views.end() - 1, _views.end());
  Note("Pop complete > Activating View [{}]", previous.Name());
  ShowOnTop(previous);
}

void NavigationController::SetRootView(ViewController& view) {
  _rootView = view;
  Note("Setting Root View as [{}]", view.Name());
  UpdateNavBar();
}

void NavigationController::UpdateNavBar() {
  _rootView == CurrentView() ? NavBar().HideBackButton() : NavBar().ShowBackButton();
}

void NavigationController::ClearViewCache() {
  Note("Clearing views cache, views in stack: {}", _views.size());
  for (; !_views.empty(); _views.pop_back())
    if (_views.back()) _views.back()->Object().DestroyAtOnce();
  Note("Views cache cleared");
}

const Register<NavigationController> registered;

}  // namespace vexmo::privacy
