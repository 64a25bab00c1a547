/*
 * Controls what the frame around a web page shows: title, colours, progress bar, and either the
 * page or a message in its place. Page messages and load failures only set loadState and
 * hasFailed_, and Update() applies them to the screen. hasFailed_ selects what is visible, while
 * loadState moves the bar, which is an animation and doesn't measure the download. The buttons run
 * actions supplied by the owner.
 */
#include "shared_ui/web/webview_view.h"

#include "basic/locale_control.h"
#include "engine_ext/engine_extension.h"
#include "foundation/log.h"
#include "host/services/web_view.h"
#include "host/time/clock.h"
#include "shared_ui/web/webview_extention.h"
#include "shell/popup/popup_sound.h"
#include "state/lobby/notice_control.h"

namespace velmorine {

using host::Color;

Color WebviewExtention::HexToColor(uint32_t value) { return EngineExtension::ToColor32(value); }

// Text that can't be parsed is logged and gives the colour for 0, so a bad URL parameter doesn't
// stop the page from opening.
Color WebviewExtention::HexToColor(const std::string& text) {
    if (const auto color = EngineExtension::ToColor32(text)) return *color;
    Log("uint.Parse Error : {}", text);
    return HexToColor(0);
}

namespace {

constexpr double stepSeconds = 0.02;
constexpr int newsTitleTextId = 30000009, hideTodayTextId = 30900002, openInBrowserTextId = 30900003,
              loadFailedTextId = 30900004;
// The order of colorKeys must match defaultColors_ in OnCreated() and `graphics` in
// SetViewByQuery(), which are paired by index.
constexpr std::string_view titleKey = "tit", colorKeys[] = {"tic", "bgc", "bc", "pc"};

}

bool WebviewView::IsDisplayKey(std::string_view key) { return key == titleKey || std::ranges::count(colorKeys, key); }

void WebviewView::OnCreated() {
    defaultColors_ = {titleText->color, backgroundImage->color, barImage->color, progressImage->color};
    SetActiveRoot(false);
}

void WebviewView::Init() {
    SetBackEnabled(false);
    SetProgress(0);
}

void WebviewView::SetBackEnabled(bool canGoBack) {
    backBtn->usable = canGoBack;
    backBtn->object().SetActive(canGoBack);
}

void WebviewView::SetActiveRoot(bool active) {
    // Frames with the toggle use a fixed title. WebviewRoot calls this after SetViewByQuery(), so
    // it replaces a title from the URL.
    if (active && today && todayText) {
        titleText->text = LocaleControl::GetString(newsTitleTextId),
        todayText->text = LocaleControl::GetString(hideTodayTextId);
        titleText->object().SetActive(true);
    }
    // Ticking the toggle closes the frame through OnToday(), which leads here with `active` false,
    // and the choice is recorded before the toggle is reset for the next notice.
    if (today && today->isOn()) {
        if (!active) NoticeControl::CloseWebNoticeForToday();
        today->SetWithoutNotifying(false);
    }
    hasFailed_ = false;
    if (active) UpdateVisibility();
    root->SetActive(active);
}

// While an external browser opens, only the indicator shows; once it has opened, the message
// replaces it. A failed page is hidden even if it has a picture.
void WebviewView::UpdateVisibility() {
    const host::WebView& pageViewer = *host::Service<host::WebView>();
    const bool isInGame = pageViewer.isInGame(), isPageVisible = isInGame && !hasFailed_,
               isOpening = pageViewer.isOpening();
    page->SetActive(isPageVisible);
    loadingIndicator->SetActive(isOpening || (isPageVisible && !pageViewer.hasPicture()));
    fallbackMessage->SetActive(!isPageVisible && !isOpening);
    fallbackText->text = LocaleControl::GetString(hasFailed_ ? loadFailedTextId : openInBrowserTextId);
    if (today) today->object().SetActive(isInGame);  // hidden if the notice opens in an external browser
}

// The frame is reused, so each missing parameter resets its part: the title is hidden and colours
// return to those of the layout.
void WebviewView::SetViewByQuery(const UriQuery::KeyValues& parameters) {
    const auto titleEntry = parameters.find(titleKey);
    titleText->object().SetActive(titleEntry != parameters.end());
    if (titleEntry != parameters.end()) titleText->text = titleEntry->second;
    host::Graphic* const graphics[] = {titleText, backgroundImage, barImage, progressImage};
    for (size_t i = 0; i < std::size(graphics); ++i) {
        const auto colorEntry = parameters.find(colorKeys[i]);
        graphics[i]->color =
            colorEntry == parameters.end() ? defaultColors_[i] : WebviewExtention::HexToColor(colorEntry->second);
    }
}

// Returning true tells WebviewRoot not to search the message for commands. Of the messages here,
// only "ls" clears an earlier failure.
bool WebviewView::CheckStateMessage(const std::string& message) {
    if (message == "ls") loadState = LOAD::Start, hasFailed_ = false;
    else if (message == "lecb") loadState = LOAD::LoadEnd, SetBackEnabled(true), PlaySound(PopupSoundType::Select);
    else if (message == "le") loadState = LOAD::LoadEnd, SetBackEnabled(false);
    else if (message == "lf") CheckStateLoadingFail();
    else return false;
    return true;
}

// LOAD::Fail lasts until the next progress step, so hasFailed_ is what keeps the error visible.
void WebviewView::CheckStateLoadingFail() { loadState = LOAD::Fail, hasFailed_ = true; }

static void RunWithSound(const std::function<void()>& action, PopupSoundType sound) {
    if (!action) return;
    PlaySound(sound);
    action();
}
void WebviewView::OnClickButtonBack() { RunWithSound(btnBackAction_, PopupSoundType::Cancel); }
void WebviewView::OnClickButtonClose() { RunWithSound(btnCloseAction_, PopupSoundType::Cancel); }
void WebviewView::OnClickButtonRetry() { RunWithSound(btnRetryAction_, PopupSoundType::Select); }
void WebviewView::OnToday(host::Toggle& toggle) {
    if (toggle.isOn()) OnClickButtonClose();
}

void WebviewView::Update() {
    if (root->isActive()) UpdateVisibility();
    // Fixed steps make the bar's speed independent of the frame rate. A frame of 0.05 s runs two
    // steps and carries over 0.01 s.
    for (pendingSeconds_ += host::Clock::delta; pendingSeconds_ >= stepSeconds; pendingSeconds_ -= stepSeconds)
        AdvanceProgress();
}

// At the default 0.005 per step, the bar takes about 160 steps (3.2 s) to reach 0.8. It then goes
// on to fill up even if the page hasn't reported its end.
void WebviewView::AdvanceProgress() {
    switch (loadState) {
        case LOAD::Start: SetProgress(0), loadState = LOAD::Loading; [[fallthrough]];
        case LOAD::Loading:
            if (loadFillAmount_ < 0.8f) return SetProgress(loadFillAmount_ + loadFillAmountIngAdd);
            [[fallthrough]];
        case LOAD::LoadEnd:
            // Divides the rest into five equal steps: from 0.8, each adds 0.04.
            loadFillAmountEndAdd_ = (1 - loadFillAmount_) * 0.2f, loadState = LOAD::Filling;
            [[fallthrough]];
        case LOAD::Filling:
            // The limit is just below 1 because rounding may keep the sum from reaching it
            // exactly.
            if (loadFillAmount_ < 0.9999f) return SetProgress(loadFillAmount_ + loadFillAmountEndAdd_);
            [[fallthrough]];
        case LOAD::FillEnd:
        case LOAD::Fail: SetProgress(0), loadState = LOAD::Idle; break;
        case LOAD::Idle: break;
    }
}

}
