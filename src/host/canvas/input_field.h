#pragma once
#include "host/canvas/selectable.h"
#include "host/canvas/text.h"

namespace velmorine::host {

// A single-line text field. Korean and Japanese are composed directly in the field, by the system's input method.
class InputField : public Selectable {
public:
    Ref<Text> label;               // displays the text; place it inside a Mask to clip long text
    Ref<SceneObject> placeholder;  // visible while the field is empty
    Ref<SceneObject> frame;        // visible while the player is typing
    Color caretColor{1, 0.37f, 0.64f, 1};
    Vec2 caretOffset;  // moves the caret away from its normal position
    // Maximum length in UTF-16 units, which the server also counts; 0 for no limit.
    int maxLength = 0;
    bool isPassword = false;                        // masks the text with dots, like a password
    std::function<void()> changeAction, endAction;  // callbacks for layouts, such as `void OnName(InputField& field)`
    // Called when the text changes, and when the player has finished typing.
    Listeners<const std::string&> changed, ended;
    // `entered` is called for the Enter key; without listeners, Enter ends typing.
    Listeners<> selected, deselected, entered;
    Listeners<bool> tabbed;  // called for the Tab key, with true for Shift+Tab

    InputField() { pressedScale = 1; }
    const std::string& text() const { return text_; }
    bool isComposing() const { return !composition_.empty(); }
    // The text including any part that is still being composed.
    std::string textWithComposition() const { return isComposing() ? TextAfterTyping(composition_) : text_; }
    void Set(std::string text);  // changes the text and calls the listeners, as if the player had typed it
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
    // Returns the text with the selection replaced by `typedText`.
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
    size_t caretPosition_ = 0, selectionStart_ = 0;  // positions in bytes; the text between them is selected
    double caretMoveTime_ = 0;                       // when the caret last moved; it is always visible right after that
    bool isTyping_ = false;
    Affine labelToScreen_;
    Rect labelRect_;
    Ref<SceneObject> caretObject_;
    Vec2 labelPosition_;  // where the label is placed if the text isn't scrolled
    float scrollOffset_ = 0;
};

}
