#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// Shows a screen's title, followed by a few short tags.
class HeadlineView : public View {
public:
    void SetHeadline(const std::string& headline, int index);  // `index` selects the separator image
    void SetSubTitle(const std::vector<std::string>& args);    // hides empty tags

    static void Fields(auto& field) {
        View::Fields(field), field("label", &HeadlineView::label), field("separator", &HeadlineView::separator);
        field("separatorSprites", &HeadlineView::separatorSprites), field("subTitle", &HeadlineView::subTitle);
    }

private:
    Ref<host::Text> label;
    Ref<host::Image> separator;
    std::vector<std::string> separatorSprites;
    std::vector<Ref<host::Text>> subTitle;  // text of each tag; the parent object is its frame
};

}
