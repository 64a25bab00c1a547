#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "shell/view.h"

namespace velmorine {

class Popup;

// The button that shares a picture of the screen. It stands above all screens, but only while nothing lies over the one
// that has asked for it: a popup, or the scene.
class Share : public View {
public:
    static constexpr int SCREEN_LOCK = 7775;
    enum class SCREEN_TYPE { None, GACHA_RESULT };  // where it has its place
    static void ActiveButton(Popup* screen = nullptr, SCREEN_TYPE type = SCREEN_TYPE::None);
    static void HideButton();
    static void SetDefaultCallback(std::function<void()> callback) {
        defaultShareCompleteCallback_ = std::move(callback);
    }
    static void Purge() { instance_ = {}; }

    // Whether the button covers the screen. Each change is announced, on the scene's channel.
    static bool IsActive() { return isActive_; }
    static void SetActive(bool value);

    void OnShare();
    void Show() override { Active(); }
    void Hide() override { Inactive(); }
    void Created() override { instance_ = this; }
    void Update() override;
    static void Fields(auto& f) {
        View::Fields(f), f("ShareButtonObject", &Share::ShareButtonObject), f("OnShare", &Share::OnShare);
    }

private:
    host::Routine TakePicture();
    static inline Ref<Share> instance_;
    static inline bool isActive_ = false;
    static inline std::function<void()> defaultShareCompleteCallback_;  // after each picture that was shared
    Ref<ExpandButton> ShareButtonObject;
    Ref<host::Job> sharing_;
    Ref<Popup> screen_;     // that has asked for it
    bool isScene_ = false;  // or the scene
};

}
