#pragma once
#include "host/canvas/group.h"
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "shell/overlay/late_hide.h"
#include "shell/view.h"

namespace velmorine {

// A spinner, shown while the player waits for the server or a scene. It stays visible while at least one of two
// independent requests is set. Each is a flag rather than a count, because one screen may set it and the next one clear
// it.
class LoadingIndicator : public View {
public:
    static constexpr int SCREEN_LOCK = 7773;
    static void Active(int errorCode = 0);  // shows it immediately
    static void ActiveWithSmooth();         // shows it only after `waitTime`
    static void ActiveTwo();
    static void Complete();
    static void CompleteTwo();
    static bool IsActive();
    // Whether the spinner itself is visible: during `waitTime`, it is active but still hidden.
    static bool IsVisible() { return IsActive() && instance_->renderState_ != RENDER::Wait; }

    // For routines: shows the spinner, and hides it when this object is destroyed, unless other code has shown or
    // hidden it since.
    class Holder {
    public:
        Holder();
        Holder(Holder&& other) noexcept : lastChange_(std::exchange(other.lastChange_, -1)) {}
        ~Holder();

    private:
        int lastChange_;
    };
    [[nodiscard]] static Holder Hold() { return {}; }

    static void TranditionActive(int errorCode = 0);  // shows an animation between two scenes instead
    static void TranditionComplete();
    static void Purge() { instance_ = {}; }

    void Show() override { object().SetActive(true); }
    void Hide() override { object().SetActive(false); }
    void Created() override;
    void Update() override;
    void LateUpdate() override;
    static void Fields(auto& field) {
        View::Fields(field), field("loading", &LoadingIndicator::loading),
            field("rotateSpeed", &LoadingIndicator::rotateSpeed);
        field("circleCanvasGroup", &LoadingIndicator::circleCanvasGroup);
        field("shadowCanvasGroup", &LoadingIndicator::shadowCanvasGroup),
            field("waitTime", &LoadingIndicator::waitTime);
        field("fadeInTime", &LoadingIndicator::fadeInTime), field("fadeStartAplha", &LoadingIndicator::fadeStartAplha);
        field("AlphaMax_Shadow", &LoadingIndicator::AlphaMax_Shadow),
            field("codeText", &LoadingIndicator::codeText, true);
        field("TranditonAnimator", &LoadingIndicator::TranditonAnimator, true);
    }

private:
    enum class RENDER { Wait, FadeIn, Render };
    void SetRequest(bool& request, bool isSmooth);
    static void ClearRequest(bool& request);
    void SetCode(int errorCode);
    void FireShowIndicator(bool isSmooth);
    void SetAlpha(float opacity);
    void ShowTransition(bool shown);
    bool IsTransitionOver() const;

    static inline Ref<LoadingIndicator> instance_;
    static inline bool isRequested_ = false, isRequestedTwo_ = false, isTransition_ = false;
    static inline int changeCount_ = 0;  // number of changes to the first request

    Ref<host::SceneObject> loading;
    float rotateSpeed = 10;  // degrees per frame
    Ref<host::Group> circleCanvasGroup, shadowCanvasGroup;
    float waitTime = 0.5f, fadeInTime = 0.5f, fadeStartAplha = 0, AlphaMax_Shadow = 0.392f;
    Ref<host::Text> codeText;
    Ref<host::Clips> TranditonAnimator;
    RENDER renderState_ = RENDER::Render;
    double startTime_ = 0;
    LateHide lateHide_;
};

}
