#pragma once
#include "shared_ui/view_control.h"
#include "shared_ui/web/webview_protocol.h"
#include "shared_ui/web/webview_root.h"

namespace velmorine {

// Gives access to the WebviewRoot that is currently in use, if there is one.
class WebviewManager {
public:
    static void SetRoot(WebviewRoot* root);
    static WebviewRoot* GetRoot() { return root_; }
    static const WebviewProtocol& GetProtocol();

    static bool IsShow() { return root_ && root_->IsShow(); }
    static void Show(const std::string& uri, std::function<void()> onHide, bool isUnrequested = false);
    static void Hide();
    static void SetCustomAction(const WebviewCustom::Names& names, const std::function<void()>& action);
    static void DelCustomAction(const WebviewCustom::Names& names);

private:
    static inline Ref<WebviewRoot> root_;
};

// Holds one frame for ordinary web pages and one for notices. The single instance is displayed above the scenes and
// most popups.
class WebView : public host::Component {
public:
    static inline Ref<WebView> Instance;
    static void SelectRoot(WebViewType type);  // selects the frame for the next page and closes any page in the other

    void OnCreated() override;
    void OnDestroyed() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("basicWebView", &WebView::basicWebView),
            visit("noticeWebView", &WebView::noticeWebView);
    }

private:
    static bool HandleBackKey();
    Ref<WebviewRoot> basicWebView, noticeWebView;
};

}
