#include "engine_ext/widgets/flow_title.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void FlowTitle::OnCreated() {
    if (appliedLimit_ < 0) SetText(firstText->text);
}

void FlowTitle::SetText(const std::string& text) { SetText(text, 0); }

void FlowTitle::SetText(const std::string& text, float limit) {
    firstText->text = secondText->text = text;
    requestedLimit_ = limit;
    Restart();
}

float FlowTitle::WidthLimit() const {
    return requestedLimit_ > 0 ? requestedLimit_ : limitWidth > 0 ? limitWidth : UIExtension::GetWidth(&object());
}

void FlowTitle::Restart() {
    host::Text &first = *firstText, &second = *secondText;
    const float limit = appliedLimit_ = WidthLimit();
    second.fontSize = first.fontSize, second.bold = first.bold, second.rich = first.rich;
    second.color = first.color, second.outline = first.outline, second.shadow = first.shadow;
    for (host::Text* text : {&first, &second}) {
        text->wrap = false, text->align = {0, 0.5f};
        text->object().box.pivot = {0, 0.5f}, text->object().box.pos.x = 0;
    }
    const float width = first.PreferredWidth();
    const bool scrolls = width > limit;
    loopDistance_ = !scrolls ? 0 : isManualDistance ? textManualDistance : width + textDistance;
    waitedSeconds_ = 0;
    second.object().box.pos.x = loopDistance_;
    second.object().SetActive(scrolls);
    if (scrolls || !isCenterText) return;
    first.align = first.object().box.pivot = {0.5f, 0.5f};
    first.object().box.pos.x = limit / 2;
}

void FlowTitle::SetAlpha(float alpha) {
    UIExtension::SetAlpha(firstText, alpha), UIExtension::SetAlpha(secondText, alpha);
}

// Restarts if the available width has changed, because it is only known after the parent has been laid out.
void FlowTitle::Draw(host::DrawContext& context) {
    ManagedComponent::Draw(context);
    if (appliedLimit_ != WidthLimit()) Restart();
}

void FlowTitle::Update() {
    if (loopDistance_ <= 0 || (waitedSeconds_ += host::Clock::delta) < waitTime) return;
    for (host::Text* text : {firstText, secondText}) {
        float& x = text->object().box.pos.x;
        x += userDirection * movespeed * host::Clock::delta;
        if (std::abs(x) >= loopDistance_ && x * userDirection > 0)
            x -= std::copysign(2 * loopDistance_, x);  // moves the text that has scrolled away behind the other
    }
}

}
