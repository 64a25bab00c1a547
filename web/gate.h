#pragma once
#include <webkit2/webkit2.h>

#include <string>

namespace velmorine::web {

// Decides which pages the game shows. Without a sandbox, these are only our own. If the player clicks a download or an
// email link, it opens in another application.
class NavigationGate {
public:
    explicit NavigationGate(WebKitWebContext* context);
    // Returns whether the page may be shown. Call this before loading a page that the game requests.
    bool TryAllowPage(const std::string& url, bool isOwnPage);
    void AttachTo(WebKitWebView* view);
    void ReportRefusalIfBlank();  // notifies the game if the requested URL didn't lead to a page

private:
    static gboolean DecidePolicy(WebKitWebView*, WebKitPolicyDecision*, WebKitPolicyDecisionType, NavigationGate*);
    void OpenExternally(const std::string& url);

    const bool hasSandbox_;
    WebKitWebView* view_ = nullptr;
    std::string allowedOrigin_;        // the only origin allowed; empty if all are
    bool hasPlayerInput_ = false;      // whether the player has clicked or typed since a link last opened elsewhere
    bool isPlayerNavigation_ = false;  // whether the player started the latest navigation; reset by OpenExternally()
};

}
