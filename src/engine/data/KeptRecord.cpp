/*
 * Reads a record's file and writes it back after changes; errors on the way are logged, not
 * thrown, so the record in memory stays usable.
 */
#include "engine/data/KeptRecord.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace vexmo {

void KeptFile::Read(const std::function<void(const Json&)>& take) const {
  try {
    if (Files::Exists(_file)) take(ParseJson(Files::Read(_file), _file.string()));
  } catch (const std::exception& error) {
    Log::Warning("{} is lost: {}", _file.string(), error.what());
  }
}

void KeptFile::WriteSoon() {
  _isDue = true;
  if (!_writing.IsPending()) _writing = DelayedCall::After(0, {this, &KeptFile::WriteIfDue});
}

void KeptFile::WriteIfDue() {
  // KeptRecord's destructor calls this too, so it must do nothing when all is written.
  if (!_isDue) return;
  try {
    Files::WriteUnsynced(_file, IndentedJsonText(Record()));
    // Cleared after the write, so that a failed one stays due.
    _isDue = false;
  } catch (const std::exception& error) {  // the next change tries again
    Log::Warning("{} can't be written: {}", _file.string(), error.what());
  }
}

}  // namespace vexmo
