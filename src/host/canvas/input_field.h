#pragma once
#include "host/canvas/selectable.h"
#include "host/canvas/text.h"

namespace velmorine::host {

// A single-line text field. Korean and Japanese are composed directly in the field, by the system's input method.
class InputField : public Selectable {
public:
    Ref<Text> label;               // shows the text; a Mask around it can clip long text
    Ref<SceneObject> placeholder;  // visible while the field is empty
    Ref<SceneObject> frame;        // visible while the player is typing
    Color caretColor{1, 0.37f, 0.64f, 1};
    Vec2 caretOffset;                              // shifts the caret from its normal position
    int limit = 0;                                 // maximum length in UTF-16 units, as on the server; 0 for no limit
    bool hidden = false;                           // masks the text with dots, like a password
    std::function<void()> change, end;             // set by layouts: `void OnName(InputField& field)`
    Listeners<const std::string&> changed, ended;  // receive the text when it changes, and when typing ends
    Listeners<> selected, deselected, entered;     // entered: Enter was pressed; without listeners, that ends typing
    Listeners<bool> tabbed;                        // Tab was pressed; true for Shift+Tab, which goes back

    InputField() { pressedScale = 1; }
    const std::string& text() const { return text_; }
    bool isComposing() const { return !composing_.empty(); }
    std::string written() const { return isComposing() ? TextWith(composing_) : text_; }  // includes composed text
    void Set(std::string text);  // calls listeners if the text changes, like typing
    void SetQuietly(std::string text);

    void Created() override;
    void Draw(DrawContext& context) override;
    void OnDown(const Pointer& pointer) override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnType(const Input& input) override;
    void Disabled() override;
    static void Fields(auto& field) {
        Selectable::Fields(field), field("label", &InputField::label),
            field("placeholder", &InputField::placeholder, true), field("frame", &InputField::frame, true);
        field("caretColor", &InputField::caretColor), field("limit", &InputField::limit),
            field("hidden", &InputField::hidden);
        field("text", &InputField::text_), field("change", &InputField::change), field("end", &InputField::end);
    }

private:
    class Caret;
    std::string TextWith(std::string typed) const;  // the text with the selection replaced by `typed`
    void ReplaceSelection(const std::string& typed, std::string composing = {});
    void NotifyChanged();
    void MoveCaret(size_t position, bool selects);
    void HandleKey(Key key, bool control, bool shift);
    std::string ShownText() const;
    size_t ToShownByte(size_t byte) const;
    float TextX(size_t byte) const;       // x position of a byte in text_
    float ShownTextX(size_t byte) const;  // x position of a byte in ShownText()

    std::string text_, composing_;
    size_t caret_ = 0, selectionStart_ = 0;  // byte offsets; the text between them is selected
    double caretMoveTime_ = 0;               // when the caret last moved, which restarts its blinking
    bool isTyping_ = false;
    Affine labelToScreen_;
    Rect labelRect_;
    Ref<SceneObject> caretObject_;
    Vec2 labelPosition_;  // the label's position without scrolling
    float scrollOffset_ = 0;
};

}
