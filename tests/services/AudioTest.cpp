/*
 * Plays sounds through an AudioManager and looks at the sources, the mixer and the log that
 * result. Time is a manual clock moved in steps of 0.02 s, so delays, fades and ends of clips come
 * when a test passes the time for them. Sounds come either from the game's own list or from
 * settings written in a test. The manager's sources are used again once free, so a pointer to one
 * may later stand for another sound.
 */
#include <gmock/gmock.h>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"
#include "engine/sound/AudioMixer.h"
#include "services/audio/AudioManager.h"
#include "services/seams/GameSettings.h"
#include "tests/support/Pass.h"

namespace vexmo::services {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct SoundSwitch : GameSettings {
  // Static because the seam takes over the object; it outlives a test, so the fixture sets it back
  // to true.
  static inline bool isOn = true;
  bool IsSfxEnabled() const override { return isOn; }
};

class Audio : public testing::Test {
 protected:
  Audio() {
    Clock::Use(&clock);
    SoundSwitch::isOn = true;
    Seam<GameSettings>::Fill(std::make_unique<SoundSwitch>());
    Log::SetHandler([this](LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
    // The manager was made with the members, before this body; the frame runs once clock, switch
    // and log are in place.
    RunFrame();
  }
  // The handler holds this fixture and must go before log does.
  ~Audio() { Log::SetHandler(nullptr); }

  static AudioData& Make(const std::string& name, const char* settings) {
    return Assets::Make<AudioData>(name, ParseJson(settings));
  }
  void Pass(double seconds) { support::Pass(clock, seconds, 0.02); }
  size_t PoolSize() const { return manager.Object().ChildCount(); }

  ManualClock clock;
  std::string log;
  AudioManager& manager = GameObject::Make("Audio").AddComponent<AudioManager>();
};

TEST_F(Audio, EverySoundOfTheGameCanBePlayed) {
  for (const auto& [name, sound] : Enumerators(AudioEnum::None)) {
    if (sound == AudioEnum::None) continue;
    const AudioData* data = manager.GetAudioData(sound);
    ASSERT_TRUE(data) << name;
    EXPECT_TRUE(data->RunTest());
  }
  EXPECT_EQ(static_cast<int>(AudioEnum::Sheep), 81);
  EXPECT_EQ(log, "");
  EXPECT_FALSE(manager.PlayAudio(AudioEnum::None));
  EXPECT_EQ(log, "Could not find audio: None\n");
}

TEST_F(Audio, IsSilentWhileThePlayerWantsItSo) {
  int played = 0;
  // Sounds must be on both at the call and when one is due. CorrectAnswer is called for while they
  // are off; WrongAnswer is called for and due at 0.1 while they are on; PopupWindow is called for
  // in time but due at 0.3, after the switch at 0.2.
  SoundSwitch::isOn = false;
  EXPECT_FALSE(manager.PlayAudio(AudioEnum::CorrectAnswer, Action<>([&] { ++played; })));
  manager.PlayAudio(AudioEnum::CorrectAnswer, 0.1f);  // stays unheard although sounds are on when it is due
  SoundSwitch::isOn = true;
  manager.PlayAudio(AudioEnum::WrongAnswer, 0.1f);
  manager.PlayAudio(AudioEnum::PopupWindow, 0.3f);
  Pass(0.2);
  EXPECT_FALSE(manager.IsAudioPlaying(*manager.GetAudioData(AudioEnum::CorrectAnswer)));
  EXPECT_TRUE(manager.IsAudioPlaying(*manager.GetAudioData(AudioEnum::WrongAnswer)));
  SoundSwitch::isOn = false;
  Pass(0.2);
  EXPECT_FALSE(manager.IsAudioPlaying(*manager.GetAudioData(AudioEnum::PopupWindow)));
  EXPECT_EQ(played, 0);
  EXPECT_EQ(log, "");
}

TEST_F(Audio, AddsSourcesWhenAllAreBusy) {
  AudioData& bell = Make("Bell", R"({"clips": ["MusicWorldMap"], "channel": "Music"})");
  int ended = 0;
  // None of the 16 ends in between, so each needs a source of its own. After 16 s they are free,
  // and the next sound makes no 17th.
  for (int i = 0; i < 16; ++i) manager.PlayAudio(&bell, Action<>([&] { ++ended; }));
  EXPECT_EQ(PoolSize(), 16u);
  Pass(16);
  EXPECT_EQ(ended, 16);
  manager.PlayAudio(&bell);
  EXPECT_EQ(PoolSize(), 16u);
}

TEST_F(Audio, KeepsToTheRuleOfASoundThatPlaysAlready) {
  const auto playing = [&](const char* rule) {
    AudioData& data =
        Make(rule, fmt::format(R"({{"clips": ["MusicWorldMap"], "channel": "Music", "customSettings": true,
                                                 "alreadyPlaying": "{}"}})",
                               rule)
                       .c_str());
    const AudioSource* first = manager.PlayAudio(&data);
    const AudioSource* second = manager.PlayAudio(&data);
    // Asks about the first source after the second call: "restart" has stopped it, "another" lets
    // both play, and "doNotPlay" gives no second source.
    return std::tuple(first->IsPlaying(), second != nullptr);
  };
  EXPECT_EQ(playing("another"), std::tuple(true, true));
  EXPECT_EQ(playing("doNotPlay"), std::tuple(true, false));
  EXPECT_EQ(playing("restart"), std::tuple(false, true));
}

