#include "engine_ext/widgets/accordion.h"

#include "engine_ext/widgets/ui_extension.h"
#include "host/canvas/arrangement.h"

namespace velmorine {

void AccordionElement::SetAccordion() {
    if (!accordion_) accordion_ = object().GetInParents<Accordion>();
}

void AccordionElement::OnCreated() {
    Toggle::OnCreated();
    SetAccordion();
    onChanged.Add([this](bool isOn) { OnValueChanged(isOn); }, this);
    childrenObject->box.scale = isOn() ? host::Vec2{1, 1} : host::Vec2{};
    SetHeight(isOn() ? -1 : minHeight);
}

void AccordionElement::OnValueChanged(bool isOn) {
    childrenObject->box.scale = isOn ? host::Vec2{1, 1} : host::Vec2{};
    if (!accordion_ || accordion_->transition == Accordion::Transition::Instant)
        return SetHeight(isOn ? -1 : minHeight);
    if (isOn) StartTween(minHeight, GetExpandedHeight());
    else StartTween(UIExtension::GetHeight(&object()), minHeight);
}

float AccordionElement::GetExpandedHeight() {
    auto* arrangement = object().Get<host::Arrangement>();
    return arrangement ? arrangement->GetPreferredSize().y : minHeight;
}

void AccordionElement::StartTween(float startHeight, float endHeight) {
    const float seconds = accordion_ ? accordion_->transitionDuration : 0.3f;
    tween_.Run(
        *this, startHeight, endHeight, seconds, [this](float height) { SetHeight(height); }, host::Ease::Out,
        [this] { SetHeight(isOn() ? -1 : minHeight); });
}

void AccordionElement::SetHeight(float height) {
    auto* layoutElement = object().Get<host::LayoutElement>();
    auto* arrangement = object().Get<host::Arrangement>();
    if (!layoutElement) return;
    layoutElement->preferred.y = height;
    if (arrangement) arrangement->fitHeight = height < 0;
}

}
