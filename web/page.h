#pragma once
#include "gate.h"
#include "shared_frame.h"

#include <webkit2/webkit2.h>

#include <string>

namespace velmorine::web {

// The web page on screen. Each page that the game opens gets its own view and history. When a page is hidden, the next
// view is created immediately, so that its process starts early.
class Page {
public:
    SharedFrame sharedFrame;

    Page();
    void Show(const std::string& url, const std::string& language, bool isOwnPage);
    void Hide();
    void Back();
    void Resize(int width, int height, double zoom);  // in pixels; `zoom`: pixels per CSS pixel
    GtkWidget* window() const { return window_; }

private:
    void CreateView();
    void ConnectSignals();
    void ForwardPageMessages();
    void ReportLoadEvent(WebKitLoadEvent loadEvent);
    void ReportFailure(const std::string& url);
    void ApplySizeAndZoom();

    WebKitWebContext* webContext_;
    NavigationGate navigationGate_;
    WebKitSettings* settings_;
    WebKitUserContentManager* userContentManager_;
    GtkCssProvider* styleProvider_ = gtk_css_provider_new();
    GtkWidget* window_ = nullptr;
    WebKitWebView* view_ = nullptr;
    int width_ = 1, height_ = 1;
    double zoom_ = 1;
    bool isOwnPage_ = false, isShown_ = false, hasFailed_ = false;
};

}
