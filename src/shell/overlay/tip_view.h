#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// A line that shows one tip after the other.
class TipView : public View {
public:
    // After `delayTime` seconds it shows, with a new text of `callback` each `displayTerm` seconds. An empty one leaves
    // the one before. Does nothing while it is set up.
    void Setup(float delayTime, float displayTerm, std::function<std::string()> callback);
    void Stop();
    std::string SetText(const std::string& text);

    static void Fields(auto& f) { View::Fields(f), f("message", &TipView::message); }

private:
    static host::Routine Turn(Ref<TipView> tips, float delayTime, float displayTerm,
                              std::function<std::string()> callback);
    Ref<host::Text> message;
    Ref<host::Job> turning_;
};

}
