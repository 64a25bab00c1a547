#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// Shows gameplay tips, one at a time.
class TipView : public View {
public:
    // Appears after `delayTime` seconds, with a new text from `callback` every `displayTerm` seconds. An empty text
    // keeps the previous one. Does nothing if it is already running.
    void Setup(float delayTime, float displayTerm, std::function<std::string()> callback);
    void Stop();
    std::string SetText(const std::string& text);

    static void Fields(auto& field) { View::Fields(field), field("message", &TipView::message); }

private:
    static host::Routine ShowTips(Ref<TipView> view, float delayTime, float displayTerm,
                                  std::function<std::string()> callback);
    Ref<host::Text> message;
    Ref<host::Job> routine_;
};

}
