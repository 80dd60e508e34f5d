/*
 * Edits the map from old avatar codes to new items, with the old avatar and the new rig side by
 * side. A button sets the type, the number field the index, and both end in Refresh, which draws
 * everything from the helper and the map. The items' text is read only by Save. Refresh fetches
 * the entry from the map again, so items typed but not saved are lost when the type or number
 * changes.
 */
#include "engine/canvas/InputField.h"
#include "social/avatar/legacy/LegacyUserAvatar.h"
#include "social/avatar/rig/AvatarRigged.h"
#include "tools/gallery/AvatarMappingIndexButton.h"
#include "tools/gallery/LegacyMapperHelper.h"

namespace vexmo::gallery {

namespace {

using namespace social;

// Shows a piece of an old avatar code beside the items that stand for it, and lets one try others. What is saved holds
// until the gallery ends, and is logged as LegacyAvatarMap.json has it.
class AvatarMapper : public Component {
 public:
  void Start() override {
    // The type is copied into the listener here, so a button's index has to be set before Start.
    for (const auto& button : _buttons)
      button->OnClick.Add({this, [this, type = button->AvatarTypeIndex] { SetLegacyIndex(type); }});
    _number->OnValueChanged.Add({this, &AvatarMapper::SetLegacyItemIndex});
    SetLegacyIndex(LegacyFace);
  }

  void Save() {
    // The text is parsed first, as the map and the log both take the result. The Refresh at the
    // end writes back only the names that were understood.
    _helper.Read(_items->Value());
    _avatarMap->SetItem(_helper.TypeIndex, _helper.ItemIndex, _helper.LegacyAvatarMappedItem);
    Log::Information("types[{}][{}]: {}", _helper.TypeIndex, _helper.ItemIndex, _helper.WriteForFile());
    Refresh();
  }

  static constexpr auto Fields() {
    using M = AvatarMapper;
    return FieldTable(Field("legacy", &M::_legacy), Field("rig", &M::_rig), Field("map", &M::_avatarMap),
                      Field("buttons", &M::_buttons), Field("number", &M::_number), Field("items", &M::_items),
                      Field("typeText", &M::_typeText), Field("itemText", &M::_itemText),
                      Field("basicFace", &M::_basicFace));
  }
  static constexpr auto Methods() { return MethodTable(Method("Save", &AvatarMapper::Save)); }

 private:
  void SetLegacyIndex(int type) {
    // The item index stays as it was, so the same number is then looked up in the new type.
    _helper.TypeIndex = type;
    for (const auto& button : _buttons) button->Mark(button->AvatarTypeIndex == type);
    Refresh();
  }

  void SetLegacyItemIndex(std::string number) {
    // An empty or unreadable number counts as item 0.
    _helper.ItemIndex = ParseInteger(number).value_or(0);
    Refresh();
  }

  void Refresh() {
    std::string code;  // the one piece on a plain face: no set has a number 99
    // Two digits for each type, in order. With five types, the face first, type 2 and item 7 give
    // "0099079999". The type being edited is asked for before the face, so a face under edit shows
    // its own number and not 0.
    for (int type = 0; type < LegacyTypeCount; ++type)
      code += fmt::format("{:02}", type == _helper.TypeIndex ? _helper.ItemIndex : type == LegacyFace ? 0 : 99);
    _legacy->SetLegacyAvatar(code);

    _typeText->Content = fmt::format("TypeIndex: {}", _helper.TypeIndex);
    _itemText->Content = fmt::format("ItemIndexText: {}", _helper.ItemIndex);
    _helper.LegacyAvatarMappedItem = _avatarMap->GetItem(_helper.TypeIndex, _helper.ItemIndex);
    _items->SetValueSilently(_helper.Write());

    // The rig is emptied before it is dressed, or parts of the previous entry would stay on. The
    // plain face goes on ahead of the entry's items.
    _rig->ClearAvatar();
    _rig->SetPart(_basicFace, nullptr);
    for (const auto& [item, colour] : _helper.LegacyAvatarMappedItem) _rig->SetPart(item, colour);
  }

  Ref<LegacyUserAvatar> _legacy;
  Ref<AvatarRigged> _rig;
  Ref<LegacyAvatarMap> _avatarMap;
  std::vector<Ref<AvatarMappingIndexButton>> _buttons;
  Ref<InputField> _number, _items;
  Ref<Text> _typeText, _itemText;
  Ref<AvatarComponent> _basicFace;
  LegacyMapperHelper _helper;
};

}  // namespace

const Register<AvatarMapper, AvatarMappingIndexButton> registered;

}  // namespace vexmo::gallery
