#pragma once

#include "privacy/navigation/NavigationController.h"
#include "privacy/requests/Future.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

// A screen whose content comes from the help centre's service. It asks when what it holds isn't its model's.
template <class Response>
class ApiViewController : public ViewController {
 public:
  std::optional<int64_t> CacheId;  // of the model whose content it holds

  bool IsContentCached() const { return CacheId == Model->Id && _language == Localisation::GetCurrentLanguage(); }

  void Show() override {
    if (!IsContentCached()) RequestContent();
    if (IsCurrent()) ViewController::Show();  // content that was at hand may have led on already
  }
  void Hide() override {
    _request.reset();
    ViewController::Hide();
  }
  void OnDestroy() override {
    _request.reset();  // as a member it would last until the end of the frame
    ViewController::OnDestroy();
  }

  // Only the answer to the last request counts, and only while the screen shows.
  void RequestContent() {
    Navigation().ShowPreloader(Model->Name);
    Collection().Clear();
    CacheId.reset();
    _language = Localisation::GetCurrentLanguage();
    const Future<Response> future = PerformRequest();
    const Ref<Owner> request = _request.emplace();
    future.OnSuccess({request.Get(), [this](const Future<Response>& done) { OnContentReceived(done); }});
    if (request) future.OnError({request.Get(), [this](const Future<Response>& done) { OnContentError(done); }});
  }

 protected:
  virtual Future<Response> PerformRequest() = 0;
  virtual void ReceivedContent(const Response& response) = 0;
  virtual void ReceivedError(const std::exception&) { Navigation().Pop(); }

 private:
  bool IsCurrent() const { return Navigation().CurrentView() == this; }

  // The content may start the next request, which shows the preloader again.
  void OnContentReceived(const Future<Response>& future) {
    Navigation().HidePreloader();
    ReceivedContent(future.Value());
  }
  // Leaving the screen hides the preloader, so the error is shown after that.
  void OnContentError(const Future<Response>& future) {
    ReceivedError(future.Error());
    Navigation().ShowPreloader(PreloaderState::Error);
  }

  Language _language = Language::EN_US;
  std::optional<Owner> _request;
};

}  // namespace vexmo::privacy
