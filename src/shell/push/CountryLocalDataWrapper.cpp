/*
 * Keeps a list of topics in memory and writes the whole record to one file when it changes. The
 * constructor loads that file or, failing that, writes a new one; questions are then answered from
 * memory.
 */
#include "shell/push/CountryLocalDataWrapper.h"

#include "engine/core/Log.h"

namespace vexmo::shell {

namespace {
constexpr auto Persistent = services::ConcurrentPersistentStorageRepository::FileType::Persistent;
}

CountryLocalDataWrapper::CountryLocalDataWrapper(services::ConcurrentPersistentStorageRepository repository)
    : _repository(std::move(repository)) {
  // A file that is missing and one that can't be parsed both end here, with the default record
  // written in its place.
  if (!Load()) Save();
}

bool CountryLocalDataWrapper::Load() {
  const auto text = _repository.LoadFile(Persistent, FileName, false);
  if (!text) return false;
  try {
    // Assigned once parsing has succeeded, so an error leaves the record as it was.
    _localData = FromText<PushTopicLocalData>(*text, FileName);
    return true;
  } catch (const JsonError& error) {
    Log::Warning(error.what());
    return false;
  }
}

void CountryLocalDataWrapper::Save() const {
  if (!_repository.SaveFile(Persistent, FileName, ToText(_localData), false))
    Log::Error("Failed to save live local data!");
}

void CountryLocalDataWrapper::Delete() const { _repository.DeleteFile(Persistent, FileName, false); }

bool CountryLocalDataWrapper::ContainPushTopicId(const std::string& topic) const {
  return std::ranges::count(_localData.RegisteredPushIds, topic) > 0;
}

void CountryLocalDataWrapper::AssignDefaultTopics(const std::vector<std::string>& topics) {
  // The check also sees what this loop has added: a, b, a with b already registered adds a once.
  for (const std::string& topic : topics)
    if (!ContainPushTopicId(topic)) _localData.RegisteredPushIds.push_back(topic);
  // Set even if no topic was new.
  _localData.AssignedDefaultTopics = true;
  Save();
}

void CountryLocalDataWrapper::AddTopic(const std::string& topic) {
  if (ContainPushTopicId(topic)) return;
  _localData.RegisteredPushIds.push_back(topic);
  Save();
}

void CountryLocalDataWrapper::RemoveTopic(const std::string& topic) {
  // Removes each equal entry, not just the first.
  std::erase(_localData.RegisteredPushIds, topic);
  Save();
}

void CountryLocalDataWrapper::ClearTopics() {
  _localData.RegisteredPushIds.clear();
  Save();
}

}  // namespace vexmo::shell
