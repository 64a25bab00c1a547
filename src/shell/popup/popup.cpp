/*
 * Takes a popup from creation through opening and closing to reuse or destruction. Open stores the
 * parameters and activates the object; PopupDidStart then fills in and shows the elements, either
 * at once or, for a popup that hasn't started yet, from OnStarted. Clicks, the back key and Ok
 * write a result before calling Close, which may play an animation before CloseDone delivers that
 * result. The flags isOpened_ and isClosing_ keep a second request from closing the popup twice.
 */
#include "shell/popup/popup.h"

#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "shell/popup/popup_layer.h"
#include "shell/scene/touch_lock.h"

#include <fmt/format.h>

namespace velmorine {

void Popup::Param::SetTexts(int textId) {
    const auto fillIfEmpty = [textId](std::string& text, LocaleType type, int index) {
        if (text.empty()) text = LocaleControl::GetString(textId, type, index);
    };
    fillIfEmpty(icon, LocaleType::Icon, 0), fillIfEmpty(title, LocaleType::Title, 0);
    fillIfEmpty(btnOkText, LocaleType::Button, 0), fillIfEmpty(btnCancelText, LocaleType::Button, 1);
    // Indexes 0 and 1 belong to OK and cancel, so btn2 has the index 2.
    const auto getButtonText = [textId](size_t index) {
        return LocaleControl::GetString(textId, LocaleType::Button, int(index) + 2);
    };
    // Stops at the first empty popup text, so later ones after a gap are not used. If btnTexts
    // holds only "A" and there are two such texts, "A" stays and the second text is appended.
    for (size_t i = 0; !getButtonText(i).empty(); ++i) {
        if (i == btnTexts.size()) btnTexts.emplace_back();
        if (btnTexts[i].empty()) btnTexts[i] = getButtonText(i);
    }
}

std::string Popup::Result::ToString() const {
    return fmt::format("{{isOk: {}, isUserAction: {}}}", isOk ? "True" : "False", isUserAction ? "True" : "False");
}

void Popup::OnCreated() {
    FindPart(blindBase, "blindBase"), FindPart(contentsBase, "contentsBase");
    FindPart(popupAnimation, "contentsBase");
    FindPart(icon, "icon"), FindPart(title, "title");
    FindPart(btnOk, "btnOk"), FindPart(btnCancel, "btnCancel"), FindPart(btnClose, "btnClose");
    // Searches for btn2, btn3 and so on up to the first missing name, so btn4 isn't found without
    // btn3. Resetting `button` is essential: FindPart skips a part that is already set, and the
    // loop would never end.
    for (Ref<ExpandButton> button; FindPart(button, fmt::format("btn{}", extraButtons.size() + 2).c_str()), button;
         button = {})
        extraButtons.push_back(button), defaultExtraTexts_.push_back(button->Text());
    std::vector<host::Button*> buttons{btnOk, btnCancel, btnClose};
    buttons.insert(buttons.end(), extraButtons.begin(), extraButtons.end());
    // Buttons with their own action in the layout don't get the general click handler.
    for (host::Button* button : buttons)
        if (button && !button->clickAction) button->onClicked.Add([this, button] { OnClick(&button->object()); }, this);
    // Saved before the first opening changes them, because a reused popup must be able to return
    // to the layout's texts.
    defaultTitle_ = TitleString(), defaultOkText_ = BtnOkString(), defaultCancelText_ = BtnCancelString();
    if (contentsBase) defaultContentsSize_ = contentsBase->box.size;
    PopupLayer::opened.push_back(this);
    OnAwake();
}

void Popup::OnStarted() {
    // Set before OnStart, so that a call to Open from there runs PopupDidStart directly.
    isStart_ = true;
    OnStart();
    if (std::exchange(isPostBuild_, false)) PopupDidStart();
    LoadedCallback(*this);
}

void Popup::OnDestroyed() {
    std::erase_if(PopupLayer::opened, [this](Popup* popup) { return !popup || popup == this; });
}

void Popup::Open(Record param, OnResultCallback resultCallback, OnLoadedCallback loadedCallback,
                 const std::string& anotherName) {
    isClosing_ = false, isOpened_ = true;
    // CloseAll may have removed this popup from the list.
    if (!std::ranges::count(Opened(), this)) PopupLayer::opened.push_back(this);
    ResultCallback = std::move(resultCallback), LoadedCallback = std::move(loadedCallback);
    if (!anotherName.empty()) object().name = anotherName;
    paramBuffer_ = std::move(param);
    // Before the first start, the setup is left to OnStarted. A reused popup has already started
    // and is set up below.
    isPostBuild_ = !isStart_;
    Active();
    if (isStart_) PopupDidStart();
}

// Hides the scene while this popup is open, except during a song or while SetLayerActive(false) hides all popups.
void Popup::UpdateSceneVisibility() {
    if (!IsLayerActive() || !isOpened_ || isPostBuild_) sceneHider_.reset();
    else if (!sceneHider_) sceneHider_.emplace();
}

// Ignores the second click of a double click, which could otherwise press a button of a popup that has just appeared.
// Popups with both OK and cancel buttons are protected for longer.
void Popup::BlockDoubleClick() const {
    host::Canvas::Get().IgnoreSecondPress(BtnOkVisible() && BtnCancelVisible() ? 0.5 : 0);
}

void Popup::PopupDidStart() {
    UpdateSceneVisibility();
    OnPopupDidStart();
    OnRefresh();
    // An override may have closed the popup during the setup; showing it now would bring it back.
    if (!isOpened_) return;
    BlockDoubleClick();
    ManagedComponent::Show();
    if (culler) culler->UpdateEnables();
    // Runs after the texts are set, so the callback can change them. It may also close the popup,
    // hence the second check of isOpened_.
    LoadedCallback(*this);
    if (isOpened_ && popupAnimation && !popupAnimation->states().empty())
        popupAnimation->Play(popupAnimation->states()[0].clip.name);
}

void Popup::OnPopupDidStart() {
    const Param& param = GetParam();
    SetTitleString(param.title.empty() ? defaultTitle_ : param.title);
    // An image button has no label that could decide whether it is shown.
    if (param.btnOkIsImage) SetBtnOkVisible(true);
    else SetBtnOkString(param.btnOkText.empty() ? defaultOkText_ : param.btnOkText);
    if (param.btnCancelIsImage) SetBtnCancelVisible(true);
    else SetBtnCancelString(param.btnCancelText.empty() ? defaultCancelText_ : param.btnCancelText);
    // With btnTexts {"", "Later"}, btn2 gets its layout text and btn3 shows "Later". A button is
    // hidden if neither source has a text.
    for (size_t i = 0; i < extraButtons.size(); ++i) {
        const bool hasText = i < param.btnTexts.size() && !param.btnTexts[i].empty();
        extraButtons[i]->SetText(hasText ? param.btnTexts[i] : defaultExtraTexts_[i]);
        Activate(extraButtons[i], !extraButtons[i]->Text().empty());
    }
    SetBtnCloseVisible(param.useBtnClose);
    SetBlind(param.useBlind);
}

void Popup::OnRefresh() {
    if (scroller) OnUpdateDragArea();
}

// Needs `scroller` to be set, which OnRefresh checks before the call.
void Popup::OnUpdateDragArea() {
    // Contents outside the scroll view don't affect the size of its scrollable area.
    if (!contentsBase || contentsBase->GetInParents<host::ScrollView>() != scroller) return;
    // The padding is added only in directions that scroll: with vertical scrolling and a padding
    // of 20, contents of 480 × 900 give an area of 480 × 920.
    host::Vec2 size = host::SizeOf(*contentsBase);
    if (scroller->horizontal) size.x += scrollAreaEndPadding;
    if (scroller->vertical) size.y += scrollAreaEndPadding;
    scroller->content->box.size = size;
}

void Popup::OnBack() {
    if (!isOpened_ || isClosing_ || GetParam().backBtnLock) return;
    if (GetParam().backBtnIsOk) return Ok();
    GetResult() = {};  // discards the result of an earlier click that didn't close the popup
    Close();
}

void Popup::OnClick(host::SceneObject* clicked) {
    if (!isOpened_ || isClosing_) return;
    const auto isClicked = [clicked](const host::Button* button) {
        return clicked && button && &button->object() == clicked;
    };
    GetResult().isOk = isClicked(btnOk), GetResult().isUserAction = true, GetResult().button = -1;
    // With two extra buttons, this tests the indexes 0 to 3. The close button has no index, so its
    // click leaves -1.
    for (int i = 0; i < std::ssize(extraButtons) + 2; ++i)
        if (isClicked(GetButton(i))) GetResult().button = i;
    if (isClicked(btnOk) || GetResult().button > 1) PlaySound(PopupSoundType::Select);
    else if (isClicked(btnCancel)) PlaySound(PopupSoundType::Cancel);
    else if (isClicked(btnClose)) PlaySound(PopupSoundType::Close);
    // The result is written before this call because overrides read it. If they return false, the
    // popup stays open and the next click overwrites the result.
    if (OnClickOverride(clicked)) Close();
}

// Skips OnClickOverride, so an InputPopup closes this way without its validity check.
void Popup::Ok() {
    if (!isOpened_ || isClosing_) return;
    GetResult().isOk = true, GetResult().isUserAction = false, GetResult().button = -1;
    Close();
}

// Also works during the closing animation: the callback is dropped, Close returns at once, and the
// running animation still leads to CloseDone.
void Popup::Abort() {
    if (!isOpened_) return;
    {
        const CancelDroppedCallbacks guard;
        ResultCallback.Drop();
    }
    Close();
}

void Popup::Close() {
    if (std::exchange(isClosing_, true)) return;
    // Without an active animation that has a current state, there is nothing to play backwards, so
    // the popup closes immediately.
    const bool isAnimated = popupAnimation && popupAnimation->object().isActive() && popupAnimation->currentState();
    if (isAnimated) CoroutineTaskManager::AddTask(CloseAnimated(this));
    else CloseDone();
}

host::Routine Popup::CloseAnimated(Ref<Popup> popup) {
    // Lives as long as the coroutine, so it covers both the animation and CloseDone.
    const TouchLock lock;
    popup->popupAnimation->Play(popup->popupAnimation->currentState()->clip.name, -1);
    // The popup may be destroyed during the wait, so the reference is tested here and again
    // afterwards.
    co_await host::Until([popup] { return !popup || !popup->popupAnimation || !popup->popupAnimation->isPlaying(); });
    if (popup) popup->CloseDone();
}

void Popup::CloseDone() {
    // isClosing_ stays true until the next Open, so later calls to Close do nothing.
    if (!std::exchange(isOpened_, false)) return;
    isPostBuild_ = false;
    ManagedComponent::Hide();
    LoadedCallback.Drop();
    // Makes sure that the buffer holds a result even if nothing was clicked, because the pointer
    // taken from it is dereferenced below.
    GetResult();
    // Keeps the result alive, because the callback may replace retBuffer_, for example by calling GetResult().
    const Record result = retBuffer_;
    ResultCallback(this, *result.As<Result>());
    // Follows the result callback, which can therefore still use what overrides clean up here.
    OnClose();
    retBuffer_ = {};
    RemoveEvents();  // the popup may be reused, and the next caller binds its own callbacks
    UpdateSceneVisibility();
    // The popups below may now be visible again, so protect them from double clicks, too.
    for (const Popup* popup : Opened())
        if (popup->IsOpened()) popup->BlockDoubleClick();
    if (GetParam().recycle) KeepForReuse();
    else DoDestroy();
}

void Popup::DoDestroy() {
    if (!std::exchange(isDestroy_, true)) object().Destroy();
}

void Popup::Activate(host::Component* part, bool active) {
    if (part) part->object().SetActive(active);
}

std::string Popup::TitleString() const { return title ? title->text : ""; }
void Popup::SetTitleString(const std::string& text) {
    if (title) title->text = text;
    // An empty text hides the title, and a later non-empty one shows it again.
    SetTitleVisible(!text.empty());
}

void Popup::SetBtnOkString(const std::string& text) {
    if (btnOk) btnOk->SetText(text);
    // Reads the label back from the button, so a layout without this button counts as having an
    // empty label.
    SetBtnOkVisible(!BtnOkString().empty());
}
void Popup::SetBtnCancelString(const std::string& text) {
    if (btnCancel) btnCancel->SetText(text);
    SetBtnCancelVisible(!BtnCancelString().empty());
}

ExpandButton* Popup::GetButton(int index) const {
    // Also catches negative indexes, so the -1 in Result::button gives null.
    if (index < 2) return index == 0 ? btnOk : index == 1 ? btnCancel : nullptr;
    return index - 2 < std::ssize(extraButtons) ? extraButtons[index - 2] : nullptr;
}

void Popup::SetBtnOkVisible(bool visible) {
    Activate(btnOk, visible);
    // The flag is used up only when OK is hidden or missing; a popup that shows OK leaves it set
    // for a later one.
    if (BtnOkVisible() || !std::exchange(ForceCancelButtonOnly, false)) return;
    if (btnCancel) btnCancel->object().box.pos.x = 0;
}

void Popup::SetBtnOkEnable(bool enable) {
    if (btnOk) btnOk->SetUsable(enable);
}
void Popup::SetBtnCancelEnable(bool enable) {
    if (btnCancel) btnCancel->SetUsable(enable);
}
void Popup::SetBlind(bool visible) {
    if (blindBase) blindBase->SetActive(visible);
}

void Popup::SetContentsWidth(float width) {
    if (contentsBase) contentsBase->box.size.x = width;
}
void Popup::SetContentsHeight(float height) {
    if (contentsBase) contentsBase->box.size.y = height;
}

// Changes only whether the parts are visible. isOpened_ is untouched, so a hidden popup still
// counts as open.
static void SetVisible(std::initializer_list<host::SceneObject*> parts, bool visible) {
    for (host::SceneObject* part : parts)
        if (part) part->visible = visible;
}
void Popup::Show() { SetVisible({blindBase, contentsBase}, true); }
void Popup::Hide() { SetVisible({blindBase, contentsBase}, false); }

}
