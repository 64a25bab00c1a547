#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// The title of a screen, followed by a few tags.
class HeadlineView : public View {
public:
    void SetHeadline(const std::string& headline, int index);  // `index`: which separator to show
    void SetSubTitle(const std::vector<std::string>& args);    // empty tags are hidden

    static void Fields(auto& field) {
        View::Fields(field), field("label", &HeadlineView::label), field("separator", &HeadlineView::separator);
        field("separatorSprites", &HeadlineView::separatorSprites), field("subTitle", &HeadlineView::subTitle);
    }

private:
    Ref<host::Text> label;
    Ref<host::Image> separator;
    std::vector<std::string> separatorSprites;
    std::vector<Ref<host::Text>> subTitle;  // the tags; each has a frame as its parent
};

}
