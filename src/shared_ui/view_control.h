#pragma once
#include "basic/tunables/view.h"
#include "records/enums.h"
#include "shared_ui/common_popups.h"

namespace velmorine {

enum class StoreTab;
enum class WebViewType { Basic, Notice, Greeting };  // Greeting is a notice that opens automatically

// Opens web pages and common popups for all screens. Also connects the top bar to the player's data and to the screens
// that its buttons open.
class ViewControl : public ViewTunables, public CommonPopups {
public:
    static constexpr int maxLevelTextId = 30300018;  // replaces the experience at a player's or card's highest level

    static void Open();
    static void Close();

    static void OpenStore(StoreTab tab);

    // Opens a web page after blocking touches for `delay` seconds. `url` is a URL or the code of one in the master
    // data. `onHide` is called when the page closes, or earlier if no page opens or the game can't detect when it
    // closes.
    static void OpenWebBrowser(const std::string& url, WebViewType type = WebViewType::Basic, float delay = 1,
                               bool useIndicator = true, std::function<void()> onHide = {});
    static void OpenWebNotice();  // does nothing if there is no notice page

    // Displays a web page. Tests replace this function.
    using ShowPage = std::function<void(WebViewType type, const std::string& url, std::function<void()> onHidden)>;
    static ShowPage showPage;

    // Returns a random gameplay tip. Tips only repeat after all of them have been shown or their number has changed.
    static std::string GetLoadingTip();

    // Selects one of two versions of an image: 0 for Korean and Japanese, 1 for all other languages.
    static int GetLanguageImageIndex(Language language) {
        return language == Language::Korean || language == Language::Japanese ? 0 : 1;
    }
};

}
