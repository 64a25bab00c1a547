/*
 * Steers what a web view may load through WebKit's policy signals. TryAllowPage() sets the origin
 * that DecidePolicy() compares later navigations with, so it has to run before the load. Rejected
 * addresses and downloads go to OpenExternally(), which passes them to the game if the player's
 * own input led to them. The signal handlers hold a plain pointer to the gate, so it must not move
 * or end while they can still run.
 */
#include "gate.h"

#include "game.h"

#include <utility>

namespace velmorine::web {

static bool HasWorkingSandbox() {
    int status = 0;
    // Tries out bubblewrap with a trivial command. This fails if bwrap is missing or the system
    // doesn't let it create namespaces, so both the start and the exit status count.
    const char* const testCommand = "bwrap --unshare-all --ro-bind / / true";
    return g_spawn_command_line_sync(testCommand, nullptr, nullptr, &status, nullptr) && status == 0;
}

static std::string OriginOf(const std::string& url) {
    WebKitSecurityOrigin* const origin = webkit_security_origin_new_for_uri(url.c_str());
    char* const originText = webkit_security_origin_to_string(origin);
    const std::string copiedText = originText ? originText : "";
    g_free(originText), webkit_security_origin_unref(origin);
    return copiedText;
}

NavigationGate::NavigationGate(WebKitWebContext* context) : hasSandbox_(HasWorkingSandbox()) {
    webkit_web_context_set_sandbox_enabled(context, hasSandbox_);
    const auto onDownload = [](WebKitWebContext*, WebKitDownload* download, NavigationGate* navigationGate) {
        webkit_download_cancel(download);
        if (webkit_download_get_web_view(download) == navigationGate->view_)
            navigationGate->OpenExternally(webkit_uri_request_get_uri(webkit_download_get_request(download)));
    };
    g_signal_connect(context, "download-started", GCallback(+onDownload), this);
}

bool NavigationGate::TryAllowPage(const std::string& url, bool isOwnPage) {
    // An empty origin switches off the comparison in DecidePolicy(), so with a sandbox, links to
    // other sites keep working.
    allowedOrigin_ = hasSandbox_ ? "" : OriginOf(url);
    return hasSandbox_ || isOwnPage;
}

void NavigationGate::AttachTo(WebKitWebView* view) {
    view_ = view, hasPlayerInput_ = false;
    g_signal_connect(view, "decide-policy", GCallback(&NavigationGate::DecidePolicy), this);
    const auto onInput = [](WebKitWebView*, GdkEvent*, NavigationGate* navigationGate) -> gboolean {
        navigationGate->hasPlayerInput_ = true;
        return false;
    };
    for (const char* signalName : {"button-press-event", "key-press-event"})
        g_signal_connect(view, signalName, GCallback(+onInput), this);
}

gboolean NavigationGate::DecidePolicy(WebKitWebView*, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type,
                                      NavigationGate* navigationGate) {
    if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) {
        const bool isPage =
            webkit_response_policy_decision_is_mime_type_supported(WEBKIT_RESPONSE_POLICY_DECISION(decision));
        // Treat files that WebKit can't show as downloads, which can open outside the game. By default, WebKit ignores
        // some of these files.
        if (!isPage) webkit_policy_decision_download(decision);
        return !isPage;
    }
    WebKitNavigationAction* const action =
        webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
    const std::string url = webkit_uri_request_get_uri(webkit_navigation_action_get_request(action));
    // Stored before the address is checked, because an allowed navigation can still become a
    // download, whose handler doesn't receive this action.
    navigationGate->isPlayerNavigation_ = webkit_navigation_action_is_user_gesture(action);
    const bool isWebAddress = url.starts_with("http:") || url.starts_with("https:");
    const bool isInlineContent = url.starts_with("about:") || url.starts_with("blob:") || url.starts_with("data:");
    if (isInlineContent ||
        (isWebAddress && (navigationGate->allowedOrigin_.empty() || OriginOf(url) == navigationGate->allowedOrigin_)))
        return false;
    navigationGate->OpenExternally(url), navigationGate->ReportRefusalIfBlank();
    webkit_policy_decision_ignore(decision);
    return true;
}

void NavigationGate::OpenExternally(const std::string& url) {
    // Both flags must be set, and both are then used up, so one click opens at most one address.
    // If the page itself started the navigation, && stops early and the player's input stays noted
    // for a later link.
    if (std::exchange(isPlayerNavigation_, false) && std::exchange(hasPlayerInput_, false))
        SendToGame("outside " + url);
}

void NavigationGate::ReportRefusalIfBlank() {
    auto* const page = webkit_back_forward_list_get_current_item(webkit_web_view_get_back_forward_list(view_));
    // If a page is already showing, a rejected link just leaves it in place, so the game isn't
    // told.
    const bool isBlank = !page || g_str_equal(webkit_back_forward_list_item_get_uri(page), "about:blank");
    if (isBlank) SendToGame("refused");
}

}
