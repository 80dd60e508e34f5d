#include "engine/sound/SoundDevice.h"

#include <SDL2/SDL.h>
#include <SDL_mixer.h>

#include <atomic>
#include <cmath>
#include <future>
#include <mutex>
#include <span>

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
  bool AddTo(std::span<Stereo> out) {
    if (decoding.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return !voice->isStopped;
    if (voice->isStopped && !isHeard) return false;  // else all that began and ended in one frame would add up
    isHeard = true;
    const auto& recording = decoding.get();
    if (!recording || recording->Length() == 0) return false;
    const float target = voice->isStopped ? 0 : voice->volume.load(), step = (target - volume) / float(out.size());
    const float pitch = voice->pitch;
    const auto length = double(recording->Length());
    for (Stereo& sample : out) {
      if (place >= length) {
        if (!voice->loops) return false;
        place = std::fmod(place, length);
      }
      const auto at = size_t(place), next = at + 1 < recording->Length() ? at + 1 : voice->loops ? 0 : at;
      const float share = float(place - double(at));
      const Stereo &a = recording->At(at), &b = recording->At(next);
      volume += step;
      sample.left += volume * (a.left + (b.left - a.left) * share);
      sample.right += volume * (a.right + (b.right - a.right) * share);
      place += pitch;
    }
    return !voice->isStopped;
  }
};

// Many sounds together may be more than a loudspeaker can give. Cut-off peaks crackle, so all is turned down a moment.
struct Limiter {
  float loudest = 1;  // of late

  void Apply(Stereo& sample) {
    constexpr float fade = 0.9998f;  // to a third in a sixth of a second
    loudest = std::max({1 + (loudest - 1) * fade, std::abs(sample.left), std::abs(sample.right)});
    sample.left /= loudest;
    sample.right /= loudest;
  }
};

struct Output {
  bool isOpen = false;
  std::atomic<bool> isLost = false;  // the computer's sound server has ended
  std::chrono::steady_clock::time_point nextTry;
  std::map<std::string, Decoding> recordings;
  std::mutex mutex;  // over the voices
  std::vector<PlayedVoice> voices;
  Limiter limiter;

  ~Output() { Close(); }

  bool Open() {
    const QuietLibraries quiet;
    if (Mix_OpenAudioDevice(Rate, AUDIO_F32SYS, 2, 1024, nullptr, 0) != 0) return false;
    Mix_SetPostMix(Fill, this);
    SDL_AddEventWatch(NoteLoss, this);
    return true;
  }

  // What was playing goes on.
  void OpenAnew() {
    constexpr auto pause = std::chrono::seconds(5);
    if (std::chrono::steady_clock::now() < nextTry) return;
    for (const auto& [name, decoding] : recordings) decoding.wait();  // it takes an open device
    CloseDevice();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    isLost = !Open();
    nextTry = std::chrono::steady_clock::now() + pause;
  }

  void Close() {
    if (!std::exchange(isOpen, false)) return;
    Mix_SetPostMix(nullptr, nullptr);
    voices.clear();
    recordings.clear();
    CloseDevice();
    isLost = false;
  }

  void CloseDevice() {
    SDL_DelEventWatch(NoteLoss, this);
    Mix_CloseAudio();
  }

  static int NoteLoss(void* self, SDL_Event* event) {
    if (event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture) static_cast<Output*>(self)->isLost = true;
    return 0;
  }

  static void Fill(void* self, Uint8* stream, int size) {
    auto& output = *static_cast<Output*>(self);
    const std::span out(reinterpret_cast<Stereo*>(stream), size_t(size) / sizeof(Stereo));
    const std::lock_guard lock(output.mutex);
    std::erase_if(output.voices, [&](PlayedVoice& each) { return !each.AddTo(out); });
    for (Stereo& sample : out) output.limiter.Apply(sample);
  }
};

std::shared_ptr<const Recording> Decode(const std::string& file) {
  Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
  return chunk ? std::make_shared<Recording>(chunk) : nullptr;
}

}  // namespace

bool SoundDevice::Open() {
  Output& output = ProcessWide<Output>();
  if (output.isOpen) return true;
  Mix_Init(MIX_INIT_OGG);  // else the first decodings would set the library up, each on a thread of its own
  output.isOpen = output.Open();
  if (!output.isOpen) Log::Warning("no sound: {}", Mix_GetError());
  return output.isOpen;
}

bool SoundDevice::IsOpen() { return ProcessWide<Output>().isOpen; }
void SoundDevice::Close() { ProcessWide<Output>().Close(); }

std::shared_ptr<Voice> SoundDevice::Play(const Sound& sound, float from, float volume, float pitch, bool loops) {
  Output& output = ProcessWide<Output>();
  if (!output.isOpen || sound.length <= 0) return nullptr;
  if (output.isLost) output.OpenAnew();
  if (output.isLost) return nullptr;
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
