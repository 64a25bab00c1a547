#pragma once
#include "engine_ext/widgets/sprites_component.h"

namespace velmorine {

// A row of dots that shows the current page.
class PageIndicatorView : public ManagedComponent {
public:
    SpriteCache dotSprite;
    host::Color onColor, offColor;
    float interval = 18;  // distance between the centres of adjacent dots
    int Index = 0;

    void CreateDots(int dotCount);  // replaces existing dots; ignores values below 1
    void SetIndex(int index);
    void ClearDots();

    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("dotSprite", &PageIndicatorView::dotSprite);
        visit("onColor", &PageIndicatorView::onColor), visit("offColor", &PageIndicatorView::offColor);
        visit("interval", &PageIndicatorView::interval);
    }

private:
    std::vector<Ref<host::Image>> dots_;
};

}