TEST_F(Audio, FadesOutAndStartsAfresh) {
  AudioData& map = *manager.GetAudioData(AudioEnum::MusicWorldMap);
  AudioSource* first = manager.PlayAudio(&map);
  const float volume = first->Volume;
  int faded = 0;
  manager.FadeOutAudio(map, 1, Action<>([&] { ++faded; }));
  Pass(0.5);
  EXPECT_NEAR(first->Volume, volume / 2, 0.03f);
  // Its own rule forbids a second copy, but this one is on its way out.
  AudioSource* second = manager.PlayAudio(&map);
  ASSERT_TRUE(second);
  EXPECT_FALSE(first->IsPlaying());
  // The source just stopped is free and is taken for another sound while the old fade still has
  // half a second to go.
  AudioSource* other = manager.PlayAudio(AudioEnum::MusicWorldMapAlpEvent);
  EXPECT_EQ(other, first);
  Pass(1);
  EXPECT_EQ(faded, 1);
  EXPECT_TRUE(second->IsPlaying());
  EXPECT_TRUE(other->IsPlaying());  // the fade has let go of a source with another sound
  EXPECT_FLOAT_EQ(other->Volume, volume);
}

TEST_F(Audio, PlaysOnObjectsUntilTheyAreNamed) {
  GameObject& box = GameObject::Make("Box");
  AudioData& map = *manager.GetAudioData(AudioEnum::MusicWorldMap);
  // Stopping by sound doesn't reach a source on an object; it takes the object to stop it, which
  // also removes the source, as the empty Ref shows.
  const Ref<AudioSource> source = manager.ConfigureAndPlayAudio(&map, &box, 0);
  manager.StopAudio(map);
  EXPECT_TRUE(source->IsPlaying());
  Pass(0.5);
  EXPECT_NEAR(manager.GetPlaybackTimeOnObject(box), 0.5, 0.05);
  manager.StopAudio(&box);
  EXPECT_FALSE(source);
  manager.StopAudio(&box);
  manager.StopAllAudio();
  EXPECT_EQ(log, "There are no audio data component on object Box\n");
}

