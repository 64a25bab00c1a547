/*
 * Creates one image per page below this object. CreateDots() doesn't set the dots' colours, so
 * SetIndex() has to be called after it.
 */
#include "engine_ext/widgets/page_indicator_view.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void PageIndicatorView::CreateDots(int dotCount) {
    if (dotCount < 1) return;
    ClearDots();
    for (int i = 0; i < dotCount; ++i) {
        // Centres the row around 0: with an interval of 18, three dots are at -18, 0 and 18, two
        // at -9 and 9.
        const host::Vec2 position{interval * (i - (dotCount - 1) / 2.f), 0};
        auto& dot = UIExtension::CreateUIObject<host::Image>(std::to_string(i), object(), position);
        dot.SetSprite(dotSprite.sprite), dot.SetNativeSize();
        dots_.push_back(dot);
    }
}

void PageIndicatorView::SetIndex(int index) {
    Index = index;
    for (int i = 0; i < int(dots_.size()); ++i)
        if (dots_[i]) dots_[i]->color = i == index ? onColor : offColor;
}

void PageIndicatorView::ClearDots() {
    for (host::Image* dot : dots_)
        if (dot) dot->object().DestroyNow();
    dots_.clear();
}

}
