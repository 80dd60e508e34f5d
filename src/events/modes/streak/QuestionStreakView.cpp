/*
 * Drives the screen of a streak run. SetModel takes the view model, shows the loader and
 * subscribes to state changes and to the arrival of questions. When the questions arrive, the
 * content replaces the loader and the container starts the flow with a category name and logo. In
 * a run scored by time the container also reports each new question's category, and the logo
 * follows it.
 */
#include "engine/objects/ComponentClass.h"
#include "events/modes/QuestionGameController.h"
#include "events/modes/streak/QuestionStreakContainer.h"
#include "questions/categories/CategorySpriteMapper.h"

namespace vexmo::events {

using questions::CategorySpriteMapper;

// Waits for the questions and hands them to the container.
class QuestionStreakView : public QuestionGameView {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override {
    const auto model = std::dynamic_pointer_cast<QuestionStreakViewModel>(viewModel);
    // A view model of another type is ignored, and the view keeps the state it had.
    if (!model) return;
    // Has to come before FirstCategoryId, which reads the ids from _model.
    _model = model;
    GameStateChanged(GameModeState::Load);
    const auto* map = CategorySpriteMapper::Instance().GetMap(FirstCategoryId(), false);
    // SetCategoryIcon serves both for the badge returned here and as the callback for one that
    // comes later. It skips a null icon, so the logo keeps its sprite until there is a badge.
    if (map && !model->MultipleCategories) SetCategoryIcon(map->GetBadge({this, &QuestionStreakView::SetCategoryIcon}));
    model->OnGameStateChanged.Add({this, &QuestionStreakView::GameStateChanged});
    model->QuestionsReceived = {this, &QuestionStreakView::OnQuestionsReceived};
  }

  void ShowLoader(bool show) override { _loader->SetActive(show); }

  static constexpr auto Fields() {
    using V = QuestionStreakView;
    return ExtendFields<UIViewController>(Field("loader", &V::_loader), Field("content", &V::_content),
                                          Field("categoryLogo", &V::_categoryLogo),
                                          Field("container", &V::_questionContainer));
  }

 private:
  // A missing list and an empty one both give an empty string.
  static std::string FirstOf(const std::optional<std::vector<std::string>>& list) {
    return list && !list->empty() ? list->front() : "";
  }
  std::string FirstCategoryId() const { return FirstOf(_model->LevelConfig.QuestionParams.QuestionIds); }

  // Mixed runs go first, since their first id would name just one of the categories. A special
  // category is named by its first tag, and other runs by the sprite map.
  std::string CategoryName() const {
    if (_model->MultipleCategories) return _model->AlternativeName;
    if (_model->LevelConfig.SpecialCategory) return FirstOf(_model->LevelConfig.QuestionParams.TaggedCategoryNames);
    return CategorySpriteMapper::Instance().GetMap(FirstCategoryId())->GetName();
  }

  void GameStateChanged(GameModeState state) {
    _content->SetActive(state == GameModeState::Play);
    ShowLoader(state == GameModeState::Load);
  }

  void OnQuestionsReceived() {
    GameStateChanged(GameModeState::Play);
    const auto listen = [&](auto showCategory) {
      // Without time scoring no listener is set, and the logo stays as SetModel left it.
      if (_model->TimeBasedConfig) _questionContainer->OnNewQuestion = {this, showCategory};
    };
    listen(&QuestionStreakView::ShowCategory);  // nothing to fade from yet
    _questionContainer->StartQuestionFlow(_model, CategoryName(), _categoryLogo->Sprite());
    // Replaces the listener once the flow has started, so later questions fade where the first one
    // switched at once.
    listen(&QuestionStreakView::FadeToCategory);
  }

  void SetCategoryIcon(const SpriteRef& icon) {
    if (icon) _categoryLogo->SetSprite(icon);
  }

  static SpriteRef BadgeOf(const std::string& categoryId) {
    const auto* map = CategorySpriteMapper::Instance().GetMap(categoryId, false);
    return map ? map->GetBadge() : nullptr;
  }

  void ShowCategory(const std::string& categoryId) { SetCategoryIcon(BadgeOf(categoryId)); }
  void FadeToCategory(const std::string& categoryId) {
    const SpriteRef badge = BadgeOf(categoryId);
    // Without a badge, or with the one already on show, a fade would only make the logo flicker.
    if (!badge || badge == _categoryLogo->Sprite()) return;
    // Holds the badge by value, because it runs after this method has returned.
    const auto swap = [this, badge] {
      SetCategoryIcon(badge);
      Tween::Alpha(*_categoryLogo, 1, 0.1);
    };
    // An earlier fade still running would work on the same alpha as the new one.
    Tween::StopAllOf(*_categoryLogo);
    Tween::Alpha(*_categoryLogo, 0, 0.1).OnComplete({this, swap});
  }

  Ref<GameObject> _loader, _content;
  Ref<Image> _categoryLogo;
  Ref<QuestionStreakContainer> _questionContainer;
  std::shared_ptr<QuestionStreakViewModel> _model;
};

const Register<QuestionStreakView> registered;

}  // namespace vexmo::events
