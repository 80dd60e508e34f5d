/*
 * Turns the server's records of scheduled happenings into HappeningData and tells how far each has
 * come. Moments arrive as epoch milliseconds and spans as plain milliseconds, and the constructor
 * converts both once. The status isn't stored: HasStarted and HasFinished compare the start and
 * the derived end with Clock::UtcNow at each call, and GetStatus builds on the two.
 */
#include "backend/happenings/HappeningData.h"

#include "engine/core/Clock.h"

namespace vexmo::backend {

namespace {
TimeSpan Milliseconds(int64_t count) { return TimeSpan(count * TimeSpan::TicksPerMillisecond); }
}  // namespace

HappeningData::HappeningData(const connector::ScheduledHappeningInstance& instance)
    : Published(instance.published),
      Name(instance.name),
      Priority(instance.priority),
      Id(instance.id),
      HappeningId(instance.happeningId),
      ApplicationId(instance.applicationId),
      Type(instance.type),
      RoomTemplateName(instance.roomTemplateName.value_or("")),
      CustomJson(instance.customJson.value_or("")),
      StartTimeUtc(DateTime::FromEpochMilliseconds(instance.startTimeUtcEpochMs)),
      CurrentServerTimeUtc(DateTime::FromEpochMilliseconds(instance.currentTimeUtcEpochMs)),
      UntilAnnounce(Milliseconds(instance.msUntilAnnounce)),
      UntilRegistrationOpen(Milliseconds(instance.msUntilRegistrationOpen)),
      UntilRegistrationClosed(Milliseconds(instance.msUntilRegistrationClosed)),
      UntilStart(Milliseconds(instance.msUntilStart)),
      DurationOfHappening(Milliseconds(instance.msDuration)),
      UntilRewardClaimStart(Milliseconds(instance.msUntilRewardClaimStart)),
      RewardClaimDuration(Milliseconds(instance.msRewardClaimDuration)) {
  // Read in the body because the text may be unknown: "crossPromo" gives CrossPromotion, while a
  // text outside the table throws and no object comes to be.
  const auto baseType = FromName<HappeningBaseType>(instance.baseType);
  if (!baseType) throw InvalidHappeningBaseTypeException(instance.baseType);
  BaseType = *baseType;
  // A resource without a url keeps its name with an empty Url, so a lookup finds it instead of
  // giving null.
  for (const auto& [name, url] : instance.resources.Items()) Resources.push_back({name, url.value_or("")});
}

bool HappeningData::HasStarted() const { return StartTimeUtc <= Clock::UtcNow(); }
bool HappeningData::HasFinished() const { return EndTimeUtc() <= Clock::UtcNow(); }

HappeningStatus HappeningData::GetStatus() const {
  // Asked first, since a finished happening has started too. With a start at 10:00 and a duration
  // of 30 minutes it is Running from 10:00 and Finished from 10:30 exactly; with a duration of
  // zero it is never Running.
  if (HasFinished()) return HappeningStatus::Finished;
  return HasStarted() ? HappeningStatus::Running : HappeningStatus::Scheduled;
}

const std::string* HappeningData::TryGetResourceAssetUrl(std::string_view resourceKey) const {
  // The first of several equal names wins. The pointer leads into Resources, so it holds only
  // while that list is unchanged and this object lives.
  for (const HappeningAsset& asset : Resources)
    if (asset.Name == resourceKey) return &asset.Url;
  return nullptr;
}

std::string HappeningData::ToString() const {
  return fmt::format(
      "[HappeningData] Name: {} Status: {} Priority: {}\n StartTimeUtc: {}\n StartTimeLocal: {}\n "
      "CurrentServerTimeUtc: {}\n CurrentServerTimeLocal: {}\n EndTimeUtc: {}",
      Name, NameOf(GetStatus()), Priority, StartTimeUtc.ToString(), StartTimeLocal().ToString(),
      CurrentServerTimeUtc.ToString(), CurrentServerTimeLocal().ToString(), EndTimeUtc().ToString());
}

std::vector<HappeningData> ToHappeningsList(const connector::HappeningsResponses& response) {
  const auto& instances = response.instances.Items();
  // The iterator pair picks the vector's range constructor, which may use the explicit
  // HappeningData constructor for each record and keeps their order.
  return {instances.begin(), instances.end()};
}

}  // namespace vexmo::backend
