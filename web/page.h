#pragma once
#include "gate.h"
#include "picture.h"

#include <webkit2/webkit2.h>

#include <string>

namespace velmorine::web {

// The page that is shown. Each showing has a view of its own, which waits for it: so it has no history, and the process
// that reads the page runs already.
class Page {
public:
    Picture picture;

    Page();
    void Show(const std::string& url, const std::string& language, bool isOwn);
    void Hide();
    void Back();
    void Resize(int width, int height, double zoom);  // pixels, and how many of them make one of the page's
    GtkWidget* window() const { return window_; }

private:
    void Open();
    void Watch();
    void Listen();
    void TellLoad(WebKitLoadEvent event);
    void Fail(const std::string& url);
    void FillWindow();

    WebKitWebContext* context_;
    Gate gate_;
    WebKitSettings* settings_;
    WebKitUserContentManager* content_;
    GtkCssProvider* look_ = gtk_css_provider_new();
    GtkWidget* window_ = nullptr;
    WebKitWebView* view_ = nullptr;
    int width_ = 1, height_ = 1;
    double zoom_ = 1;
    bool isOwn_ = false, isShown_ = false, hasFailed_ = false;
};

}
