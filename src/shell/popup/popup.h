#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/rect_culling.h"
#include "host/canvas/image.h"
#include "host/canvas/scroll_view.h"
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "shell/answer.h"
#include "shell/popup/popup_sound.h"
#include "shell/record.h"
#include "shell/scene/scene_control.h"
#include "shell/view.h"

namespace velmorine {

// A window above the scene. Popups are stacked: the top one has the focus and handles the back key. To add a popup,
// create a layout such as "Popup_Gift.xml" in any layout folder, based on a frame from the folder "popup". Then write a
// class and register it:
//
//     <popup.message_frame add="GiftPopup" title.text="#31100005">
//       <Text bind="message" size="480,0" fitHeight="true" color="ink"/>
//       <popup.cancel_ok btnOk.label.text="#20404001" btnCancel.label.text="#20404002"/>
//     </popup.message_frame>
//
//     class GiftPopup : public Popup {
//     public:
//         static constexpr auto layout = "Popup_Gift";
//         struct Param : Popup::Param { int coins = 0; };
//         static void VisitFields(auto& visit) { Popup::VisitFields(visit), visit("message", &GiftPopup::message); }
//     private:
//         void OnPopupDidStart() override {
//             Popup::OnPopupDidStart();
//             message->text = std::to_string(GetParam<Param>().coins);
//         }
//         Ref<host::Text> message;
//     };
//     host::Register<GiftPopup>("GiftPopup");
//
// To open the popup and wait for its result in a coroutine, use Show. Elsewhere, use Popup::Open.
//
//     GiftPopup::Param param;
//     param.coins = 300;
//     if (!(co_await Show<GiftPopup>(param, 6029)).isOk) co_return;  // uses popup text 6029
//
// Additional buttons are named btn2, btn3 … in the layout. Their labels are the third and later button texts of the
// popup text, and Result::button is the index of the clicked button. If the popup raises events while it is open, such
// as EVENT::Image, bind them in a function passed as the last argument:
//
//     co_await Show<ExitPopup>(param, 23, [](ExitPopup& popup) {
//         popup.BindEvent(ExitPopup::EVENT::Image, [] { … });
//     });
class Popup : public View {
public:
    static constexpr int SCREEN_LOCK = 7771;

    // An empty title or button label is replaced with the one from the layout. If that is empty, too, the title or
    // button is hidden, unless the button is an image.
    struct Param {
        std::string icon, title, btnOkText, btnCancelText;
        std::vector<std::string> btnTexts;  // labels of the buttons btn2, btn3 …
        bool useBlind = true, useBtnClose = true;
        // By default, the back key closes the popup. Alternatively, it can act as OK or do nothing.
        bool backBtnIsOk = false, backBtnLock = false;
        bool btnOkIsImage = false, btnOkVisible = true, btnCancelIsImage = false;
        bool foremost = false;  // shows the popup above the others and the loading indicator
        bool recycle = true;    // keeps the closed popup for a moment, so that it can reopen faster

        void SetTexts(int textId);  // fills in empty texts from the popup text with this ID
    };
    struct Result {
        bool isOk = false;          // whether the popup was closed with OK
        bool isUserAction = false;  // whether the player clicked a button; false for the back key
        // The clicked button: 0 for OK, 1 for cancel, 2 for btn2, and so on; -1 if none of these was clicked.
        int button = -1;
        std::string ToString() const;
    };
    // `popup` is null if the layout couldn't be loaded.
    using OnResultCallback = std::function<void(Popup* popup, const Result& result)>;
    // Called when the popup's contents are ready, before they are drawn.
    using OnLoadedCallback = std::function<void(Popup& popup)>;

