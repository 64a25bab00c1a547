#pragma once
#include "shell/view.h"

namespace velmorine {

// The root of most scenes' layouts. Forwards events to the scene, such as a click on the back button.
class SceneView : public View {
public:
    enum class SystemEvent { Layout = 1001, Back = 1011, AppSuspend = 1021, AppResume = 1031 };

    // Parts of the screen that HideSceneLayout() hides.
    std::vector<Ref<host::SceneObject>> canvases;
    const std::vector<Ref<host::SceneObject>>& Canvases() const { return canvases; }
    host::SceneObject* FirstCanvas() const { return canvases.empty() ? nullptr : canvases[0]; }
    void ShowCanvases();
    void HideCanvases();
    virtual void OnShowLayout() {}
    virtual void OnHideLayout() {}

    void Back() { DoEvent(SystemEvent::Back); }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("canvases", &SceneView::canvases, true), visit("Back", &SceneView::Back);
    }

private:
    void SetCanvasesVisible(bool isVisible) const;
};

}
