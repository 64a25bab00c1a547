#include "engine_ext/widgets/flow_title.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void FlowTitle::Created() {
    if (usedLimit_ < 0) SetText(firstText->text);
}

void FlowTitle::SetText(const std::string& text) { SetText(text, 0); }

void FlowTitle::SetText(const std::string& text, float limit) {
    firstText->text = secondText->text = text;
    askedLimit_ = limit;
    Begin();
}

float FlowTitle::Limit() const {
    return askedLimit_ > 0 ? askedLimit_ : limitWidth > 0 ? limitWidth : UIExtension::GetWidth(&object());
}

void FlowTitle::Begin() {
    host::Text &first = *firstText, &second = *secondText;
    const float limit = usedLimit_ = Limit();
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

// The width of the object isn't final until its parent has been laid out.
void FlowTitle::Draw(host::Place& place) {
    ManagedComponent::Draw(place);
    if (usedLimit_ != Limit()) Begin();
}

void FlowTitle::Update() {
    if (loop_ <= 0 || (waited_ += host::Clock::delta) < waitTime) return;
    for (host::Text* text : {firstText, secondText}) {
        float& x = text->object().box.pos.x;
        x += userDirection * movespeed * host::Clock::delta;
        if (std::abs(x) >= loop_ && x * userDirection > 0)
            x -= std::copysign(2 * loop_, x);  // keeps the distance between the two texts
    }
}

}
