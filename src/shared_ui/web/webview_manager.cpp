/*
 * Passes calls on to the selected frame and does nothing while none is selected. WebView owns the
 * choice between the two frames: SelectRoot has to run before Show, so that the page opens in the
 * right one. While WebView exists, it also handles the back key.
 */
#include "shared_ui/web/webview_manager.h"

#include "shell/scene/scene_control.h"

namespace velmorine {

void WebviewManager::SetRoot(WebviewRoot* root) { root_ = root; }

const WebviewProtocol& WebviewManager::GetProtocol() {
    // Created on the first call and then shared by later ones.
    static const WebviewProtocol protocol = WebviewProtocol::Create();
    return protocol;
}

void WebviewManager::Show(const std::string& uri, std::function<void()> onHide, bool isUnrequested) {
    if (root_) root_->Show(uri, std::move(onHide), isUnrequested);
}
void WebviewManager::Hide() {
    if (root_) root_->Hide();
}
void WebviewManager::SetCustomAction(const WebviewCustom::Names& names, const std::function<void()>& action) {
    if (root_) root_->wvCustom.SetCustomAction(names, action);
}
void WebviewManager::DelCustomAction(const WebviewCustom::Names& names) {
    if (root_) root_->wvCustom.DelCustomAction(names);
}

void WebView::OnCreated() {
    Instance = this;
    SceneControl::HandleBackKey = &HandleBackKey;
}

void WebView::OnDestroyed() {
    Instance = {};
    SceneControl::HandleBackKey = {};
}

void WebView::SelectRoot(WebViewType type) {
    if (!Instance) return;
    WebviewRoot* newRoot = (type == WebViewType::Basic ? Instance->basicWebView : Instance->noticeWebView);
    // The old page must be closed before the switch, because afterwards Hide would reach the new
    // frame.
    if (WebviewRoot* currentRoot = WebviewManager::GetRoot();
        currentRoot && currentRoot != newRoot && currentRoot->IsShow())
        currentRoot->Hide();
    WebviewManager::SetRoot(newRoot);
}

bool WebView::HandleBackKey() {
    // Returning false leaves the key to the caller. With a page open, the key first goes back
    // through its history and closes it once there is none left.
    if (!WebviewManager::IsShow()) return false;
    WebviewRoot* root = WebviewManager::GetRoot();
    root->CanGoBack() ? root->Back() : root->Hide();
    return true;
}

}
