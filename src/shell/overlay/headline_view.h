#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// The name of a screen, with a few tags beside it.
class HeadlineView : public View {
public:
    void SetHeadline(const std::string& headline, int index);  // of the picture behind it
    void SetSubTitle(const std::vector<std::string>& args);    // a tag without a text does not show

    static void Fields(auto& f) {
        View::Fields(f), f("label", &HeadlineView::label), f("separator", &HeadlineView::separator);
        f("separatorSprites", &HeadlineView::separatorSprites), f("subTitle", &HeadlineView::subTitle);
    }

private:
    Ref<host::Text> label;
    Ref<host::Image> separator;
    std::vector<std::string> separatorSprites;
    std::vector<Ref<host::Text>> subTitle;  // each in a frame of its own
};

}