    // Opens the popup with this layout. `param` should be the Param of the popup's class; from an unrelated class, only
    // the fields of Popup::Param are used. Returns null if the layout can't be loaded.
    static Popup* Open(const std::string& name, Record param, OnResultCallback resultCallback = {},
                       OnLoadedCallback loadedCallback = {}, const std::string& anotherName = "");
    // Opens a popup that takes long to build, showing the loading indicator in the meantime.
    static void OpenByScene(const std::string& name, Record param, OnResultCallback resultCallback = {},
                            OnLoadedCallback loadedCallback = {});
    static void CloseAll(bool isAbort);
    static void Purge();
    static void ResetLayer();  // forgets all popups; called when the game starts or restarts

    static bool IsLayerActive();  // returns false while SetLayerActive(false) hides all popups
    static void SetLayerActive(bool active);
    static bool IsShown() { return IsLayerActive() && OpenCount() > 0; }
    static Popup* Focused();
    static std::vector<Popup*> Opened();
    static int OpenCount() { return int(Opened().size()); }
    // If true, the next popup without an OK button centres its cancel button and resets this flag.
    static inline bool ForceCancelButtonOnly = false;

    void Open(Record param, OnResultCallback resultCallback, OnLoadedCallback loadedCallback,
              const std::string& anotherName = "");
    void Close();
    void Ok();     // closes the popup with the result OK
    void Abort();  // closes the popup without calling its callback
    void Refresh() { OnRefresh(); }
    void OnClick(host::SceneObject* clicked);  // called by the popup's buttons, unless the layout sets another function

    template <class P = Param> P& GetParam() { return paramBuffer_.ConvertTo<P, Param>(); }
    template <class R = Result> R& GetResult() { return retBuffer_.ConvertTo<R, Result>(); }
    bool IsOpened() const { return isOpened_; }
    bool IsClosing() const { return isClosing_; }
    OneShot<Popup*, const Result&> ResultCallback;
    OneShot<Popup&> LoadedCallback;

    // These functions read or change the title and other elements. If the layout lacks an element, they do nothing or
    // return an empty value.
    std::string TitleString() const;
    void SetTitleString(const std::string& text);
    bool TitleVisible() const { return IsActive(title); }
    void SetTitleVisible(bool visible) { Activate(title, visible); }
    std::string BtnOkString() const { return btnOk ? btnOk->Text() : ""; }
    std::string BtnCancelString() const { return btnCancel ? btnCancel->Text() : ""; }
    void SetBtnOkString(const std::string& text);
    void SetBtnCancelString(const std::string& text);
    // Returns null if there is no such button; `index` is the same as in Result::button.
    ExpandButton* GetButton(int index) const;
    bool BtnOkVisible() const { return IsActive(btnOk); }
    bool BtnCancelVisible() const { return IsActive(btnCancel); }
    bool BtnCloseVisible() const { return IsActive(btnClose); }
    void SetBtnOkVisible(bool visible);
    void SetBtnCancelVisible(bool visible) { Activate(btnCancel, visible); }
    void SetBtnCloseVisible(bool visible) { Activate(btnClose, visible); }
    bool BtnOkEnable() const { return btnOk && btnOk->usable; }
    bool BtnCancelEnable() const { return btnCancel && btnCancel->usable; }
    void SetBtnOkEnable(bool enable);
    void SetBtnCancelEnable(bool enable);
    bool Blind() const { return blindBase && blindBase->isSelfActive(); }
    void SetBlind(bool visible);
    host::SceneObject* ContentsBaseTransform() const { return contentsBase; }
    float ContentsDefaultWidth() const { return defaultContentsSize_.x; }
    float ContentsDefaultHeight() const { return defaultContentsSize_.y; }
    float ContentsWidth() const { return contentsBase ? contentsBase->box.size.x : 0; }
    float ContentsHeight() const { return contentsBase ? contentsBase->box.size.y : 0; }
    void SetContentsWidth(float width);
    void SetContentsHeight(float height);

