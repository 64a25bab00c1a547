#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "shell/view.h"

namespace velmorine {

// The button that shares a picture of the screen. It stands above all screens, wherever one asks for it.
class Share : public View {
public:
    enum class SCREEN_TYPE { None, GACHA_RESULT };  // where it has its place
    static void ActiveButton(SCREEN_TYPE type = SCREEN_TYPE::None);
    static void HideButton();

    void OnShare();
    void Created() override { instance_ = this; }
    static void Fields(auto& f) {
        View::Fields(f), f("ShareButtonObject", &Share::ShareButtonObject), f("OnShare", &Share::OnShare);
    }

private:
    host::Routine TakePicture();
    static inline Ref<Share> instance_;
    Ref<ExpandButton> ShareButtonObject;
    Ref<host::Job> sharing_;
};

}
