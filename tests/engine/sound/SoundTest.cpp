/*
 * Plays sounds in two ways: without a device, where a hand-moved clock alone tells how far a
 * source has come, and with SDL's disk driver, which writes the samples to a file instead of a
 * loudspeaker. The first group checks position, looping, missing sounds and mixer levels. The
 * second reads the file back and judges loudness, and since the device runs in real time it has to
 * sleep rather than move the clock.
 */
#include <gtest/gtest.h>

#include <cstring>
#include <thread>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundDevice.h"
#include "tests/support/Pass.h"

namespace vexmo {
namespace {

struct SoundTest : testing::Test {
  ManualClock clock;
  AudioSource& source = GameObject::Make("Bell").AddComponent<AudioSource>();

  SoundTest() {
    Clock::Use(&clock);
    source.Sound = Sounds::Named("MusicWorldMap");
  }
  void Pass(double seconds) { support::Pass(clock, seconds, seconds); }
};

TEST_F(SoundTest, KeepsTimeWithoutALoudspeaker) {
  const float length = source.Sound->length;
  EXPECT_NEAR(length, 15.238, 0.001);
  // Sound keeps to unscaled time, so a stopped game clock must not hold it up.
  Clock::SetTimeScale(0);
  source.Play();
  Pass(2);
  source.Pitch = 0.5f;
  Pass(2);
  // Two seconds at full pitch and two at half make 2 + 1 = 3.
  EXPECT_FLOAT_EQ(source.Time(), 3);
  source.Pause();
  Pass(9);
  EXPECT_FALSE(source.IsPlaying());
  source.Play();
  EXPECT_FLOAT_EQ(source.Time(), 3);
  source.Pitch = 1;
  source.Loops = true;
  Pass(length);
  // A whole length further, a looping sound is back at the same place; without looping the same
  // step runs past the end, stops it and resets the time to 0.
  EXPECT_NEAR(source.Time(), 3, 1e-4);
  source.Loops = false;
  Pass(length);
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_EQ(source.Time(), 0);
  source.Play();
  source.Object().SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, MissingOneIsLoggedOnceAndSilent) {
  int lines = 0;
  Log::SetHandler([&](LogLevel, std::string_view) { ++lines; });
  source.Sound = Sounds::Named("Nothing");
  source.Play();
  Sounds::Named("Nothing");
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_EQ(lines, 1);
}

TEST_F(SoundTest, LevelsOfAGroupAddUp) {
  EXPECT_EQ(AudioMixer::VolumeOf("Effect"), 1);
  AudioMixer::SetLevel("MasterVolume", -20);
  AudioMixer::SetLevel("musicVolume", -20);
  // Levels are decibels: -20 is 10^(-20/20) = 0.1. Music adds its own -20 to the master's, and -40
  // gives 0.01.
  EXPECT_FLOAT_EQ(AudioMixer::VolumeOf("Effect"), 0.1f);
  EXPECT_FLOAT_EQ(AudioMixer::VolumeOf("Music"), 0.01f);
  AudioMixer::SetLevel("musicVolume", -80);
  // -80 counts as silence and gives exactly 0, not the tiny 0.00001 that -100 in all would come
  // to.
  EXPECT_EQ(AudioMixer::VolumeOf("Music"), 0);
  EXPECT_EQ(AudioMixer::Level("musicVolume"), -80);
}

struct LoudspeakerTest : SoundTest {
  const std::filesystem::path file = Folders::Data() / "samples";

  LoudspeakerTest() {
    Files::CreateFolder(Folders::Data());
    // SDL reads both variables when the device is opened, so they have to be set before Open.
    setenv("SDL_AUDIODRIVER", "disk", true);
    setenv("SDL_DISKAUDIOFILE", file.c_str(), true);
    EXPECT_TRUE(SoundDevice::Open());
  }

  // Takes the peak of everything written since the start, so it can't fall again within a test:
  // silence has to be checked before sound.
  float Loudest() const {
    const std::string bytes = Files::Read(file);
    float most = 0;
    // The file may still be growing, so an incomplete sample at its end is left out.
    for (size_t place = 0; place + sizeof(float) <= bytes.size(); place += sizeof(float)) {
      float sample = 0;
      std::memcpy(&sample, &bytes[place], sizeof sample);
      most = std::max(most, std::abs(sample));
    }
    return most;
  }
  // Gives up after about 10 seconds without failing; the caller's own check decides.
  void AwaitSound() const {
    for (int i = 0; i < 500 && Loudest() < 0.01f; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(20));
  }
};

TEST_F(LoudspeakerTest, IsAsLoudAsTheMixerSays) {
  source.Group = "Music";
  AudioMixer::SetLevel("Music", -80);
  source.Play();
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  EXPECT_EQ(Loudest(), 0);

  AudioMixer::SetLevel("Music", 0);
  // A frame without any time, to carry the new level to the sound that is playing.
  Pass(0);
  AwaitSound();
  EXPECT_GE(Loudest(), 0.01f);
}

TEST_F(LoudspeakerTest, ManyAtOnceDontCrackle) {
  source.Sound = Sounds::Named("BlasterRocket");
  source.Play();
  AwaitSound();  // it has been decoded
  // Each Play starts the same source afresh, so only the last may be heard; twenty added up would
  // go over the limit.
  for (int i = 0; i < 19; ++i) source.Play();
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  EXPECT_LT(Loudest(), 0.6f) << "those that were stopped at once are heard";

  for (int i = 0; i < 19; ++i) {
    AudioSource& another = GameObject::Make("Rocket").AddComponent<AudioSource>();
    another.Sound = source.Sound;
    another.Play();
  }
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  EXPECT_GT(Loudest(), 0.6f);
  // Twenty sources now sound together, and their sum has to stay within full scale.
  EXPECT_LE(Loudest(), 1);
}

}  // namespace
}  // namespace vexmo
