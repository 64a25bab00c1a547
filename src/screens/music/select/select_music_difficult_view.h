/*
 * Keeps a tab's toggle and label colour in step by setting both from one flag. Whether the tab is
 * usable is set separately and leaves the label colour alone.
 */
#pragma once
#include "host/canvas/text.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

namespace velmorine {

// A tab for choosing a difficulty. The tag of its toggle is the Difficult value.
class SelectMusicDifficultView : public View {
public:
    void Refresh(bool isOn) {
        toggle->Set(isOn);
        text->color = isOn ? onTextColor : offTextColor;
    }
    void SetUsable(bool isUsable) { toggle->SetUsable(isUsable); }
    static void VisitFields(auto& visit) {
        using Self = SelectMusicDifficultView;
        View::VisitFields(visit), visit("toggle", &Self::toggle), visit("text", &Self::text),
            visit("onTextColor", &Self::onTextColor);
        visit("offTextColor", &Self::offTextColor);
    }

private:
    Ref<host::Toggle> toggle;
    Ref<host::Text> text;
    // Applied to the label in Refresh, so a changed colour shows at the next call.
    host::Color onTextColor, offTextColor;
};

}
