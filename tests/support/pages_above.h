#pragma once
#include "host/services/web_view.h"

namespace velmorine {

// Pages that lie in the game: the test is the page.
struct PagesAbove : host::WebView {
    void Show(Page next) override {
        page = std::move(next), isOpen = true;
        if (!isAbove() && page.byItself) page.hidden();
    }
    void Hide() override { isOpen = false; }
    void Back() override { ++backs; }
    bool isAbove() const override { return !isInBrowser; }
    bool hasPicture() const override { return isDrawn; }
    Page page;
    bool isOpen = false, isInBrowser = false, isDrawn = false;
    int backs = 0;

    static PagesAbove& Place() {  // until somebody else takes the service
        auto above = std::make_unique<PagesAbove>();
        PagesAbove& pages = *above;
        host::Service<host::WebView>() = std::move(above);
        return pages;
    }
};

}
