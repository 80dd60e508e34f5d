#include "privacy/helpcentre/HelpCenterMainViewController.h"

#include "privacy/helpcentre/HelpCenterSectionsViewController.h"
#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/requests/RequestManager.h"
#include "privacy/texts/ZephLogger.h"

namespace vexmo::privacy {

Future<GetCategoriesResponse> HelpCenterMainViewController::PerformRequest() {
  return RequestManager::Instance().GetCategories();
}

void HelpCenterMainViewController::ReceivedContent(const GetCategoriesResponse& response) {
  const auto modelOf = [this](const CategoryModel& category) {
    return std::make_shared<HelpCenterViewModel>(category.id, category.name, category.description, Model);
  };
  const Language language = Localisation::GetCurrentLanguage();
  if (response.categories.size() == 1) {
    ShowSections(modelOf(response.categories.front()), true);
  } else if (!response.categories.empty() || language == Language::EN_US) {
    Add<TitleElement>(Model->Name);
    for (const CategoryModel& category : response.categories)
      Add<CategoryButtonElement>(category.name).OnClick().Add({this, [this, model = modelOf(category)] {
                                                                 ShowSections(model);
                                                               }});
    CacheId = Model->Id;
  } else {
    ZephLogger::Log(fmt::format("Request Categories <color='#ff0000'>failed for {}</color>. Will fallback to EN-US",
                                NameOf(language)),
                    "RequestManager");
    Localisation::SetLanguage(Language::EN_US);
    RequestContent();
  }
  if (ZephCenterSettings::Instance().MinSearchAttemptsToShowFooter == 0) Navigation().FooterBar().Show(true);
}

void HelpCenterMainViewController::ReceivedError(const std::exception& error) {
  ZephLogger::LogError(error.what(), Name());
  Navigation().FooterBar().Show(true);
  CallAfter(PreloaderElement::ErrorTime, [this] {  // nobody can leave this screen and come back
    if (Object().IsActiveInHierarchy() && !IsContentCached()) RequestContent();
  });
}

void HelpCenterMainViewController::ShowSections(ViewModelRef model, bool setAsRootView) {
  auto& sections = Navigation().Push<HelpCenterSectionsViewController>(std::move(model));
  if (setAsRootView) Navigation().SetRootView(sections);
}

const Register<HelpCenterMainViewController> registered;

}  // namespace vexmo::privacy
