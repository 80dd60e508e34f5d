/*
 * Turns a document into a tree of views. The Build without arguments clears the old tree, settles
 * on a document and starts the recursive Build, which finds a node's template, copies it under the
 * parent, sets it up and goes on to the children. A node that is skipped or whose Setup throws
 * leaves out its whole branch, while its siblings are still built.
 */
#include "ui/spare/jsonview/JsonView.h"

#include "engine/objects/Template.h"

namespace vexmo::ui {

using services::CoreLogger;

void JsonView::Reset() {
  // The keys point into the current document, so they go before Build replaces it.
  _views.clear();
  if (_childContainer) DestroyChildren(*_childContainer);
}

void JsonView::Build() {
  Reset();
  _document = _parameters.JsonViewNode;
  if (!_document) {
    const std::string text = !_parameters.Json.empty() ? _parameters.Json
                             : _parameters.JsonAsset   ? _parameters.JsonAsset->Text
                                                       : "";
    if (text.empty()) return;
    _document = std::make_shared<const JsonViewNode>(FromText<JsonViewNode>(text, Name()));
  }
  Build(*_document, _childContainer);
}

GameObject* JsonView::TemplateOf(const std::string& viewType) const {
  // A type that the injected map lacks is still looked up in the parameters' map.
  for (const Ref<ViewTemplateMap>& map : {_injectedViewTemplateMap, _parameters.ViewTemplateMap})
    if (map)
      if (const Ref<GameObject> found = map->GetValue(viewType)) return found;
  return nullptr;
}

void JsonView::Build(const JsonViewNode& node, GameObject* parent) {
  const auto skip = [](const std::string& reason) { CoreLogger::LogWarning(reason, LogTag); };
  if (node.ViewType.empty()) return skip("View Document Node is missing View Type, skipping.");
  const GameObject* original = TemplateOf(node.ViewType);
  if (!original) return skip(fmt::format("The view type {} is mapped to no template, skipping.", node.ViewType));
  if (!original->GetComponent<View>())
    return skip(fmt::format("The template of the view type {} is not a View, skipping.", node.ViewType));

  View& view = *Instantiate(*original, parent).GetComponent<View>();
  // Reads node.Parameters unchecked, so Setup gets it only when the node has some.
  const auto populate = [&](ViewParameters& parameters) {
    _parameters.CustomSerializer ? _parameters.CustomSerializer(*node.Parameters, parameters)
                                 : parameters.Populate(*node.Parameters);
  };
  try {
    view.Setup(node.Parameters && view.TakesParameters() ? Initializer(populate) : nullptr);
  } catch (const std::exception& error) {
    // The failed view stays in the tree, inactive and with the error in its name, but is not
    // entered in _views.
    view.Object().SetActive(false);
    view.Object().Name += fmt::format(" (exception: {})", error.what());
    return CoreLogger::LogError(error.what(), LogTag);
  }
  _views[&node] = &view;
  for (const JsonViewNode& child : node.Children) Build(child, view.ChildContainer());
}

const Register<ViewTemplateMap, ViewSpriteMap, JsonDocument, JsonView> registered;

}  // namespace vexmo::ui
