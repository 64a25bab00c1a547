#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// Shows a screen's title and, optionally, short labels ("tags") after it.
class HeadlineView : public View {
public:
    // `separatorIndex` selects the image that separates the title from the tags.
    void SetHeadline(const std::string& headline, int separatorIndex);
    void SetSubTitle(const std::vector<std::string>& tags);  // sets the tags; empty ones are hidden

    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("label", &HeadlineView::label), visit("separator", &HeadlineView::separator);
        visit("separatorSprites", &HeadlineView::separatorSprites), visit("subTitle", &HeadlineView::subTitle);
    }

private:
    Ref<host::Text> label;
    Ref<host::Image> separator;
    std::vector<std::string> separatorSprites;
    std::vector<Ref<host::Text>> subTitle;  // one text per tag; the parent of each is the tag's frame
};

}
