#pragma once
#include "host/canvas/group.h"
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "shell/overlay/delayed_hide.h"
#include "shell/view.h"

namespace velmorine {

// A spinner shown while the player waits, for example for the server. Active() and ActiveTwo() set separate flags; the
// spinner stays active while either is set.
class LoadingIndicator : public View {
public:
    static constexpr int SCREEN_LOCK = 7773;
    static void Active(int errorCode = 0);  // shows the spinner immediately, unless it is already active
    static void ActiveWithSmooth();         // shows the spinner if the wait takes longer than `waitTime` seconds
    static void ActiveTwo();
    static void Complete();
    static void CompleteTwo();
    static bool IsActive();
    // Whether the spinner is active and has started to appear. ActiveWithSmooth() and ActiveTwo() delay this by
    // `waitTime` seconds.
    static bool IsVisible() { return IsActive() && instance_->renderState_ != RENDER::Wait; }

    // Activates the spinner. The destructor deactivates it, unless other code has called Active(), ActiveWithSmooth()
    // or Complete() in the meantime.
    class Holder {
    public:
        Holder();
        Holder(Holder&& other) noexcept : changeCountAtStart_(std::exchange(other.changeCountAtStart_, -1)) {}
        ~Holder();

    private:
        int changeCountAtStart_;
    };
    [[nodiscard]] static Holder KeepVisible() { return {}; }

    static void TranditionActive(int errorCode = 0);  // replaces the dark background with a transition, if there is one
    static void TranditionComplete();
    static void Purge() { instance_ = {}; }

    void Show() override { object().SetActive(true); }
    void Hide() override { object().SetActive(false); }
    void OnCreated() override;
    void Update() override;
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("loading", &LoadingIndicator::loading),
            visit("rotateSpeed", &LoadingIndicator::rotateSpeed);
        visit("circleCanvasGroup", &LoadingIndicator::circleCanvasGroup);
        visit("shadowCanvasGroup", &LoadingIndicator::shadowCanvasGroup),
            visit("waitTime", &LoadingIndicator::waitTime);
        visit("fadeInTime", &LoadingIndicator::fadeInTime), visit("fadeStartAplha", &LoadingIndicator::fadeStartAplha);
        visit("AlphaMax_Shadow", &LoadingIndicator::AlphaMax_Shadow),
            visit("codeText", &LoadingIndicator::codeText, true);
        visit("TranditonAnimator", &LoadingIndicator::TranditonAnimator, true);
    }

private:
    enum class RENDER { Wait, FadeIn, Render };
    void RequestIndicator(bool& requestFlag, bool isSmooth);
    static void ClearRequest(bool& requestFlag);
    void ShowErrorCode(int errorCode);
    void FireShowIndicator(bool isSmooth);
    void SetAlpha(float fadeProgress);
    void ShowTransition(bool isShown);
    bool IsTransitionOver() const;

    static inline Ref<LoadingIndicator> instance_;
    static inline bool isRequested_ = false, isRequestedTwo_ = false, isTransition_ = false;
    // Counts calls to Active(), ActiveWithSmooth() and Complete(), so that a Holder can detect changes by other code.
    static inline int changeCount_ = 0;

    Ref<host::SceneObject> loading;
    float rotateSpeed = 10;  // degrees per frame
    Ref<host::Group> circleCanvasGroup, shadowCanvasGroup;
    float waitTime = 0.5f, fadeInTime = 0.5f, fadeStartAplha = 0, AlphaMax_Shadow = 0.392f;
    Ref<host::Text> codeText;
    Ref<host::Clips> TranditonAnimator;
    RENDER renderState_ = RENDER::Render;
    double startTime_ = 0;
    DelayedHide delayedHide_;
};

}
