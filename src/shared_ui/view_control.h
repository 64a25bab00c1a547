#pragma once
#include "basic/tunables/view.h"
#include "records/enums.h"
#include "shared_ui/common_popups.h"

namespace velmorine {

enum class StoreTab;
enum class WebViewType { Basic, Notice, Greeting };  // Greeting: a notice that nobody has asked for

// What all screens share: the top bar's way to the player's state and to the features, pages of the web, the common
// popups, and the limits of what is shown.
class ViewControl : public ViewTunables, public CommonPopups {
public:
    static void Open();
    static void Close();

    static void OpenStore(StoreTab tab);

    // A page above the game, after a moment in which nothing can be touched. `url` is an address or its code; anything
    // but a page of the web is not opened. `onHide` is called once, whatever comes of it.
    static void OpenWebBrowser(const std::string& url, WebViewType type = WebViewType::Basic, float delay = 1,
                               bool useIndicator = true, std::function<void()> onHide = {});
    static void OpenWebNotice();  // if there is one

    // Who shows the pages: by default, the frame for them.
    using ShowPage = std::function<void(WebViewType type, const std::string& url, std::function<void()> hidden)>;
    static ShowPage showPage;

    // In random order. All have been shown before one comes again.
    static std::string GetLoadingTip();

    // Pictures with writing in them come in two languages.
    static int GetLanguageImageIndex(Language language) {
        return language == Language::Korean || language == Language::Japanese ? 0 : 1;
    }
};

}
