/*
 * Declares a small view that pairs an image with a quantity text. Inbox rows and the popup for an
 * opened message both use it for the attached item.
 */
#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

class ItemView : public View {
public:
    void ShowItem(ItemCategory category, int amount);
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("picture", &ItemView::picture), visit("quantity", &ItemView::quantity);
    }

private:
    Ref<host::Image> picture;
    Ref<host::Text> quantity;
};

}
