#pragma once
#include "basic/tunables/view.h"
#include "host/canvas/group.h"
#include "host/canvas/text.h"
#include "shell/answer.h"
#include "shell/view.h"

namespace velmorine {

// A short message that disappears automatically. Showing another one replaces it.
class Toast : public View {
public:
    static void Active(const std::string& text, bool isTouchable = ViewTunables::ToastTouchable,
                       float timeLength = ViewTunables::ToastTime, std::function<void()> callback = {});
    static bool IsActive() { return instance_ && instance_->isActive_; }

    void Fade();      // starts fading out the message
    void Complete();  // hides the message immediately and calls its callback
    void Touch();
    void OnCreated() override;
    void Update() override;
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("label", &Toast::label), visit("strip", &Toast::strip),
            visit("Touch", &Toast::Touch);
    }

private:
    static inline Ref<Toast> instance_;
    Ref<host::Text> label;
    Ref<host::Group> strip;
    OneShot<> completeCallback_;
    bool isActive_ = false, isFade_ = false, isTouchable_ = false;
    double timeStart_ = 0;
    float timeLength_ = 0;
};

}
