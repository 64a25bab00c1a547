#pragma once
#include "foundation/text/uri.h"
#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

#include <array>

namespace velmorine {

// The frame around a web page, with a title, progress bar, and back and close buttons. Also shows a message if the page
// has opened in an external browser or failed to load.
class WebviewView : public View {
public:
    enum class LOAD { Start, Loading, LoadEnd, Filling, FillEnd, Idle, Fail };
    LOAD loadState = LOAD::FillEnd;

    void SetBtnBackAction(std::function<void()> action) { btnBackAction_ = std::move(action); }
    void SetBtnCloseAction(std::function<void()> action) { btnCloseAction_ = std::move(action); }
    void SetBtnRetryAction(std::function<void()> action) { btnRetryAction_ = std::move(action); }
    void Init();
    void SetActiveRoot(bool active);

    // Whether a page's URL parameter changes the frame: "tit" sets the title, and "tic", "bgc", "bc" and "pc" set
    // colours.
    static bool IsDisplayKey(std::string_view key);
    void SetViewByQuery(const UriQuery::KeyValues& parameters);

    bool CheckStateMessage(const std::string& message);  // handles messages about loading; returns false for others
    void CheckStateLoadingFail();
    bool CanGoBack() const { return backBtn->usable; }
    const host::SceneObject* GetViewRect() const { return viewRect; }
    host::SceneObject& Page() const { return *page; }

    void OnClickButtonBack();
    void OnClickButtonClose();
    void OnClickButtonRetry();
    void OnToday(host::Toggle& toggle);

    void OnCreated() override;
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = WebviewView;
        View::VisitFields(visit), visit("root", &Self::root), visit("titleText", &Self::titleText),
            visit("backgroundImage", &Self::backgroundImage);
        visit("barImage", &Self::barImage), visit("progressImage", &Self::progressImage);
        visit("backBtn", &Self::backBtn), visit("today", &Self::today, true);
        visit("todayText", &Self::todayText, true), visit("viewRect", &Self::viewRect, true);
        visit("page", &Self::page), visit("waiting", &Self::loadingIndicator), visit("beside", &Self::fallbackMessage);
        visit("besideText", &Self::fallbackText), visit("loadFillAmountIngAdd", &Self::loadFillAmountIngAdd);
        visit("OnToday", &Self::OnToday), visit("OnClickButtonBack", &Self::OnClickButtonBack);
        visit("OnClickButtonClose", &Self::OnClickButtonClose), visit("OnClickButtonRetry", &Self::OnClickButtonRetry);
    }

private:
    void AdvanceProgress();
    void UpdateVisibility();
    void SetProgress(float amount) { progressImage->fill = loadFillAmount_ = amount; }
    void SetBackEnabled(bool canGoBack);

    Ref<host::SceneObject> root;
    Ref<host::Text> titleText;
    Ref<host::Image> backgroundImage, barImage, progressImage;
    Ref<host::Button> backBtn;
    Ref<host::Toggle> today;  // "Don't show again today", for notices only
    Ref<host::Text> todayText;
    Ref<host::SceneObject> viewRect;          // page area for notices
    Ref<host::SceneObject> page;              // draws the web page
    Ref<host::SceneObject> loadingIndicator;  // shown while the page or an external browser is opening
    Ref<host::SceneObject> fallbackMessage;   // message shown instead of the page
    Ref<host::Text> fallbackText;
    float loadFillAmountIngAdd = 0.005f;

    std::array<host::Color, 4> defaultColors_;  // colours from the layout
    std::function<void()> btnBackAction_, btnCloseAction_, btnRetryAction_;
    float loadFillAmount_ = 0, loadFillAmountEndAdd_ = 0.01f;
    bool hasFailed_ = false;
    double pendingSeconds_ = 0;  // time not yet applied to the progress bar
};

}
