#pragma once
#include "foundation/text/uri.h"
#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

#include <array>

namespace velmorine {

// The frame round a page: its title, how far it has loaded, and the ways back and out. Where the page is in the
// player's browser, or could not be had, it says so in its place.
class WebviewView : public View {
public:
    enum class LOAD { Start, Loading, LoadEnd, Filling, FillEnd, Idle, Fail };
    LOAD loadState = LOAD::FillEnd;

    void SetBtnBackAction(std::function<void()> action) { btnBackAction_ = std::move(action); }
    void SetBtnCloseAction(std::function<void()> action) { btnCloseAction_ = std::move(action); }
    void SetBtnRetryAction(std::function<void()> action) { btnRetryAction_ = std::move(action); }
    void Init();
    void SetActiveRoot(bool active);

    static bool IsDisplayKey(std::string_view key);  // "tit", and the colours "tic", "bgc", "bc" and "pc"
    void SetViewByQuery(const UriQuery::KeyValues& keys);

    bool CheckStateMessage(const std::string& message);  // false if the page tells something else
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
    void ShowWhatIsThere();
    void Fill(float amount) { progressImage->fill = loadFillAmount_ = amount; }
    void SetBack(bool canGoBack);

    Ref<host::SceneObject> root;
    Ref<host::Text> titleText;
    Ref<host::Image> backgroundImage, barImage, progressImage;
    Ref<host::Button> backBtn;
    Ref<host::Toggle> today;  // not again today: only round notices
    Ref<host::Text> todayText;
    Ref<host::SceneObject> viewRect;  // where the page of a notice lies
    Ref<host::SceneObject> page;      // its picture
    Ref<host::SceneObject> waiting;   // until there is one
    Ref<host::SceneObject> beside;    // in place of the page
    Ref<host::Text> besideText;
    float loadFillAmountIngAdd = 0.005f;

    std::array<host::Color, 4> defaultColors_;  // of the layout
    std::function<void()> btnBackAction_, btnCloseAction_, btnRetryAction_;
    float loadFillAmount_ = 0, loadFillAmountEndAdd_ = 0.01f;
    bool hasFailed_ = false;
    double due_ = 0;  // seconds that the bar has not moved for
};

}
