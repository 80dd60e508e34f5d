/*
 * Takes a boss level from category to intro, questions and result by changing its state. Each
 * panel gets a callback that leads on: the questions enter the result, and the result's button
 * navigates back. A failed intro leads back to the category instead.
 */
#include "solo/single/boss/SingleModeBossQuestionViewController.h"

#include "services/audio/AudioManager.h"

namespace vexmo::solo {

using Level = SingleModeBossQuestionViewController;

namespace {

void StopIntroMusic() {
  if (auto* audio = services::AudioManager::Instance()) audio->StopAudio(services::AudioEnum::MusicMatchBossStart);
}

}  // namespace

void Level::SetModel(const ui::ViewModelRef& model) {
  LevelViewController::SetModel(model);
  _resultViewComponent = LoadPanel<SingleModeBossResultView>("WinScreen_boss");
  // Covers leaving during the intro, when ShowQuestions never gets to stop the music.
  OnWillHide.Add(StopIntroMusic);
  SetState(GameState::Category);
}

void Level::ShowIntro() { _introViewComponent->Show(*_gameData, *_participantsView, {this, &Level::OnIntroEnded}); }

void Level::ShowQuestions() {
  StopIntroMusic();
  _questionViewComponent->Show(*_gameData, *_participantsView, Enter(GameState::Result));
}

void Level::ShowResult() {
  const auto show = [this] { _resultViewComponent->Show(*_gameData, {this, [this] { Navigateback(); }}); };
  // The result opens from the callback of Deactivate, so it waits for the question panel to go.
  _questionViewComponent->Deactivate(0, {this, show});
}

void Level::OnIntroEnded(bool success) {
  if (success) return SetState(GameState::Question);
  ShowFetchFailed({this, [this] {
                     // The intro leaves its panel active when it reports failure, so it has to be
                     // hidden here.
                     _introViewComponent->Object().SetActive(false);
                     SetState(GameState::Category);
                   }});
}

const Register<Level> registered;

}  // namespace vexmo::solo
