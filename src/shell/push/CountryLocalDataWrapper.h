/*
 * Pairs the stored record with a class that guards it: the getters read memory, and the methods
 * that change topics go through the private Save.
 */
#pragma once

#include "engine/data/Fields.h"
#include "services/files/ConcurrentPersistentStorageRepository.h"

namespace vexmo::shell {

struct PushTopicLocalData {
  std::vector<std::string> RegisteredPushIds;
  // Kept apart from the list, so that a list emptied by ClearTopics can be told from one that
  // never got its defaults.
  bool AssignedDefaultTopics = false;

  static constexpr auto Fields() {
    // The strings name the values in the stored text, so changing one cuts the link to files
    // already written.
    return FieldTable(Field("RegisteredPushIds", &PushTopicLocalData::RegisteredPushIds),
                      Field("AssignedDefaultTopics", &PushTopicLocalData::AssignedDefaultTopics));
  }
};

// The topics that the player wants, in a file that belongs to the device and outlasts a logout.
class CountryLocalDataWrapper {
 public:
  static constexpr const char* FileName = "CountryLocalData";

  explicit CountryLocalDataWrapper(services::ConcurrentPersistentStorageRepository repository);

  bool HaveAssignDefaultTopics() const { return _localData.AssignedDefaultTopics; }
  // Refers to the live list, so a caller that adds or removes topics while walking it must take a
  // copy first.
  const std::vector<std::string>& GetPushTopicIds() const { return _localData.RegisteredPushIds; }
  bool ContainPushTopicId(const std::string& topic) const;

  // Each change is saved.
  void AssignDefaultTopics(const std::vector<std::string>& topics);
  void AddTopic(const std::string& topic);
  void RemoveTopic(const std::string& topic);
  void ClearTopics();
  void Delete() const;
  void Logout() const { Delete(); }

 private:
  bool Load();
  void Save() const;

  services::ConcurrentPersistentStorageRepository _repository;
  PushTopicLocalData _localData;
};

}  // namespace vexmo::shell
