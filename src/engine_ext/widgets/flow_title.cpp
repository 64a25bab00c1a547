#include "engine_ext/widgets/flow_title.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void FlowTitle::Created() {
    if (loop_ == 0) SetText(firstText->text);
}

void FlowTitle::SetText(const std::string& text) {
    SetText(text, limitWidth > 0 ? limitWidth : UIExtension::GetWidth(&object()));
}

void FlowTitle::SetText(const std::string& text, float limit) {
    host::Text &first = *firstText, &second = *secondText;
    first.text = second.text = text;
    second.fontSize = first.fontSize, second.bold = first.bold, second.rich = first.rich;
    second.color = first.color, second.outline = first.outline, second.shadow = first.shadow;
    for (host::Text* each : {&first, &second}) {
        each->wrap = false, each->align = {0, 0.5f};
        each->object().box.pivot = {0, 0.5f}, each->object().box.pos.x = 0;
    }
    const float width = first.PreferredWidth();
    const bool runs = width > limit;
    loop_ = !runs ? 0 : isManualDistance ? textManualDistance : width + textDistance;
    waited_ = 0;
    second.object().box.pos.x = loop_;
    second.object().SetActive(runs);
    if (runs || !isCenterText) return;
    first.align = first.object().box.pivot = {0.5f, 0.5f};
    first.object().box.pos.x = limit / 2;
}

void FlowTitle::SetAlpha(float alpha) {
    UIExtension::SetAlpha(firstText, alpha), UIExtension::SetAlpha(secondText, alpha);
}

void FlowTitle::Update() {
    if (loop_ <= 0 || (waited_ += host::Clock::delta) < waitTime) return;
    for (host::Text* text : {firstText, secondText}) {
        float& x = text->object().box.pos.x;
        x -= movespeed * host::Clock::delta;
        if (x <= -loop_) x += 2 * loop_;  // so the two stay as far apart as they are
    }
}

}
