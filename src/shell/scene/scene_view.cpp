#include "shell/scene/scene_view.h"

#include "host/canvas/group.h"

namespace velmorine {

void SceneView::SetCanvases(bool shown) const {
    for (host::SceneObject* canvas : canvases) {
        if (!canvas) continue;
        if (auto* group = canvas->Get<host::Group>()) group->alpha = shown;
        else canvas->visible = shown;
    }
}

void SceneView::ShowCanvases() {
    if (canvases.empty()) return;
    SetCanvases(true);
    OnShowLayout();
}

void SceneView::HideCanvases() {
    if (canvases.empty()) return;
    SetCanvases(false);
    OnHideLayout();
}

}
