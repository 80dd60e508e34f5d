/*
 * Lists the sections of the category in Model as buttons. PerformRequest asks for them by the
 * model's id, ReceivedContent builds a button for each, and a press reaches ShowArticles, which
 * pushes the article screen with that section's model.
 */
#include "privacy/helpcentre/HelpCenterSectionsViewController.h"

#include "privacy/helpcentre/HelpCenterArticlesViewController.h"
#include "privacy/requests/RequestManager.h"

namespace vexmo::privacy {

Future<GetSectionsResponse> HelpCenterSectionsViewController::PerformRequest() {
  return RequestManager::Instance().GetSections(Model->Id);
}

void HelpCenterSectionsViewController::ReceivedContent(const GetSectionsResponse& response) {
  Add<TitleElement>(Model->Name);
  for (const SectionModel& section : response.sections) {
    const auto model = std::make_shared<HelpCenterViewModel>(section.id, section.name, section.description, Model);
    // The lambda holds its own shared_ptr, so the section's model is still there when the button
    // is pressed long after the loop.
    Add<CategoryButtonElement>(section.name).OnClick().Add({this, [this, model] { ShowArticles(model); }});
  }
  CacheId = Model->Id;
}

void HelpCenterSectionsViewController::ShowArticles(ViewModelRef model) {
  Navigation().Push<HelpCenterArticlesViewController>(std::move(model));
}

const Register<HelpCenterSectionsViewController> registered;

}  // namespace vexmo::privacy
