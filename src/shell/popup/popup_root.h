#pragma once
#include "shell/view.h"

namespace velmorine {

// Where popups are put.
class PopupRoot : public View {
public:
    static PopupRoot* Instance() { return instance_; }
    Ref<host::SceneObject> foremostCanvas;  // above all other views

    void Created() override;
    static void Fields(auto& f) { View::Fields(f), f("foremostCanvas", &PopupRoot::foremostCanvas); }

private:
    static inline Ref<PopupRoot> instance_;
};

}
