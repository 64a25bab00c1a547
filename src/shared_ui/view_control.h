#pragma once
#include "basic/tunables/view.h"
#include "records/enums.h"
#include "shared_ui/common_popups.h"

namespace velmorine {

enum class StoreTab;
enum class WebViewType { Basic, Notice, Greeting };  // Greeting is a notice that opens automatically

// Functions shared by all screens. Connects the top bar to the player's data and the screens it opens, opens web pages
// and common popups, and limits displayed numbers.
class ViewControl : public ViewTunables, public CommonPopups {
public:
    static void Open();
    static void Close();

    static void OpenStore(StoreTab tab);

    // Opens a web page on top of the game, after blocking touches for `delay` seconds. `url` is a web address or its
    // code in the master data. `onHide` is called once, even if no page opens.
    static void OpenWebBrowser(const std::string& url, WebViewType type = WebViewType::Basic, float delay = 1,
                               bool useIndicator = true, std::function<void()> onHide = {});
    static void OpenWebNotice();  // does nothing if there is no notice page

    // Displays web pages. By default, they open in a frame inside the game.
    using ShowPage = std::function<void(WebViewType type, const std::string& url, std::function<void()> hidden)>;
    static ShowPage showPage;

    // Returns a random gameplay tip. Tips only repeat after all of them have been shown.
    static std::string GetLoadingTip();

    // Images that contain text come in two versions: one for Korean and Japanese, and one for all other languages.
    static int GetLanguageImageIndex(Language language) {
        return language == Language::Korean || language == Language::Japanese ? 0 : 1;
    }
};

}
