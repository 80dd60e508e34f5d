/*
 * Reports the way through a funnel as events, moving only forwards unless Begin starts over, and
 * stores the point reached. Begin settles the variant and goes on to Reach, which compares, sends
 * and stores. The progress isn't kept by funnelId, so one object has to serve one funnel.
 */
#include "tracking/events/Funnel.h"

#include "backend/VantorConfig.h"
#include "connector/FilePersistence.h"
#include "engine/core/Guarded.h"
#include "engine/core/Log.h"
#include "engine/data/Folders.h"
#include "tracking/events/AssertedTrackingVariables.h"
#include "tracking/events/TrackingMethods.h"

namespace vexmo::tracking {

void Funnel::Begin(const std::string& funnelId, int variant, int step, bool overwrite) {
  // Starting over sets the position to (0, -1), so that even step 0 is new. From (2, 3), Begin at
  // step 2 with overwrite sends (2, 0); without it, nothing is sent.
  if (!_progress || _progress->Step < step || (_progress->Step == step && overwrite))
    _progress = FunnelStep{.Variant = variant};
  Reach(funnelId, step, 0);
}

void Funnel::Reach(const std::string& funnelId, int step, int subStep) {
  Guarded(funnelId, [&] {
    if (!_progress) _progress = GetPersistence().Get<FunnelStep>(funnelId);
    // The step is compared first: after (1, 4), (2, 0) is new and (1, 3) is not.
    if (std::pair(step, subStep) <= std::pair(_progress->Step, _progress->SubStep)) return;

    using Variable = AssertedTrackingVariables;
    TrackingMethods::EvaluateEvent(
        funnelId, {Variable::GetGenericInt("step", step, 0), Variable::GetGenericInt("sub_step", subStep, 0),
                   Variable::GetGenericInt("variant", _progress->Variant, 0)});
    // Moves on only after the event call, so a throw there leaves the moment open to another try.
    _progress->Step = step;
    _progress->SubStep = subStep;
    GetPersistence().Put(funnelId, *_progress);
    Log::Information("<color=cyan>{}:{}</color>: {} {}", funnelId, _progress->Variant, step, subStep);
  });
}

connector::IPersistence& Funnel::GetPersistence() {
  if (!_persistence)
    _persistence = std::make_unique<connector::FilePersistence>(
        Folders::Data() / NameOf(backend::VantorConfig::Instance().GetEnvironment()));
  return *_persistence;
}

}  // namespace vexmo::tracking
