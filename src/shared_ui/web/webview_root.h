#pragma once
#include "shared_ui/web/screen_ex.h"
#include "shared_ui/web/webview_custom.h"
#include "shared_ui/web/webview_view.h"

namespace velmorine {

// Shows one page at a time in its frame, and hears what it says. However the page goes away, those who wait for it go
// on.
class WebviewRoot : public host::Component {
public:
    WebviewCustom wvCustom;

    // A page that is still shown is replaced, and goes away with the new one. For one that comes `byItself` no browser
    // opens.
    void Show(const std::string& uri, std::function<void()> onHide, bool byItself = false);
    void ShowRetry();  // the last one anew
    void Hide();
    void Back();
    bool IsShow() const { return isShown_; }
    bool CanGoBack() const { return wvView->CanGoBack(); }

    void CallOnError(const std::string& message);
    void CallFromJS(const std::string& message, const std::string& origin);

    // The address without what only the frame needs; "req=data" becomes the login, for own pages.
    std::string LoadURI(const std::string& uri);

    void Created() override;
    void Update() override;
    void Destroyed() override;
    static void Fields(auto& f) {
        using T = WebviewRoot;
        Component::Fields(f), f("wvView", &T::wvView), f("isNotice", &T::isNotice);
        f("widthMarginRatio", &T::widthMarginRatio), f("heightMarginRatio", &T::heightMarginRatio);
    }

private:
    void Load();
    void PlacePage();
    PageMargins Margins() const;

    Ref<WebviewView> wvView;
    bool isNotice = false;  // in the middle, not over all of the screen
    float widthMarginRatio = 0.136f, heightMarginRatio = 0.03f;

    bool isShown_ = false, byItself_ = false;
    std::string keepUri_;
    std::vector<std::function<void()>> onHide_;
};

}
