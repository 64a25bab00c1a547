#pragma once
#include "shell/view.h"

namespace velmorine {

class PopupRoot : public View {
public:
    static PopupRoot* Instance() { return instance_; }
    Ref<host::SceneObject> foremostCanvas;  // for popups that are shown even above the loading indicator

    void OnCreated() override;
    void Update() override;
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("foremostCanvas", &PopupRoot::foremostCanvas);
    }

private:
    static inline Ref<PopupRoot> instance_;
    double lastOpenTime_ = 0;  // when a popup was last open
    bool hasReleasedImages_ = true;
};

}
