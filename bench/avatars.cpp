// A list of 100 players who all look different, scrolled up and down: with their avatars, and with plain pictures.
#include <benchmark/benchmark.h>

#include "bench/Scrolling.h"
#include "engine/Engine.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/ListView.h"
#include "engine/core/Random.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "social/avatar/UserAvatar.h"
#include "social/avatar/catalogue/AvatarSource.h"

namespace vexmo::social {
namespace {

// GetNumberOfCells reports this count whatever the vectors hold, so Avatars, and Pictures if it is
// used at all, need this many entries before the list asks for a row.
constexpr int PlayerCount = 100;

class FaceRow : public ListCell {};

class Players : public Component, public ListSource {
 public:
  std::vector<CosmeticsAvatarPublicData> Avatars;
  std::vector<SpriteRef> Pictures;  // shown in their place, if there are any

  int GetNumberOfCells(ListView&) override { return PlayerCount; }
  float GetCellViewSize(ListView&, int) override { return 180; }
  // Picks the template by whether there are pictures, then fills in what depends on the index. The
  // face and the name are set on each call, so a row that showed another player before comes out
  // right too. The children are found by the names that AddRowTemplate gives them.
  ListCell* GetCellView(ListView& list, int index, int) override {
    auto& row =
        list.GetCellView(*Templates::Named(Pictures.empty() ? "AvatarRow" : "PictureRow").GetComponent<FaceRow>());
    GameObject& face = *row.Object().Find("Face");
    if (Pictures.empty())
      face.GetComponent<UserAvatar>()->SetAvatar(Avatars[index], std::nullopt);
    else
      face.GetComponent<Image>()->SetSprite(Pictures[index]);
    row.Object().Find("Name")->GetComponent<Text>()->Content = "Player " + std::to_string(index);
    return &row;
  }
};

// Both kinds of row differ in the face's component alone: its name and rect are added here, so
// that avatar and picture take up the same 156 x 156 and the two runs can be compared.
void AddRowTemplate(const std::string& name, const char* face) {
  Json row = ParseJson(R"({"FaceRow": {}, "Image": {"shape": {"radius": 44}}, "children": [
    {"name": "Name", "rect": {"size": [600, 80]}, "Text": {"size": 48, "colour": "#22315E"}}]})");
  Json& added = row["children"].emplace_back(ParseJson(face));
  added["name"] = "Face";
  added["rect"] = ParseJson(R"({"anchor": "left", "position": [20, 0], "size": [156, 156]})");
  Templates::Add(name, row);
}

// Draws one real avatar and keeps the result as a sprite. A frame has to run between setting the
// avatar and capturing it, and the avatar is destroyed only after the capture.
SpriteRef Photograph(const CosmeticsAvatarPublicData& record) {
  auto& avatar = Instantiate(*Templates::Named("UserAvatar").GetComponent<UserAvatar>());
  avatar.SetAvatar(record, std::nullopt);
  RunFrame();
  const SpriteRef picture = Sprite::FromBitmap(Screen::CaptureTree(avatar.Object()));
  avatar.Object().DestroyAtOnce();
  return picture;
}

void Scroll(benchmark::State& state, bool isPlain) {
  Screen::Open({"", 1080, 1920, true});
  // Seeded before the avatars are made, so what they draw from Random repeats from run to run.
  Random::Seed(1);
  AddRowTemplate("AvatarRow", R"({"use": "UserAvatar"})");
  AddRowTemplate("PictureRow", R"({"Image": {}})");
  GameObject& object = GameObject::Make("List");
  object.Transform.SetSize({1000, 1800});
  auto& players = object.AddComponent<Players>();
  for (int i = 0; i < PlayerCount; ++i) {
    players.Avatars.push_back(ToAvatarData(AvatarSource::Instance().CreateRandomAvatar()));
    // Taken before the list exists, so the frames that Photograph runs stay outside the measured
    // loop.
    if (isPlain) players.Pictures.push_back(Photograph(players.Avatars.back()));
  }
  auto& list = object.AddComponent<ListView>();
  list.SetSource(players);
  list.Reload();
  // 100 rows of 180 make 18,000, and a view of 1,800 leaves 16,200 to scroll if nothing lies
  // between the rows. At 37 a frame that is about 438 frames one way and 876 both ways, which 900
  // iterations cover.
  bench::ScrollToAndFro(state, list);
  EndProcess();
}
// Once down and up again, so that the first sight of every face is counted.
BENCHMARK_CAPTURE(Scroll, Avatars, false)->Iterations(900)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Scroll, PlainPictures, true)->Iterations(900)->Unit(benchmark::kMicrosecond);

}  // namespace

// Ties the type to the "FaceRow" key in the row templates. Players needs no such entry, as Scroll
// adds it by its type.
const Register<FaceRow> registered;

}  // namespace vexmo::social
