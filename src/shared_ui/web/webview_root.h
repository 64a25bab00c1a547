#pragma once
#include "shared_ui/web/screen_ex.h"
#include "shared_ui/web/webview_custom.h"
#include "shared_ui/web/webview_view.h"

namespace velmorine {

// Shows one web page at a time in a frame and handles its messages. Closing the page calls all `onHide` callbacks,
// unless the game itself is closing or restarting.
class WebviewRoot : public host::Component {
public:
    WebviewCustom wvCustom;

    // Replaces the current page; its `onHide` is called when the new page closes. Set `isUnrequested` if the player
    // didn't request the page, so that it doesn't open in an external browser by itself.
    void Show(const std::string& uri, std::function<void()> onHide, bool isUnrequested = false);
    void ShowRetry();  // reloads the page from the last Show()
    void Hide();
    void Back();
    bool IsShow() const { return isShown_; }
    bool CanGoBack() const { return wvView->CanGoBack(); }

    void CallOnError(const std::string& failedUrl);
    void CallFromJS(const std::string& message, const std::string& origin);

    // Applies the URL's parameters for the frame, such as its title, and removes them. In URLs of our own pages, also
    // replaces "req=data" with the player's encrypted login data.
    std::string LoadURI(const std::string& uri);

    void OnCreated() override;
    void Update() override;
    void OnDestroyed() override;
    static void VisitFields(auto& visit) {
        using Self = WebviewRoot;
        Component::VisitFields(visit), visit("wvView", &Self::wvView), visit("isNotice", &Self::isNotice);
        visit("widthMarginRatio", &Self::widthMarginRatio), visit("heightMarginRatio", &Self::heightMarginRatio);
    }

private:
    void Load();
    void PlacePage();
    PageMargins Margins() const;

    Ref<WebviewView> wvView;
    bool isNotice = false;  // notices are smaller and centred on the screen
    float widthMarginRatio = 0.136f, heightMarginRatio = 0.03f;

    bool isShown_ = false, isUnrequested_ = false;
    std::string keepUri_;
    std::vector<std::function<void()>> onHide_;
};

}
