#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "shell/view.h"

namespace velmorine {

class Popup;

// The button that shares a screenshot. It is hidden while another popup, a web page, a fade or the loading indicator
// covers the popup or scene that requested it.
class Share : public View {
public:
    static constexpr int SCREEN_LOCK = 7775;
    enum class SCREEN_TYPE { None, GACHA_RESULT };  // determines the button's position
    static void ActiveButton(Popup* popup = nullptr, SCREEN_TYPE type = SCREEN_TYPE::None);
    static void HideButton();
    static void SetDefaultCallback(std::function<void()> callback) {
        defaultShareCompleteCallback_ = std::move(callback);
    }
    static void Purge() { instance_ = {}; }

    // These functions get and set a flag that ScreenLock's listeners receive. It doesn't depend on whether the button
    // is visible.
    static bool IsActive() { return isActive_; }
    static void SetActive(bool value);

    void OnShare();
    void Show() override { Active(); }
    void Hide() override { Inactive(); }
    void OnCreated() override { instance_ = this; }
    void Update() override;
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("ShareButtonObject", &Share::ShareButtonObject),
            visit("OnShare", &Share::OnShare);
    }

private:
    host::Routine ShareScreenshot();
    static inline Ref<Share> instance_;
    static inline bool isActive_ = false;
    static inline std::function<void()> defaultShareCompleteCallback_;  // called after a screenshot has been shared
    Ref<ExpandButton> ShareButtonObject;
    Ref<host::Job> shareJob_;
    Ref<Popup> requestingPopup_;       // the popup that requested the button
    bool isRequestedByScene_ = false;  // whether the scene requested the button
};

}
