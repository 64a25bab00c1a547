/*
 * Shows or hides the listed canvases together, then calls the matching hook; with an empty list,
 * neither happens.
 */
#include "shell/scene/scene_view.h"

#include "host/canvas/group.h"

namespace velmorine {

void SceneView::SetCanvasesVisible(bool isVisible) const {
    for (host::SceneObject* canvas : canvases) {
        if (!canvas) continue;
        // The bool becomes an alpha of 1 or 0.
        if (auto* group = canvas->Get<host::Group>()) group->alpha = isVisible;
        else canvas->visible = isVisible;
    }
}

void SceneView::ShowCanvases() {
    if (canvases.empty()) return;
    SetCanvasesVisible(true);
    OnShowLayout();
}

void SceneView::HideCanvases() {
    if (canvases.empty()) return;
    SetCanvasesVisible(false);
    OnHideLayout();
}

}
