#pragma once
#include "shell/view.h"

namespace velmorine {

class PopupRoot : public View {
public:
    static PopupRoot* Instance() { return instance_; }
    Ref<host::SceneObject> foremostCanvas;  // displayed above all other views

    void Created() override;
    void Update() override;
    static void Fields(auto& field) { View::Fields(field), field("foremostCanvas", &PopupRoot::foremostCanvas); }

private:
    static inline Ref<PopupRoot> instance_;
    double lastOpenTime_ = 0;  // the last time any popup was open
    bool hasReleasedImages_ = true;
};

}