    void Show() override;  // shows the popup again after Hide(), which doesn't close it
    void Hide() override;
    virtual void OnBack();

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("OnClick", &Popup::HandleClick);
        visit("blindBase", &Popup::blindBase, true), visit("contentsBase", &Popup::contentsBase, true);
        visit("icon", &Popup::icon, true), visit("title", &Popup::title, true), visit("btnOk", &Popup::btnOk, true);
        visit("btnCancel", &Popup::btnCancel, true), visit("btnClose", &Popup::btnClose, true);
        visit("scroller", &Popup::scroller, true), visit("scrollAreaEndPadding", &Popup::scrollAreaEndPadding);
        visit("culler", &Popup::culler, true), visit("popupAnimation", &Popup::popupAnimation, true);
    }

protected:
    virtual void OnAwake() {}
    virtual void OnStart() {}
    virtual void OnPopupDidStart();  // called each time the popup opens; overrides must call the base function
    virtual void OnRefresh();        // called after OnPopupDidStart() and by Refresh()
    virtual void OnUpdateDragArea();
    virtual void OnClose() {}
    virtual bool OnClickOverride(host::SceneObject* /*clicked*/) { return true; }  // returns whether to close the popup

    template <class T> void FindPart(Ref<T>& part, const char* name) {
        host::SceneObject* child = part ? nullptr : object().Find(name);
        if (!child) return;
        if constexpr (std::is_same_v<T, host::SceneObject>) part = child;
        else part = child->Get<T>();
    }

    // Elements of the layout. Most are found by their names if the layout doesn't bind them.
    Ref<host::SceneObject> blindBase, contentsBase;
    Ref<host::Image> icon;
    Ref<host::Text> title;
    Ref<ExpandButton> btnOk, btnCancel;
    std::vector<Ref<ExpandButton>> extraButtons;  // the buttons btn2, btn3 …
    Ref<host::Button> btnClose;
    Ref<host::ScrollView> scroller;
    float scrollAreaEndPadding = 0;
    Ref<RectCulling> culler;
    Ref<host::Clips> popupAnimation;  // its first clip plays when the popup opens, and in reverse when it closes

private:
    static bool IsActive(const host::Component* part) { return part && part->object().isSelfActive(); }
    static void Activate(host::Component* part, bool active);
    static Popup* LoadInternal(const std::string& name, bool foremost);
    static Popup* TakeReusable(const std::string& name);

    void HandleClick(host::SceneObject& clicked) { OnClick(&clicked); }
    void PopupDidStart();
    static host::Routine CloseAnimated(Ref<Popup> popup);
    void CloseDone();
    void DoDestroy();
    void KeepForReuse();
    void UpdateSceneVisibility();
    void BlockDoubleClick() const;

    Record paramBuffer_, retBuffer_;
    std::string defaultTitle_, defaultOkText_, defaultCancelText_;  // texts from the layout, used if Param has none
    std::vector<std::string> defaultExtraTexts_;
    host::Vec2 defaultContentsSize_;
    std::optional<SceneHider> sceneHider_;
    bool isDestroy_ = false, isStart_ = false, isClosing_ = false, isPostBuild_ = false, isOpened_ = false;
};

// Opens a popup and returns its result to the coroutine that awaits it. Texts missing from `param` are filled in from
// the popup text with the ID `textId`.
template <class T>
host::Async<typename T::Result> Show(std::string name, typename T::Param param, int textId = 0,
                                     std::function<void(T& popup)> onOpened = {}) {
    using Result = typename T::Result;
    if (textId) param.SetTexts(textId);
    Answer<Result> answer;
    Popup::Open(
        name, std::move(param),
        [setResult = answer.MakeCallback()](Popup* popup, const Popup::Result&) {
            setResult(popup ? popup->GetResult<Result>() : Result{});
        },
        [onOpened](Popup& popup) {
            if (onOpened) onOpened(dynamic_cast<T&>(popup));
        });
    co_return co_await answer;
}
template <class T>
host::Async<typename T::Result> Show(typename T::Param param = {}, int textId = 0,
                                     std::function<void(T& popup)> onOpened = {}) {
    return Show<T>(T::layout, std::move(param), textId, std::move(onOpened));
}

}
