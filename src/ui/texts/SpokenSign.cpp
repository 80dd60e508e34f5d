#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/objects/DataAsset.h"
#include "platform/ScreenReaderElement.h"
#include "services/texts/Localisation.h"

namespace vexmo::ui {

namespace {

// The terms that name pictures, where one may show this or that.
class PictureTerms : public DataAsset {
 public:
  static std::string Find(const SpriteRef& picture) {
    const auto& terms = Assets::Named<PictureTerms>("PictureTerms")._terms;
    const auto found = terms.find(picture ? picture->Name() : "");
    return found == terms.end() ? "" : found->second;
  }

  static constexpr auto Fields() { return FieldTable(Field("terms", &PictureTerms::_terms)); }

 private:
  std::map<std::string, std::string> _terms;
};

// What the eye sees on a button or beside a text, as the screen reader tells it: "20 Coins", "chosen".
class SpokenSign : public Component, public platform::SpokenState {
 public:
  std::string State() const override {
    const std::string term = _picture ? PictureTerms::Find(_picture->Sprite()) : _term;
    const std::string words = term.empty() ? "" : services::Localisation::Text(term);
    return _number && !words.empty() ? _number->Content + " " + words : words;
  }

  static constexpr auto Fields() {
    return FieldTable(Optional("number", &SpokenSign::_number), Field("term", &SpokenSign::_term),
                      Optional("picture", &SpokenSign::_picture));
  }

 private:
  Ref<Text> _number;
  std::string _term;
  Ref<Image> _picture;
};

}  // namespace

const Register<PictureTerms, SpokenSign> registered;

}  // namespace vexmo::ui
