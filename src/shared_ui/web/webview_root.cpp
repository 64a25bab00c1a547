/*
 * Opens web pages in the game's frame, prepares their URLs and passes on the commands that pages
 * send. Show() rewrites the URL once and stores it; Load() gives it to the host's web view with
 * callbacks into this object, so a retry reuses the same URL. The close button, the web view and
 * page commands all close the page through Hide(). isShown_ is set before the web view opens and
 * cleared before it hides, so callbacks see the new state.
 */
#include "shared_ui/web/webview_root.h"

#include "basic/language_convert.h"
#include "basic/locale_control.h"
#include "foundation/log.h"
#include "foundation/text/split.h"
#include "foundation/text/string_extension.h"
#include "host/canvas/canvas.h"
#include "host/services/web_view.h"
#include "shared_ui/web/own_pages.h"
#include "shared_ui/web/webview_manager.h"

namespace velmorine {

using host::Vec2;

static host::WebView& PageViewer() { return *host::Service<host::WebView>(); }

void WebviewRoot::OnCreated() {
    WebviewManager::SetRoot(this);
    wvView->SetBtnBackAction([this] { Back(); });
    wvView->SetBtnCloseAction([this] { Hide(); });
    wvView->SetBtnRetryAction([this] { ShowRetry(); });
}

void WebviewRoot::Update() {
    if (isShown_) PageViewer().Update();
    // Tested again because Hide() clears the flag if the page closes during the web view's update.
    if (isShown_) PlacePage();  // the window may have been resized
}

// Converts pixel margins to canvas units. With left 100, right 300 and a ratio of 2, the width is
// 200 units less than the parent's and the centre moves by (100 - 300) * 0.25 = -50 units.
void WebviewRoot::PlacePage() {
    ScreenEx::Init();
    const PageMargins margins = Margins();
    const float unitsPerPixel = 1 / ScreenEx::Ratio();
    host::Box& box = wvView->Page().box;
    box.size = Vec2(-margins.left - margins.right, -margins.top - margins.bottom) * unitsPerPixel;
    box.pos = Vec2(margins.left - margins.right, margins.bottom - margins.top) * (unitsPerPixel / 2);
}

void WebviewRoot::OnDestroyed() {  // the game is closing or restarting, so callbacks aren't invoked
    keepUri_.clear(), onHide_.clear();
    if (std::exchange(isShown_, false)) PageViewer().Hide();
}

// An empty URI changes nothing and drops `onHide` uncalled. If a page is already open, its
// callback stays in the list, so closing the second page calls both, oldest first.
void WebviewRoot::Show(const std::string& uri, std::function<void()> onHide, bool isUnrequested) {
    if (uri.empty()) return;
    if (!isShown_) wvView->Init();
    if (onHide) onHide_.push_back(std::move(onHide));
    keepUri_ = LoadURI(uri);
    isUnrequested_ = isUnrequested;
    Load();
}

void WebviewRoot::ShowRetry() {
    if (keepUri_.empty()) return;
    if (!isShown_) wvView->Init();
    // The player asked for this attempt, so a failure now shows the error instead of closing the
    // frame.
    isUnrequested_ = false;
    Load();
}

void WebviewRoot::Load() {
    isShown_ = true;
    wvView->SetActiveRoot(true);
    PlacePage();
    PageViewer().Show({.url = keepUri_,
                       .language = LanguageConvert::GetLanguageCode(LocaleControl::LanguageBuiltInType()),
                       .isOwn = IsOwnPage(keepUri_),
                       .isUnrequested = isUnrequested_,
                       .onMessage = [this](auto& message, auto& origin) { CallFromJS(message, origin); },
                       .onFailed = [this](auto& url) { CallOnError(url); },
                       .onHidden = [this] { Hide(); }});
}

PageMargins WebviewRoot::Margins() const {
    if (!isNotice) return BasicMargins();
    const host::SceneObject* pageArea = wvView->GetViewRect();
    return pageArea ? GetScreenPosition(pageArea->worldPlacement(), host::Canvas::Get().scale)
                    : NoticeMargins(widthMarginRatio, heightMarginRatio);
}

void WebviewRoot::Hide() {
    wvView->SetActiveRoot(false);
    // A nested or repeated call stops here, so the callbacks run once per closing.
    if (!std::exchange(isShown_, false)) return;
    PageViewer().Hide();
    // The list is emptied before the loop, so a callback can call Show() and add to a fresh list.
    for (auto& onHide : std::exchange(onHide_, {})) onHide();
}

void WebviewRoot::Back() {
    if (isShown_) PageViewer().Back();
}

// Turns "page?tit=News&id=5#top" into "page?id=5#top": the title goes to the frame, and the
// fragment is set aside and put back last. The first parameter kept gets '?' and later ones '&',
// so no '?' is added if none remain.
std::string WebviewRoot::LoadURI(const std::string& uri) {
    const std::string_view address = std::string_view(uri).substr(0, uri.find('#'));
    const std::string_view fragment = std::string_view(uri).substr(address.size());
    wvView->SetViewByQuery(UriQuery::ExtractKeyValues(address));
    std::string url(UriQuery::ExtractHeadText(address));
    char separator = '?';
    for (const auto parameter : Split(UriQuery::ExtractQueryText(address).value_or(""), "&")) {
        if (parameter.empty() || WebviewView::IsDisplayKey(parameter.substr(0, parameter.find('=')))) continue;
        url += std::exchange(separator, '&');
        // Only an exact "req=data" is replaced. On other sites' pages it is logged and stays in
        // the URL as plain text.
        const bool wantsLogin = parameter == "req=data", sendsLogin = wantsLogin && IsOwnPage(uri);
        if (wantsLogin && !sendsLogin)
            Log("{} isn't allowed to receive the player's login", UriQuery::ExtractHeadText(address));
        if (!sendsLogin) url += parameter;
        else
            url += "req=" + WebviewManager::GetProtocol().StringArrayToThat(WebviewCustom::GetLoginData(),
                                                                            WebviewProtocol::channel);
    }
    return url.append(fragment);
}

void WebviewRoot::CallOnError(const std::string& failedUrl) {
    Log("web view: can't load {}", UriQuery::ExtractHeadText(failedUrl));
    // Hide() still calls the `onHide` callbacks, so whoever waits for the page continues. A page
    // that already has a picture stays open and shows the error.
    if (isUnrequested_ && !PageViewer().hasPicture()) Hide();  // not requested by the player, so don't show an error
    else wvView->CheckStateLoadingFail();
}

void WebviewRoot::CallFromJS(const std::string& message, const std::string& origin) {
    if (wvView->CheckStateMessage(message)) return;
    UriQuery::KeyValues parameters;
    for (const auto parameter : Split(UriQuery::ExtractQueryText(message).value_or(""), "&")) {
        const size_t equalsPosition = parameter.find('=');
        // Skips parts without exactly one '=', such as "a" or "a=b=c".
        if (equalsPosition == parameter.npos || equalsPosition != parameter.rfind('=')) continue;
        const std::string_view key = StringExtension::TrimChar(parameter.substr(0, equalsPosition), '"');
        const std::string_view value = StringExtension::TrimChar(parameter.substr(equalsPosition + 1), '"');
        // A repeated key discards the whole message, so no command runs from ambiguous input.
        if (!parameters.try_emplace(std::string(key), value).second) return Log("a web page sent {} twice", key);
    }
    const bool isOwn = IsOwnPage(origin);
    const WebviewProtocol& protocol = WebviewManager::GetProtocol();
    // Commands run in the order the channels were added, not their order in the message. Channels
    // that are absent or can't be decoded are skipped.
    for (auto& channelName : protocol.nameList()) {
        const auto found = parameters.find(channelName);
        const auto commands =
            found == parameters.end() ? std::nullopt : protocol.ThatToStringArray(found->second, channelName);
        if (commands) wvCustom.ProcessUriData([this] { Hide(); }, *commands, isOwn);
    }
}

}
