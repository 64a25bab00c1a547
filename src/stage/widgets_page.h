/*
 * Lets several widgets be tried out through four methods without arguments. Fields() lists the
 * widgets and these methods by name, Started() sets up the first state, and each method then
 * derives the next state from what its widgets currently hold.
 */
#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/flow_title.h"
#include "engine_ext/widgets/motion/enable_component.h"
#include "engine_ext/widgets/number_box.h"
#include "engine_ext/widgets/page_indicator_view.h"

namespace velmorine {

// All small widgets side by side, to be tried out.
class WidgetsPage : public host::Component {
public:
    static void Fields(auto& f) {
        f("number", &WidgetsPage::number), f("pages", &WidgetsPage::pages), f("title", &WidgetsPage::title);
        f("labels", &WidgetsPage::labels), f("lockable", &WidgetsPage::lockable);
        f("Draw1", &WidgetsPage::Draw1), f("Draw10", &WidgetsPage::Draw10), f("Turn", &WidgetsPage::Turn);
        f("Lock", &WidgetsPage::Lock);
    }

private:
    void Started() override {
        pages->CreateDots(5);
        pages->SetIndex(0);
        labels->EnableStart(1, 0);
    }
    void Draw1() { number->SetValue(number->Value() + 30); }
    void Draw10() { number->SetValue(number->Value() * 7 + 300); }
    void Turn() {
        static constexpr const char* titles[] = {"첫 빛이 들 때까지 · Until First Light · 夜明けの光まで",
                                                 "네온 타이드", "종이 등불 — 여름의 마지막 따뜻한 저녁"};
        // Wraps from the last of the five dots to the first, so the 5 must match CreateDots() in
        // Started().
        pages->SetIndex((pages->Index + 1) % 5);
        // Three titles serve five pages, so they repeat: index 4 gives titles[1].
        title->SetText(titles[pages->Index % 3]);
    }
    void Lock() {
        // Each button is switched from its own state, so buttons that differ don't become equal.
        for (ExpandButton* button : lockable) button->SetUsable(!button->usable);
    }

    Ref<NumberBox> number;
    Ref<PageIndicatorView> pages;
    Ref<FlowTitle> title;
    Ref<EnableComponent> labels;
    std::vector<Ref<ExpandButton>> lockable;
};

}
