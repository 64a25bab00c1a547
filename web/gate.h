#pragma once
#include <webkit2/webkit2.h>

#include <string>

namespace velmorine::web {

// Decides which addresses may be opened in the game: only web pages. Other links that the player clicks, such as
// downloads and mail addresses, open in another application. Without a sandbox, only the developers' own pages are
// allowed.
class NavigationGate {
public:
    explicit NavigationGate(WebKitWebContext* context);
    // Returns whether the page may be shown. Call this before loading a page that the game requests.
    bool AllowPage(const std::string& url, bool isOwnPage);
    void AttachTo(WebKitWebView* view);
    void ReportMissingPage();  // notifies the game if its requested address didn't lead to a page

private:
    static gboolean DecidePolicy(WebKitWebView*, WebKitPolicyDecision*, WebKitPolicyDecisionType, NavigationGate*);
    void OpenExternally(const std::string& url);

    const bool hasSandbox_;
    WebKitWebView* view_ = nullptr;
    std::string allowedOrigin_;        // the only origin allowed; empty if all are
    bool hasPlayerInput_ = false;      // whether there was a click or key press since a link last opened elsewhere
    bool isPlayerNavigation_ = false;  // whether the player started the latest navigation
};

}
