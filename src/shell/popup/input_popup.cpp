/*
 * Runs a popup's text fields: starting texts, keyboard navigation, listeners and the check before
 * OK closes the popup. Each opening empties the fields, registers the caller's listeners and then
 * applies the default values; closing removes those listeners, so that a reused popup doesn't
 * collect them. When a listener rewrites a text, the wrapper made by AddListener records the
 * current selection, which OnClickOverride later compares with the clicked object.
 */
#include "shell/popup/input_popup.h"

#include "host/canvas/canvas.h"

namespace velmorine {

// Returns null for an index out of range as well as for an unset slot, so callers need only one
// check.
host::InputField* InputPopup::GetInputField(int index) const {
    return index >= 0 && index < InputCount() ? input[index] : nullptr;
}

std::string InputPopup::GetInputString(int index) const {
    const host::InputField* field = GetInputField(index);
    return field ? field->text() : "";
}

void InputPopup::SetInputString(int index, const std::string& value) {
    if (auto* field = GetInputField(index)) field->Set(value);
}

// Hides the fields but keeps their texts; the next opening empties the fields and shows them
// again.
void InputPopup::ClearInputFields() {
    for (host::InputField* field : input)
        if (field) field->object().SetActive(false);
}

void InputPopup::AddListener(int fieldIndex, bool isEndEdit, Listener listener) {
    auto* field = GetInputField(fieldIndex);
    if (!field || !listener) return;
    auto& listeners = isEndEdit ? field->onEnded : field->onChanged;
    const auto callListener = [this, field, listener](const std::string& text) {
        listener(*this, text);
        // A difference means that the text was rewritten, for example from "ab " to "ab". Storing
        // the selection instead of a flag separates a change caused by clicking OK from one made
        // while a field was still selected.
        if (field->textWithComposition() != text) selectionAtTextChange_ = host::Canvas::Get().selectedObject();
    };
    listenerIds_.push_back({fieldIndex, listeners.Add(callListener, this), isEndEdit});
}

void InputPopup::OnCreated() {
    MessagePopup::OnCreated();
    // These handlers are added once and are not in listenerIds_, so they outlast each closing.
    // They capture the index because OnEnter and OnTab search from that position.
    for (size_t i = 0; i < input.size(); ++i) {
        if (!input[i]) continue;
        input[i]->onEnterKey.Add([this, i] { OnEnter(i); }, this);
        input[i]->onTabKey.Add([this, i](bool isBackwards) { OnTab(i, isBackwards); }, this);
    }
}

static bool AcceptsText(const host::InputField* field) {
    return field && field->object().isActive() && field->IsUsable();
}

// Enter moves to the next empty text field. If there is none, or the popup has only one field, Enter clicks OK.
void InputPopup::OnEnter(size_t fieldIndex) {
    host::Canvas& canvas = host::Canvas::Get();
    const bool isOnlyField = std::ranges::count_if(input, &AcceptsText) < 2;
    // Ends with the current field itself: with three fields, Enter in field 1 tries 2, 0 and 1. If
    // only the current field is empty, it stays selected and OK isn't clicked.
    for (size_t offset = 1; !isOnlyField && offset <= input.size(); ++offset)
        if (host::InputField* nextField = input[(fieldIndex + offset) % input.size()];
            AcceptsText(nextField) && nextField->text().empty())
            return canvas.Select(&nextField->object());
    if (!btnOk || !btnOk->IsUsable()) return;  // OK is disabled, so the player can continue typing
    canvas.Select(nullptr);                    // ends typing first, because listeners may still change the text
    btnOk->Click();
}

void InputPopup::OnTab(size_t fieldIndex, bool isBackwards) {
    const size_t fieldCount = input.size();
    // Going backwards adds fieldCount - offset, because the unsigned index can't go below zero:
    // with three fields, Shift from field 0 gives (0 + 2) % 3 = 2. If no other field accepts text,
    // the selection stays.
    for (size_t offset = 1; offset < fieldCount; ++offset)
        if (host::InputField* nextField =
                input[(fieldIndex + (isBackwards ? fieldCount - offset : offset)) % fieldCount];
            AcceptsText(nextField))
            return host::Canvas::Get().Select(&nextField->object());
}

void InputPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const Param param = GetParam<Param>();
    for (int i = 0; i < InputCount(); ++i) {
        auto* field = GetInputField(i);
        if (!field) continue;
        // Removes the text of an earlier opening before this field gets its new listeners.
        field->Set("");
        field->object().SetActive(true);
        if (param.isAutoDisableIfEmpty)
            AddListener(i, /*isEndEdit=*/false,
                        [](InputPopup& popup, const std::string& text) { popup.OnCheckEmpty(text); });
    }
    // The position in the list is the field's index. AddListener skips empty functions and entries
    // without a field.
    for (size_t i = 0; i < param.updateListeners.size(); ++i)
        AddListener(i, /*isEndEdit=*/false, param.updateListeners[i]);
    for (size_t i = 0; i < param.endEditListeners.size(); ++i)
        AddListener(i, /*isEndEdit=*/true, param.endEditListeners[i]);
    for (size_t i = 0; i < param.defaultInputValues.size(); ++i) {
        auto* field = GetInputField(i);
        if (!field) continue;
        const DefaultInput& defaultInput = param.defaultInputValues[i];
        field->maxLength = defaultInput.characterLimit;
        field->Set(defaultInput.text);
        auto* placeholder = field->placeholder ? field->placeholder->Get<host::Text>() : nullptr;
        if (placeholder && !defaultInput.placeHolder.empty()) placeholder->text = defaultInput.placeHolder;
    }
    // Runs after the default values are set, so that fields with a starting text count as filled.
    if (param.isAutoDisableIfEmpty) OnCheckEmpty("");
    Start(FocusWhenOpened());
}