TEST_F(Audio, VolumesAreSharesOfEightyDecibels) {
  // The share counts up from -80 dB: 0.5 gives -40 and 1 gives 0. A share of 2 is held at 0 dB.
  manager.SetGlobalVolume(0.5f);
  EXPECT_FLOAT_EQ(AudioMixer::Level("MasterVolume"), -40);
  EXPECT_FLOAT_EQ(manager.GlobalVolume(), 0.5f);
  manager.SetChannelVolume(BaseAudioMixerGroups::Music, 2);
  EXPECT_FLOAT_EQ(AudioMixer::Level("Music"), 0);
}

TEST_F(Audio, AHiddenGameIsSilent) {
  World::Get().Pause(true);
  EXPECT_EQ(AudioMixer::VolumeOf("Music"), 0);
  World::Get().Pause(false);
  EXPECT_EQ(AudioMixer::VolumeOf("Music"), 1);
}

TEST_F(Audio, ASecondManagerGoes) {
  const Ref<AudioManager> second = GameObject::Make("Again").AddComponent<AudioManager>();
  // The Ref is empty because the newcomer is gone again, while the first stays the instance.
  EXPECT_FALSE(second);
  EXPECT_EQ(AudioManager::Instance(), &manager);
  EXPECT_THAT(log, HasSubstr("another instance was created"));
}

TEST_F(Audio, ChoosesAmongItsClips) {
  const auto order = [](const char* behaviour, int wanted = 0) {
    AudioData& data =
        Make(behaviour + std::to_string(wanted),
             fmt::format(R"({{"clips": ["Frog", "Goat", "Sheep"], "customSettings": true, "multipleClips": "{}"}})",
                         behaviour)
                 .c_str());
    std::vector<int> clips;
    // Five picks, then one after Reset: "inOrder" wraps round after 2, "inOrderOnce" stays at 2,
    // and both begin again at 0. With "first", a wanted 5 is held at the last clip and -1 at clip
    // 0.
    for (int i = 0; i < 5; ++i) clips.push_back(data.GetClip(wanted));
    data.Reset();
    clips.push_back(data.GetClip(wanted));
    return clips;
  };
  EXPECT_THAT(order("inOrder"), ElementsAre(0, 1, 2, 0, 1, 0));
  EXPECT_THAT(order("inOrderOnce"), ElementsAre(0, 1, 2, 2, 2, 0));
  EXPECT_THAT(order("first", 5), ElementsAre(2, 2, 2, 2, 2, 2));
  EXPECT_THAT(order("first", -1), ElementsAre(0, 0, 0, 0, 0, 0));

  // Without customSettings the other settings have no effect: the second play is Frog again,
  // unlooped, at volume and pitch 1.
  AudioData& plain = Make(
      "Plain", R"({"clips": ["Frog", "Goat"], "multipleClips": "inOrder", "loop": true, "volume": 0.2, "pitch": 2})");
  manager.PlayAudio(&plain);
  const AudioSource* source = manager.PlayAudio(&plain);
  EXPECT_EQ(source->Sound->name, "Frog");
  EXPECT_EQ(std::tuple(source->Loops, source->Volume, source->Pitch), std::tuple(false, 1.f, 1.f));
}

TEST_F(Audio, IsPlayedByKey) {
  GameObject& door = GameObject::Make("Door");
  Templates::Add("Door", ParseJson(R"({"EventDrivenPlayAudio": {"sounds": [{"key": "open", "audio": "BoxOpen"}]}})"));
  // The copy made from the template finds its sounds by key; an unknown key yields null data,
  // hence the two lines in the log.
  GameObject& copy = Instantiate(Templates::Named("Door"), &door);
  copy.Call("PlayAudio", "open");
  EXPECT_TRUE(manager.IsAudioPlaying(*manager.GetAudioData(AudioEnum::BoxOpen)));
  copy.Call("PlayAudio", "shut");
  EXPECT_EQ(log, "No audio data available with key: shut\nFailed to play audio: AudioData is null\n");
}

}  // namespace
}  // namespace vexmo::services
