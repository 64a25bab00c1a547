#pragma once
#include "host/services/web_view.h"

namespace velmorine {

// A fake web view that lets tests act as the web page.
struct FakeWebView : host::WebView {
    void Show(Page next) override {
        page = std::move(next), isOpen = true;
        if (!isInGame() && page.isUnrequested) page.onHidden();
    }
    void Hide() override { isOpen = false; }
    void Back() override { ++backCount; }
    bool isInGame() const override { return !isInBrowser; }
    bool hasPicture() const override { return isDrawn; }
    Page page;
    bool isOpen = false, isInBrowser = false, isDrawn = false;
    int backCount = 0;

    static FakeWebView& Install() {  // stays active until another web view replaces it
        auto view = std::make_unique<FakeWebView>();
        FakeWebView& installed = *view;
        host::Service<host::WebView>() = std::move(view);
        return installed;
    }
};

}
