#pragma once

#include "ui/displayers/UIViewDisplayer.h"

namespace vexmo::ui {

// One view at a time: the present one leaves before the next comes.
class UISequenceDisplayer : public UIViewDisplayer {
 public:
  // The callback gets the view as soon as it starts to show. Of several that wait only the last is shown.
  void ShowView(const UIViewController* viewTemplate, const ViewModelRef& model = {},
                UIViewController* parentView = nullptr, const ClipRef& clip = {},
                Action<UIViewController*> onComplete = {});
  void PopAll() override;

  void Awake() override;
  void LateUpdate() override;

 private:
  struct Request {
    Ref<const UIViewController> viewTemplate;
    ViewModelRef model;
    Ref<UIViewController> parentView;
    ClipRef clip;
    Action<UIViewController*> onComplete;
  };
  void ShowPending();
  void ShowNow(const Request& request);

  std::optional<Request> _pending;
};

}  // namespace vexmo::ui
