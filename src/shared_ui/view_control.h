#pragma once
#include "basic/tunables/view.h"
#include "records/enums.h"
#include "shared_ui/common_popups.h"

namespace velmorine {

enum class StoreTab;
enum class WebViewType { Basic, Notice, Greeting };  // Greeting is a notice that opens automatically

// Functions shared by all screens. Connects the top bar to the player's data and the screens it opens, and opens web
// pages and common popups.
class ViewControl : public ViewTunables, public CommonPopups {
public:
    static void Open();
    static void Close();

    static void OpenStore(StoreTab tab);

    // Opens a web page on top of the game, after blocking touches for `delay` seconds. `url` is a web address or its
    // code in the master data. `onHide` is called when the page closes, or if no page opens.
    static void OpenWebBrowser(const std::string& url, WebViewType type = WebViewType::Basic, float delay = 1,
                               bool useIndicator = true, std::function<void()> onHide = {});
    static void OpenWebNotice();  // does nothing if there is no notice page

    // Displays a web page. Tests replace this function.
    using ShowPage = std::function<void(WebViewType type, const std::string& url, std::function<void()> onHidden)>;
    static ShowPage showPage;

    // Returns a random gameplay tip. Tips only repeat after all of them have been shown.
    static std::string GetLoadingTip();

    // Index of an image that comes in two versions: 0 for Korean and Japanese, 1 for all other languages.
    static int GetLanguageImageIndex(Language language) {
        return language == Language::Korean || language == Language::Japanese ? 0 : 1;
    }
};

}
