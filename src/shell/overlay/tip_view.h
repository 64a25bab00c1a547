#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// Shows tips, one at a time.
class TipView : public View {
public:
    // Shows the first tip after `delayTime` seconds and a new one every `displayTerm` seconds. If `displayTerm` is 0,
    // the first tip stays. `getTip` returns the text of each tip.
    void Setup(float delayTime, float displayTerm, std::function<std::string()> getTip);
    void Stop();
    std::string SetText(const std::string& text);

    static void VisitFields(auto& visit) { View::VisitFields(visit), visit("message", &TipView::message); }

private:
    static host::Routine ShowTips(Ref<TipView> view, float delayTime, float displayTerm,
                                  std::function<std::string()> getTip);
    Ref<host::Text> message;
    Ref<host::Job> routine_;
};

}
