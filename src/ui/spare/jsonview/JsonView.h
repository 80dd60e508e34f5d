#pragma once

#include "engine/canvas/Sprite.h"
#include "engine/canvas/Text.h"
#include "services/spare/AssetMap.h"
#include "ui/spare/jsonview/ParameterView.h"
#include "ui/spare/jsonview/View.h"

namespace vexmo::ui {

// A node of a view document: {"ViewType": "Panel", "Parameters": {...}, "Children": [...]}.
struct JsonViewNode {
  std::string ViewType;
  std::optional<Json> Parameters;
  std::vector<JsonViewNode> Children;

  static constexpr auto Fields() {
    using N = JsonViewNode;
    return FieldTable(Field("ViewType", &N::ViewType), Field("Parameters", &N::Parameters),
                      Field("Children", &N::Children));
  }
};

using ViewTemplateMap = services::AssetMap<Ref<GameObject>>;
using ViewSpriteMap = services::AssetMap<SpriteRef>;

// A document as a data asset.
class JsonDocument : public DataAsset {
 public:
  std::string Text;

  static constexpr auto Fields() { return FieldTable(Field("text", &JsonDocument::Text)); }
};

// Where a JsonView finds what it builds. The first of these that is there counts.
struct JsonViewParameters {
  std::shared_ptr<const vexmo::ui::JsonViewNode> JsonViewNode;
  std::string Json;
  Ref<JsonDocument> JsonAsset;

  Ref<vexmo::ui::ViewTemplateMap> ViewTemplateMap;  // of the document's own views
  std::function<void(const vexmo::Json& json, ViewParameters& parameters)> CustomSerializer;  // none for the usual one

  static constexpr auto Fields() {
    using P = JsonViewParameters;
    return FieldTable(Field("json", &P::Json), Optional("jsonAsset", &P::JsonAsset),
                      Optional("viewTemplateMap", &P::ViewTemplateMap));
  }
};

// Builds the tree of views that a document describes.
class JsonView : public ParameterView<JsonViewParameters> {
 public:
  static constexpr std::string_view LogTag = "JsonView";

  // Asked before the document's own map.
  void InjectViewTemplateMap(ViewTemplateMap& map) { _injectedViewTemplateMap = map; }
  void InjectChildContainer(GameObject& container) { _childContainer = container; }
  GameObject* ChildContainer() const override { return _childContainer; }

  // What the current document built, by its nodes.
  const std::map<const JsonViewNode*, Ref<View>>& Views() const { return _views; }
  void Reset();

  static constexpr auto Fields() {
    return ExtendFields<ParameterView>(Optional("childContainer", &JsonView::_childContainer));
  }

 protected:
  void Build() override;

 private:
  void Build(const JsonViewNode& node, GameObject* parent);
  GameObject* TemplateOf(const std::string& viewType) const;

  Ref<GameObject> _childContainer;
  Ref<ViewTemplateMap> _injectedViewTemplateMap;
  std::shared_ptr<const JsonViewNode> _document;
  std::map<const JsonViewNode*, Ref<View>> _views;
};

}  // namespace vexmo::ui
