/*
 * Carries the private document from the client version stored in it to that of the running app.
 * The steps in between are applied, and the version is saved after each one and once more at the
 * end.
 */
#include <algorithm>

#include "account/migrations/AbstractMigrator.h"
#include "platform/Device.h"

namespace vexmo::account {

// Runs the steps between the client that last wrote the private document and this one.
class UserStateMigrator : public AbstractMigrator {
 public:
  void RunMigrations() override {
    auto steps = _migrationSteps;
    std::stable_sort(steps.begin(), steps.end(),
                     [](const auto& a, const auto& b) { return a->Version().ToString() < b->Version().ToString(); });
    auto& document = _userStateMethods->PrivateClientOnlyReadWriteTypeData();
    // A copy, so keep does not shift the lower bound while the loop runs.
    const Version stored = document.UserDataState().clientVersion, app = platform::Device::Get().AppVersion();
    if (stored >= app) return;

    const auto keep = [&document](const Version& version) {
      document.UserDataState().clientVersion = version.ToString();
      document.Save(true);
    };
    for (const auto& step : steps) {
      // From 1.16.0 to 1.17.0 the step for 1.17.0 runs, the one for 1.16.0 does not.
      if (step->Version() <= stored || step->Version() > app) continue;
      step->Migrate(*_userStateMethods);
      keep(step->Version());
    }
    // Also needed when no step applied, so that the next run returns early.
    keep(app);
  }

  static constexpr auto Fields() {
    return ExtendFields<AbstractMigrator>(Field("userStateMethods", &UserStateMigrator::_userStateMethods));
  }

 private:
  Ref<VexmoUserStateMethods> _userStateMethods;
};

const Register<UserStateMigrator> registered;

}  // namespace vexmo::account
