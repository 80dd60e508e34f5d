#include "engine/sound/SoundDevice.h"

#include <SDL_mixer.h>

#include <cmath>
#include <future>
#include <mutex>

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/QuietLibraries.h"

namespace vexmo {

namespace {

constexpr int Rate = 32000;  // that of the recordings: converting them cuts their ends off

struct Stereo {
  float left, right;
};

struct Recording {
  explicit Recording(Mix_Chunk* chunk) : chunk(chunk, Mix_FreeChunk) {}
  std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk;

  size_t Length() const { return chunk->alen / sizeof(Stereo); }
  const Stereo& At(size_t place) const { return reinterpret_cast<const Stereo*>(chunk->abuf)[place]; }
};

using Decoding = std::shared_future<std::shared_ptr<const Recording>>;  // of a long one it takes several frames

struct PlayedVoice {
  std::shared_ptr<Voice> voice;
  Decoding decoding;
  double place;      // in the recording
  float volume = 0;  // rises and falls within a buffer, so that nothing clicks
  bool isHeard = false;

  // False at its end.
  bool AddTo(Stereo* out, int count) {
    if (decoding.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return !voice->isStopped;
    if (voice->isStopped && !isHeard) return false;  // else all that began and ended in one frame would add up
    isHeard = true;
    const auto& recording = decoding.get();
    if (!recording || recording->Length() == 0) return false;
    const float target = voice->isStopped ? 0 : voice->volume.load(), step = (target - volume) / float(count);
    const float pitch = voice->pitch;
    const auto length = double(recording->Length());
    for (int i = 0; i < count; ++i, place += pitch) {
      if (place >= length) {
        if (!voice->loops) return false;
        place = std::fmod(place, length);
      }
      const auto at = size_t(place), next = at + 1 < recording->Length() ? at + 1 : voice->loops ? 0 : at;
      const float share = float(place - double(at));
      const Stereo &a = recording->At(at), &b = recording->At(next);
      volume += step;
      out[i].left += volume * (a.left + (b.left - a.left) * share);
      out[i].right += volume * (a.right + (b.right - a.right) * share);
    }
    return !voice->isStopped;
  }
};

struct Output {
  bool isOpen = false;
  std::map<std::string, Decoding> recordings;
  std::mutex mutex;  // over the voices
  std::vector<PlayedVoice> voices;

  ~Output() { Close(); }
  void Close() {
    if (!std::exchange(isOpen, false)) return;
    Mix_SetPostMix(nullptr, nullptr);
    voices.clear();
    recordings.clear();
    Mix_CloseAudio();
  }

  static void Fill(void* self, Uint8* stream, int size) {
    auto& output = *static_cast<Output*>(self);
    const std::lock_guard lock(output.mutex);
    std::erase_if(output.voices, [&](PlayedVoice& each) {
      return !each.AddTo(reinterpret_cast<Stereo*>(stream), size / int(sizeof(Stereo)));
    });
  }
};

std::shared_ptr<const Recording> Decode(const std::string& file) {
  Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
  return chunk ? std::make_shared<Recording>(chunk) : nullptr;
}

bool OpenQuietly() {
  const QuietLibraries quiet;
  return Mix_OpenAudioDevice(Rate, AUDIO_F32SYS, 2, 1024, nullptr, 0) == 0;
}

}  // namespace

bool SoundDevice::Open() {
  Output& output = ProcessWide<Output>();
  if (output.isOpen) return true;
  Mix_Init(MIX_INIT_OGG);  // else the first decodings would set the library up, each on a thread of its own
  if (!OpenQuietly()) {
    Log::Warning("no sound: {}", Mix_GetError());
    return false;
  }
  output.isOpen = true;
  Mix_SetPostMix(Output::Fill, &output);
  return true;
}

bool SoundDevice::IsOpen() { return ProcessWide<Output>().isOpen; }
void SoundDevice::Close() { ProcessWide<Output>().Close(); }

std::shared_ptr<Voice> SoundDevice::Play(const Sound& sound, float from, float volume, float pitch, bool loops) {
  Output& output = ProcessWide<Output>();
  if (!output.isOpen || sound.length <= 0) return nullptr;
  Decoding& decoding = output.recordings[sound.name];
  if (!decoding.valid()) decoding = std::async(std::launch::async, Decode, sound.file.string());
  const auto voice = std::make_shared<Voice>();
  voice->volume = volume;
  voice->pitch = pitch;
  voice->loops = loops;
  const std::lock_guard lock(output.mutex);
  output.voices.push_back({voice, decoding, double(from) * Rate, from > 0 ? 0 : volume});
  return voice;
}

}  // namespace vexmo
