/*
 * Loads one small record from persistent storage on construction, and writes the whole of it back
 * whenever it is marked active.
 */
#include "solo/single/SingleModeLocalDataWrapper.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/data/Folders.h"
#include "services/files/ConcurrentPersistentStorageRepository.h"

namespace vexmo::solo {

namespace {

using Repository = services::ConcurrentPersistentStorageRepository;

constexpr const char* FileName = "SingleModeData";

Repository Storage() { return {Folders::Data(), Folders::Cache(), Folders::Assets()}; }

}  // namespace

SingleModeLocalDataWrapper::SingleModeLocalDataWrapper() {
  if (const auto text = Storage().LoadFile(Repository::FileType::Persistent, FileName, false)) try {
      LocalData = FromText<SingleModeLocalData>(*text, FileName);
      return;
    } catch (const JsonError& error) {
      Log::Warning(error.what());
    }
  // Reached when no text was found or it didn't parse. LocalData still holds its defaults then,
  // since a throw comes before the assignment, and writing them leaves a readable file for the
  // next start.
  Save();
}

void SingleModeLocalDataWrapper::Save() const {
  if (!Storage().SaveFile(Repository::FileType::Persistent, FileName, ToText(LocalData), false))
    Log::Error("Failed to save Single mode local data!");
}

void SingleModeLocalDataWrapper::SetActiveInSolo() {
  LocalData.LastActive = Clock::UtcNow().ToLocal().Packed();
  Save();
}

}  // namespace vexmo::solo
