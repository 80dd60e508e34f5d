/*
 * Connects tracking to the rest of the game at startup. It fills two seams with small adapters, so
 * that the ui and account code can report through interfaces of their own, then prepares the SDK
 * wrappers and creates the object for the outside services.
 */
#include "tracking/Start.h"

#include "account/seams/Attribution.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/wrappers/AnalyticsWrapper.h"
#include "tracking/wrappers/CrashReporterWrapper.h"
#include "tracking/wrappers/DynamicLinksWrapper.h"
#include "tracking/wrappers/MessagingWrapper.h"
#include "tracking/wrappers/SdkAppWrapper.h"
#include "ui/seams/ViewTracking.h"

namespace vexmo::tracking {

namespace {

class ShownViews : public ui::ViewTracking {
 public:
  void TrackGuiShown(const std::string& view, const std::string& viewData) override {
    Tracking::TrackGuiShown(view, viewData);
  }
};

class NewAccounts : public account::Attribution {
 public:
  void TrackFirstLaunch() override { AttributionEventTracking::TrackFirstLaunch(); }
};

}  // namespace

void Start() {
  services::Seam<ui::ViewTracking>::Fill(std::make_unique<ShownViews>());
  services::Seam<account::Attribution>::Fill(std::make_unique<NewAccounts>());

  // The wrappers are told to listen before Init runs, so keep these calls ahead of it.
  AnalyticsWrapper::ListenForInit();
  CrashReporterWrapper::ListenForInit();
  MessagingWrapper::ListenForInit();
  DynamicLinksWrapper::ListenForInit();
  SdkAppWrapper::Init();
  // Kept, so a scene change doesn't destroy it.
  Instantiate(Templates::Named("OutsideServices")).KeepAcrossScenes();
}

}  // namespace vexmo::tracking
