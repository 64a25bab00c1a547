#pragma once
#include "foundation/text/uri.h"
#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

#include <array>

namespace velmorine {

// The frame around a web page, with a title, a progress bar, and buttons to go back and to close. If the page has
// opened in the player's browser or can't be loaded, the frame says so.
class WebviewView : public View {
public:
    enum class LOAD { Start, Loading, LoadEnd, Filling, FillEnd, Idle, Fail };
    LOAD loadState = LOAD::FillEnd;

    void SetBtnBackAction(std::function<void()> action) { btnBackAction_ = std::move(action); }
    void SetBtnCloseAction(std::function<void()> action) { btnCloseAction_ = std::move(action); }
    void SetBtnRetryAction(std::function<void()> action) { btnRetryAction_ = std::move(action); }
    void Init();
    void SetActiveRoot(bool active);

    static bool IsDisplayKey(std::string_view key);  // "tit" for the title; "tic", "bgc", "bc" and "pc" for colours
    void SetViewByQuery(const UriQuery::KeyValues& keys);

    bool CheckStateMessage(const std::string& message);  // false if the message isn't about loading
    void CheckStateLoadingFail();
    bool CanGoBack() const { return backBtn->usable; }
    const host::SceneObject* GetViewRect() const { return viewRect; }
    host::SceneObject& Page() const { return *page; }

    void OnClickButtonBack();
    void OnClickButtonClose();
    void OnClickButtonRetry();
    void OnToday(host::Toggle& toggle);

    void Created() override;
    void Update() override;
    static void Fields(auto& f) {
        using T = WebviewView;
        View::Fields(f), f("root", &T::root), f("titleText", &T::titleText), f("backgroundImage", &T::backgroundImage);
        f("barImage", &T::barImage), f("progressImage", &T::progressImage), f("backBtn", &T::backBtn);
        f("today", &T::today, true), f("todayText", &T::todayText, true), f("viewRect", &T::viewRect, true);
        f("page", &T::page), f("waiting", &T::waiting), f("beside", &T::beside), f("besideText", &T::besideText);
        f("loadFillAmountIngAdd", &T::loadFillAmountIngAdd), f("OnToday", &T::OnToday);
        f("OnClickButtonBack", &T::OnClickButtonBack), f("OnClickButtonClose", &T::OnClickButtonClose);
        f("OnClickButtonRetry", &T::OnClickButtonRetry);
    }

private:
    void Step();
    void UpdateVisibleParts();
    void Fill(float amount) { progressImage->fill = loadFillAmount_ = amount; }
    void EnableBack(bool canGoBack);

    Ref<host::SceneObject> root;
    Ref<host::Text> titleText;
    Ref<host::Image> backgroundImage, barImage, progressImage;
    Ref<host::Button> backBtn;
    Ref<host::Toggle> today;  // "Don't show again today"; only on notices
    Ref<host::Text> todayText;
    Ref<host::SceneObject> viewRect;  // area for the page of a notice
    Ref<host::SceneObject> page;      // draws the page
    Ref<host::SceneObject> waiting;   // shown while the page is loading
    Ref<host::SceneObject> beside;    // shown instead of the page
    Ref<host::Text> besideText;
    float loadFillAmountIngAdd = 0.005f;

    std::array<host::Color, 4> defaultColors_;  // from the layout
    std::function<void()> btnBackAction_, btnCloseAction_, btnRetryAction_;
    float loadFillAmount_ = 0, loadFillAmountEndAdd_ = 0.01f;
    bool hasFailed_ = false;
    double pendingTime_ = 0;  // seconds since the last step of the progress bar
};

}
