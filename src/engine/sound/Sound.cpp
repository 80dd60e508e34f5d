/*
 * Finds sounds by name, works out their length from the file's bytes and keeps the results for the
 * whole process. Settings go through the same lookup: ReadJson turns a name into a shared sound
 * and WriteJson writes the name back.
 */
#include "engine/sound/Sound.h"

#include <cstring>

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo {

namespace {

struct ReadSounds {
  std::map<std::string, SoundRef> all;
};

template <class Number>
Number NumberAt(const std::string& bytes, size_t place) {
  // Stays 0 when the number would reach beyond the end of the bytes, which LengthOf then refuses
  // as a rate.
  Number value{};
  if (place + sizeof value <= bytes.size()) std::memcpy(&value, &bytes[place], sizeof value);
  return value;
}

// The last page of an Ogg file counts the samples up to its end; the first one names how many make a second.
float LengthOf(const std::string& ogg) {
  const size_t header = ogg.find("\x01vorbis"), last = ogg.rfind("OggS");
  const auto rate = header == ogg.npos ? 0 : NumberAt<uint32_t>(ogg, header + 12);
  if (rate == 0 || last == ogg.npos) throw std::runtime_error("expected Ogg Vorbis");
  // With 96000 samples at a rate of 32000 this gives 3 seconds.
  return float(NumberAt<int64_t>(ogg, last + 6)) / float(rate);
}

std::filesystem::path FileOf(const std::string& name) { return Folders::Assets() / "sounds" / (name + ".ogg"); }

}  // namespace

SoundRef Sounds::Named(const std::string& name) {
  // A reference into the map, so assigning to it below also fills the cache.
  SoundRef& sound = ProcessWide<ReadSounds>().all[name];
  if (sound) return sound;
  try {
    const auto file = FileOf(name);
    sound = std::make_shared<Sound>(Sound{name, file, LengthOf(Files::Read(file))});
  } catch (const std::exception& error) {
    Log::Error("sound {}: {}", name, error.what());
    // Kept like a found one, so later calls neither read nor log again. Its length of 0 makes
    // AudioSource::Play return early.
    sound = std::make_shared<Sound>(Sound{name});
  }
  return sound;
}

bool Sounds::Exists(const std::string& name) { return Files::Exists(FileOf(name)); }

void ReadJson(const Json& json, SoundRef& sound) {
  sound = json.is_null() ? nullptr : Sounds::Named(fields::ToText(json));
}
void WriteJson(Json& json, const SoundRef& sound) { json = sound ? Json(sound->name) : Json(nullptr); }

}  // namespace vexmo
