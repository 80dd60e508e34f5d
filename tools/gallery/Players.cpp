/*
 * Fills a long list with made-up players in groups of ten and puts a hint after some of the
 * groups. PlayersPage::SetModel ignores the model it is given, builds its own and hands it to the
 * scroller, whose AddCells appends plain data; PlayerRow and HintRow copy that data into their
 * widgets in Init. The address in front of the pictures is shared through Pictures() and copied
 * when the model is set, so it has to be stored before that.
 */
#include "tools/gallery/Players.h"

#include "engine/canvas/Image.h"
#include "engine/core/ProcessWide.h"
#include "services/texts/Localisation.h"
#include "ui/widgets/RemotePicture.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::gallery {

namespace {

struct PlayerData : ui::FixedCellData<168> {
  std::string name;
  int place = 0;
  int score = 0;
  std::string picture;
};

class PlayerRow : public ui::CellView<PlayerData> {
 public:
  void Init() override {
    _place->Content = std::to_string(_data->place);
    _name->Content = _data->name;
    _score->Content = std::to_string(_data->score);
    ui::ShowRemotePicture(*_picture, _data->picture, {.placeholder = "Avatars/unknown"});
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("place", &PlayerRow::_place), Field("name", &PlayerRow::_name),
                                  Field("score", &PlayerRow::_score), Field("picture", &PlayerRow::_picture));
  }

 private:
  Ref<Text> _place, _name, _score;
  Ref<Image> _picture;
};
const RegisterComponent<PlayerRow> playerRow("PlayerRow");

struct HintData : ui::FixedCellData<230> {
  std::string text;
};

class HintRow : public ui::CellView<HintData> {
 public:
  void Init() override { _text->Content = _data->text; }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("text", &HintRow::_text)); }

 private:
  Ref<Text> _text;
};
const RegisterComponent<HintRow> hintRow("HintRow");

const RegisterComponent<PlayersScroller> playersScroller("GalleryPlayersScroller");
const RegisterComponent<PlayersPage> playersPage("GalleryPlayersPage");

class NewPlaces : public ui::IUnreadDataHandle {
 public:
  std::string GetUnread() const override { return "3"; }
};

struct Address {
  std::string url;
};

}  // namespace

std::string& PlayersPage::Pictures() { return ProcessWide<Address>().url; }

void PlayersScroller::AddCells() {
  static constexpr const char* names[] = {"Marlene", "Jonas",      "Ines",  "Ole83", "Priya",
                                          "Lars",    "Wilhelmina", "Yusuf", "Chloé", "Søren"};
  static constexpr int groupSize = 10;
  static constexpr int differentFaces = 64;
  // The size is checked before a player and not after what closes a group, so the list may end a
  // little past the count, or in the middle of a group and without its footer.
  for (int place = 1; int(CellDataList().size()) < _model->count; ++place) {
    const int inGroup = (place - 1) % groupSize;
    if (inGroup == 0)
      AddComponentHeader(fmt::format("{} – {}", place, place + groupSize - 1), ui::Colors::PeriwinkleColor);
    auto& player = AddCell<PlayerData>();
    // 7 and 10 share no divisor, so ten places in a row get ten different names: place 1 takes
    // index 7, place 2 index 4, place 10 index 0.
    player.name = names[place * 7 % 10];
    player.place = place;
    player.score = 99990 - place * 9;
    player.picture = fmt::format("{}/face/{}.png", _model->pictures, place % differentFaces);
    if (inGroup != groupSize - 1) continue;
    AddComponentFooter(ui::Colors::SoftWhiteColor);
    AddSpaceCell(34);
    // A hint follows groups 1, 4, 7 and so on. Place 10 asks for text 1, place 40 for text 4, and
    // place 70 for text 1 again, as 7 % 6 is 1.
    if (place / groupSize % 3 != 1) continue;
    AddCell<HintData>().text =
        services::Localisation::Text(fmt::format("loading_indicator_default_text_{}", place / groupSize % 6));
    AddSpaceCell(34);
  }
}

void PlayersPage::SetModel(const ui::ViewModelRef&) {
  const auto model = std::make_shared<PlayersModel>();
  model->count = 10000;
  model->pictures = Pictures();
  Scroller().Init(model);
}

std::unique_ptr<ui::IUnreadDataHandle> PlayersPage::GetUnreadHandle() { return std::make_unique<NewPlaces>(); }

}  // namespace vexmo::gallery
