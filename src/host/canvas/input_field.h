#pragma once
#include "host/canvas/selectable.h"
#include "host/canvas/text.h"

namespace velmorine::host {

// A single-line text field. Text that an input method is composing, for example in Korean or Japanese, appears directly
// in the field.
class InputField : public Selectable {
public:
    Ref<Text> label;               // displays the text; place it inside a Mask to clip long text
    Ref<SceneObject> placeholder;  // visible while the field is empty
    Ref<SceneObject> frame;        // visible while the field has the focus
    Color caretColor{1, 0.37f, 0.64f, 1};
    Vec2 caretOffset;  // shifts the caret, the selection highlight and the composition underline
    // Maximum length in UTF-16 code units, as on the server; 0 for no limit.
    int maxLength = 0;
    bool isPassword = false;                        // shows dots; text that is still being composed stays readable
    std::function<void()> changeAction, endAction;  // can be set by layouts
    // `onChanged` is called when the text changes, `onEnded` when the field loses the focus.
    Listeners<const std::string&> onChanged, onEnded;
    // `onEnterKey` is called for the Enter key. If it has no listeners, Enter ends typing.
    Listeners<> onSelected, onDeselected, onEnterKey;
    Listeners<bool> onTabKey;  // called for the Tab key, with true for Shift+Tab

    InputField() { pressedScale = 1; }
    const std::string& text() const { return text_; }
    bool isComposing() const { return !composition_.empty(); }
    // Returns the text, including any part that is still being composed.
    std::string textWithComposition() const { return isComposing() ? TextAfterTyping(composition_) : text_; }
    void Set(std::string text);  // sets the text and calls the listeners if it changes
    void SetWithoutNotifying(std::string text);

    void OnCreated() override;
    void Draw(DrawContext& context) override;
    void OnDown(const Pointer& pointer) override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnType(const Input& input) override;
    void OnDisabled() override;
    static void VisitFields(auto& visit) {
        Selectable::VisitFields(visit), visit("label", &InputField::label),
            visit("placeholder", &InputField::placeholder, true), visit("frame", &InputField::frame, true);
        visit("caretColor", &InputField::caretColor), visit("limit", &InputField::maxLength),
            visit("hidden", &InputField::isPassword);
        visit("text", &InputField::text_), visit("change", &InputField::changeAction),
            visit("end", &InputField::endAction);
    }

private:
    class Caret;
    // Returns the text with the selection replaced by as much of `typedText` as fits.
    std::string TextAfterTyping(std::string typedText) const;
    void ReplaceSelection(const std::string& typedText, std::string composition = {});
    void NotifyChanged();
    void MoveCaret(size_t position, bool extendsSelection);
    void HandleKey(Key key, bool isControlHeld, bool isShiftHeld);
    std::string ShownText() const;
    size_t ToShownPosition(size_t position) const;
    float CharacterX(size_t position) const;       // x position of the character at this byte of text_
    float ShownCharacterX(size_t position) const;  // x position of the character at this byte of ShownText()

    std::string text_, composition_;
    size_t caretPosition_ = 0, selectionStart_ = 0;  // byte offsets; the text between them is selected
    double caretMoveTime_ = 0;                       // when the caret last moved, which restarts its blinking
    bool isTyping_ = false;
    Affine labelToScreen_;
    Rect labelRect_;
    Ref<SceneObject> caretObject_;
    Vec2 labelPosition_;  // position of the label while the text isn't scrolled
    float scrollOffset_ = 0;
};

}