void InputPopup::Show() {
    MessagePopup::Show();
    Start(FocusWhenOpened());
}

// Selects the first text field once the popup has fully opened, unless the player has selected something else.
host::Routine InputPopup::FocusWhenOpened() {
    const Ref<host::SceneObject> previousSelection = host::Canvas::Get().selectedObject();
    co_await host::NextFrame();
    // PopupDidStart starts the animation only after OnPopupDidStart has returned, so an immediate
    // check would find it not playing yet.
    co_await host::Until([this] {  // another popup may still be closing above this one
        return IsClosing() || (Focused() == this && (!popupAnimation || !popupAnimation->isPlaying()));
    });
    const host::SceneObject* currentSelection = host::Canvas::Get().selectedObject();
    // The object selected before the wait, such as the button that opened the popup, doesn't count
    // as the player's choice.
    if (IsClosing() || (currentSelection && currentSelection != previousSelection)) co_return;
    FocusFirstField();
}

void InputPopup::FocusFirstField() {
    const auto firstField = std::ranges::find_if(input, &AcceptsText);
    if (firstField != input.end()) host::Canvas::Get().Select(&(*firstField)->object());
}

// Checks all fields instead of the changed one, so the argument is unused. Unset slots don't keep
// OK disabled.
void InputPopup::OnCheckEmpty(const std::string&) {
    SetBtnOkEnable(
        std::ranges::none_of(input, [](auto& field) { return field && field->textWithComposition().empty(); }));
}

// Clicking OK also ends typing, and listeners may then change the text. In that case, the click is ignored, so that the
// player can check the new text first.
bool InputPopup::OnClickOverride(host::SceneObject* clicked) {
    const auto& isValid = GetParam<Param>().validCheckListener;
    // Popup::OnClick has just set isOk. Other buttons close the popup without the validity check.
    if (!GetResult().isOk) return true;
    // The exchange clears the record, so a second click on OK gets through to the validity check.
    const bool hasListenerChangedText = std::exchange(selectionAtTextChange_, {}) == clicked;
    if (!hasListenerChangedText && (!isValid || isValid(*this))) return true;
    // This is the flag that Popup::Hide clears. The focus is set later, when Show is called.
    const bool isHidden = contentsBase && !contentsBase->visible;  // hidden while the server checks the text
    // Lets the player correct the text.
    if (!isHidden && !IsClosing()) FocusFirstField();
    return false;
}

void InputPopup::OnClickBack() {
    // Calls a copy, which stays alive even if paramBuffer_ is replaced while the listener runs.
    if (const auto listener = GetParam<Param>().onClikedBackListener) listener(*this);
}

void InputPopup::OnBack() {
    // Repeats the base function's test to keep the listener from being called for a closed popup.
    // It is still called if backBtnLock then keeps the popup open.
    if (!IsOpened() || IsClosing()) return;
    OnClickBack();
    MessagePopup::OnBack();
}

void InputPopup::OnClose() {
    MessagePopup::OnClose();
    // Each listener is removed from the event it was added to. CloseDone calls the result callback
    // before this, so listeners are still active during that call.
    for (auto& [index, id, isEndEdit] : std::exchange(listenerIds_, {}))
        if (auto* field = GetInputField(index)) (isEndEdit ? field->onEnded : field->onChanged).Remove(id);
}

}
