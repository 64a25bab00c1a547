/*
 * Edits a line of UTF-8 text with a caret, a selection and an input method's composition. OnType()
 * passes typed text to ReplaceSelection() and keystrokes to HandleKey(), and both work on byte
 * offsets into text_ that must lie at the start of a character or at the end of the text. The
 * composition stays outside text_ and is inserted at the caret for display. Draw() copies the
 * result to the label and scrolls it, while the separate caret object records the label's place on
 * the screen, which later measurements and touches rely on.
 */
#include "host/canvas/input_field.h"

#include "foundation/text/utf8.h"
#include "host/device/device.h"
#include "host/draw/art.h"

namespace velmorine::host {

// Takes three bytes in UTF-8, a length that ToShownPosition() depends on.
static constexpr const char* kPasswordDot = "\u25CF";
// Continuation bytes in UTF-8 have the form 10xxxxxx. The two bytes of "é" are C3 and A9: C3 & C0
// is C0, so it starts a character, but A9 & C0 is 80, so it doesn't.
static bool StartsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

static size_t PreviousCharacterStart(const std::string& text, size_t position) {
    // The condition itself steps back, so the position moves by at least one byte unless it is 0.
    // In "aé", position 3 passes the continuation byte at 2 and stops at 1.
    while (position > 0 && !StartsCharacter(text[--position])) {}
    return position;
}
static size_t NextCharacterStart(const std::string& text, size_t position) {
    if (position < text.size()) ++position;
    while (position < text.size() && !StartsCharacter(text[position])) ++position;
    return position;
}

// Draws the text cursor, the selection, and a line below text that is still being composed.
class InputField::Caret : public Component {
public:
    Ref<InputField> field;
    void Draw(DrawContext& context) override {
        if (!field) return;
        // The caret object shares the label's box, so its rectangle is also the label's. Both
        // values are recorded even when the field isn't being edited, because OnSelect() needs
        // them to start typing.
        field->labelToScreen_ = context.toScreen, field->labelRect_ = context.rect;
        if (!field->isTyping_) return;
        const float lineHeight = field->label->fontSize * 1.3f, centerY = context.rect.center().y;
        auto drawRect = [&](float left, float right, float bottom, float top, Color color) {
            const Sprite& sprite = GetArt("white");
            const Vec2 offset = field->caretOffset;
            context.DrawQuad({Vec2{left, bottom} + offset, Vec2{right, top} + offset}, sprite, sprite.uv, color);
        };
        Color color = field->caretColor;
        const float caretX = field->CharacterX(field->caretPosition_), compositionLength = field->composition_.size();
        if (compositionLength > 0) {
            // The composition is inserted at the caret, so its underline runs from there over the
            // composition's length in bytes of the shown text.
            const float compositionEndX =
                field->ShownCharacterX(field->ToShownPosition(field->caretPosition_) + compositionLength);
            drawRect(caretX, compositionEndX, centerY - lineHeight / 2, centerY - lineHeight / 2 + 2, color);
            return;
        }
        // Visible for the first 0.55 of each second since the last movement, so the caret shows
        // immediately after it moves.
        if (std::fmod(Clock::realTime - field->caretMoveTime_, 1) < 0.55)
            drawRect(caretX, caretX + 2, centerY - lineHeight / 2, centerY + lineHeight / 2, color);
        const float selectionX = field->CharacterX(field->selectionStart_);
        color.a *= 0.35f;
        if (selectionX != caretX)
            drawRect(std::min(selectionX, caretX), std::max(selectionX, caretX), centerY - lineHeight / 2,
                     centerY + lineHeight / 2, color);
    }
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }
};

void InputField::OnCreated() {
    // The caret is measured on the first line of the layout, so the text must not wrap.
    label->rich = label->wrap = false;
    labelPosition_ = label->object().box.pos;
    auto caretObject = std::make_unique<SceneObject>();
    caretObject->name = object().name + " Input Caret";
    caretObject->box = label->object().box;
    caretObject->Add<Caret>([this](Caret& component) { component.field = this; });
    // Being a sibling of the label, the caret lies inside the same Mask, and Draw() can give both
    // the same position.
    caretObject_ = label->object().parent()->AddChild(std::move(caretObject));
}

static std::string RemoveControlCharacters(std::string text) {
    // The byte must be unsigned: as negative numbers, the bytes of non-ASCII characters would also
    // be below the space and be removed. Line breaks and tabs are dropped here too.
    std::erase_if(text, [](unsigned char byte) { return byte < ' '; });
    return text;
}

void InputField::SetWithoutNotifying(std::string text) {
    // Control characters are removed first, so that they don't count towards maxLength. The text
    // is then shortened by whole characters, since cutting at a byte could leave half of one.
    text = RemoveControlCharacters(std::move(text));
    while (maxLength > 0 && int(Utf16Length(text)) > maxLength) text.resize(PreviousCharacterStart(text, text.size()));
    text_ = std::move(text);
    caretPosition_ = std::min(caretPosition_, text_.size()), selectionStart_ = std::min(selectionStart_, text_.size());
    // An old offset can fall inside a character of the new text, so it moves back to that
    // character's start: offset 1 in "é" becomes 0.
    while (caretPosition_ > 0 && caretPosition_ < text_.size() && !StartsCharacter(text_[caretPosition_]))
        --caretPosition_;
    while (selectionStart_ > 0 && selectionStart_ < text_.size() && !StartsCharacter(text_[selectionStart_]))
        --selectionStart_;
}

void InputField::Set(std::string text) {
    // Compares the result after filtering and shortening, so a text that is cut down to the
    // present one causes no notification.
    const std::string oldText = textWithComposition();
    SetWithoutNotifying(std::move(text));
    if (textWithComposition() != oldText) NotifyChanged();
}

void InputField::NotifyChanged() {
    const std::string newText = textWithComposition();  // a copy, because a listener may change the text
    if (auto action = changeAction) action();
    onChanged(newText);
}

std::string InputField::TextAfterTyping(std::string typedText) const {
    const size_t start = std::min(caretPosition_, selectionStart_), end = std::max(caretPosition_, selectionStart_);
    const std::string unselectedText = text_.substr(0, start) + text_.substr(end);
    typedText = RemoveControlCharacters(std::move(typedText));
    // Shortens the typed text and leaves the rest alone. With a limit of 5 and "bc" selected in
    // "abcd", typing "wxyz" leaves room for three units beside "ad" and gives "awxyd".
    while (maxLength > 0 && !typedText.empty() && int(Utf16Length(unselectedText + typedText)) > maxLength)
        typedText.resize(PreviousCharacterStart(typedText, typedText.size()));
    return text_.substr(0, start) + typedText + text_.substr(end);
}

void InputField::ReplaceSelection(const std::string& typedText, std::string composition) {
    const std::string oldText = textWithComposition(),
                      textAfterSelection = text_.substr(std::max(caretPosition_, selectionStart_));
    // Finds the caret from the end, because the text behind the selection usually survives
    // shortening and changes by listeners. Typing "X" at 2 in "abcd" gives "abXcd", and 5 - 2 puts
    // the caret at 3. If the ending has changed, the caret keeps the offset that
    // SetWithoutNotifying() has limited.
    const auto placeCaret = [&] {
        MoveCaret(text_.ends_with(textAfterSelection) ? text_.size() - textAfterSelection.size() : caretPosition_,
                  false);
    };
    // The caret must be placed before textWithComposition() is called below, because that inserts
    // the new composition in place of the selection.
    SetWithoutNotifying(TextAfterTyping(typedText)), placeCaret();
    const bool endsComposing = isComposing() && composition.empty();
    // Overwritten only after the text has been replaced, because `typedText` may refer to
    // composition_ itself, as in OnDeselect().
    composition_ = std::move(composition);
    // Notifies the listeners at the end of a composition even if the text hasn't changed, because only then may they
    // remove invalid characters.
    if (endsComposing || textWithComposition() != oldText) NotifyChanged(), placeCaret();
}

void InputField::MoveCaret(size_t position, bool extendsSelection) {
    caretPosition_ = position, caretMoveTime_ = Clock::realTime;
    if (!extendsSelection) selectionStart_ = position;
}

void InputField::HandleKey(Key key, bool isControlHeld, bool isShiftHeld) {
    const bool hasSelection = caretPosition_ != selectionStart_;
    auto copySelection = [&] {
        if (hasSelection && !isPassword)
            Device::SetClipboard(
                text_.substr(std::min(caretPosition_, selectionStart_),
                             std::max(caretPosition_, selectionStart_) - std::min(caretPosition_, selectionStart_)));
    };
    switch (key) {
        case Key::Left:
            // With a selection and no Shift, the arrow keys jump to its edge instead of moving by
            // a character: if bytes 1 to 3 are selected, Left goes to 1 and Right to 3.
            return MoveCaret(hasSelection && !isShiftHeld ? std::min(caretPosition_, selectionStart_)
                                                          : PreviousCharacterStart(text_, caretPosition_),
                             isShiftHeld);
        case Key::Right:
            return MoveCaret(hasSelection && !isShiftHeld ? std::max(caretPosition_, selectionStart_)
                                                          : NextCharacterStart(text_, caretPosition_),
                             isShiftHeld);
        case Key::Home: return MoveCaret(0, isShiftHeld);
        case Key::End: return MoveCaret(text_.size(), isShiftHeld);
        case Key::Backspace:
            // Selects the previous character, so that replacing the selection with nothing deletes
            // it. At the start of the text the selection stays empty and nothing changes.
            if (!hasSelection) selectionStart_ = PreviousCharacterStart(text_, caretPosition_);
            return ReplaceSelection("");
        case Key::Delete:
            if (!hasSelection) selectionStart_ = NextCharacterStart(text_, caretPosition_);
            return ReplaceSelection("");
        case Key::Return: return onEnterKey.IsEmpty() ? Canvas::Get().Select(nullptr) : onEnterKey();
        case Key::Tab: return onTabKey(isShiftHeld);
        case Key::A:
            // Passes true so that MoveCaret() leaves the start of the selection at 0.
            if (isControlHeld) selectionStart_ = 0, MoveCaret(text_.size(), true);
            return;
        case Key::C:
            if (isControlHeld) copySelection();
            return;
        case Key::X:
            if (isControlHeld) copySelection(), ReplaceSelection("");
            return;
        case Key::V:
            if (isControlHeld) ReplaceSelection(Device::Clipboard());
            return;
        default: return;
    }
}

void InputField::OnType(const Input& input) {
    // Read before ReplaceSelection() can end the composition, so that the key that confirmed it
    // isn't also handled below, for example as Enter.
    const bool wasComposing = isComposing();
    // A change of the composition is enough, since it can be cancelled without any text being
    // typed.
    if (!input.typedText.empty() || input.composition != composition_)
        ReplaceSelection(input.typedText, input.composition);
    const bool isControlHeld = input.IsHeld(Key::LeftControl) || input.IsHeld(Key::RightControl);
    const bool isShiftHeld = input.IsHeld(Key::LeftShift) || input.IsHeld(Key::RightShift);
    if (isComposing() || wasComposing) return;  // during composition, the input method handles the keys
    // Enter or Tab can take the focus away, and the remaining keystrokes must then not edit this
    // field.
    for (size_t i = 0; i < input.keystrokes.size() && isTyping_; ++i) {
        const Key key = input.keystrokes[i];
        const bool ignoresRepeats = key == Key::Return || key == Key::Tab;
        if (!ignoresRepeats || input.WasPressed(key)) HandleKey(key, isControlHeld, isShiftHeld);
    }
}

void InputField::OnDown(const Pointer& pointer) {
    Selectable::OnDown(pointer);
    if (!isTyping_) return;
    // The caret object scrolls together with the label, so its transform already accounts for
    // scrollOffset_.
    const float touchX = labelToScreen_.ApplyInverse(pointer.position).x;
    size_t nearestPosition = 0;
    // Tests each character boundary including the end, so the loop is left only after the
    // comparison. With boundaries at 0, 10 and 20, a touch at 14 chooses the one at 10; on a tie
    // the earlier one stays.
    for (size_t position = 0;; position = NextCharacterStart(text_, position)) {
        if (std::abs(CharacterX(position) - touchX) < std::abs(CharacterX(nearestPosition) - touchX))
            nearestPosition = position;
        if (position >= text_.size()) break;
    }
    MoveCaret(nearestPosition, false);
}

void InputField::OnSelect() {
    Selectable::OnSelect();
    if (!IsUsable()) return;
    isTyping_ = true;
    MoveCaret(text_.size(), false);
    StartTyping(DrawContext{Canvas::Get(), labelToScreen_, labelRect_, {}}.ScreenRect());
    onSelected();
}

void InputField::OnDeselect() {
    Selectable::OnDeselect();
    // Clears the flag before any listener runs, so that deselecting again from a listener doesn't
    // report the end twice.
    if (!std::exchange(isTyping_, false)) return;
    StopTyping();
    // Keeps the text that was still being composed, because the player could already see it.
    if (isComposing()) ReplaceSelection(composition_);
    onDeselected();
    if (auto action = endAction) action();
    // Passes a copy, so that a listener can set the text without changing what the next one
    // receives.
    onEnded(std::string(text_));
}

void InputField::OnDisabled() {
    Selectable::OnDisabled();
    if (isTyping_ && Canvas::Exists()) Canvas::Get().Select(nullptr);
}

std::string InputField::ShownText() const {
    std::string shownText = text_;
    if (isPassword) {
        shownText.clear();
        for (char byte : text_)
            if (StartsCharacter(byte)) shownText += kPasswordDot;
    }
    return shownText.insert(ToShownPosition(caretPosition_), composition_);
}

size_t InputField::ToShownPosition(size_t position) const {
    // Counts the characters before the position, each shown as a dot of three bytes. In "aéb",
    // position 3 follows two characters and becomes 6.
    return !isPassword ? position : 3 * std::count_if(text_.begin(), text_.begin() + position, StartsCharacter);
}

float InputField::CharacterX(size_t position) const {
    // Positions behind the caret are shifted by the composition, but the caret's own position
    // marks its start. With the caret at 2 and a composition of 3 bytes, position 3 becomes 6 and
    // position 2 stays.
    return ShownCharacterX(ToShownPosition(position) + (position > caretPosition_ ? composition_.size() : 0));
}

float InputField::ShownCharacterX(size_t position) const {
    Text* hintText = placeholder && placeholder->visible ? placeholder->Get<Text>() : nullptr;
    // While the field is empty, the caret is placed at the start of the hint.
    Text& text = hintText && !hintText->text.empty() ? *hintText : *label;
    const TextLayout& layout = text.GetLayout();
    if (layout.lines.empty()) return 0;
    float endX = 0;
    // Uses the left edge of the first glyph at or after the position, or the right edge of the
    // last glyph if there is none.
    for (auto& glyph : layout.glyphs) {
        if (glyph.textOffset >= position) return text.LinePosition(layout, 0, labelRect_).x + glyph.position.x;
        endX = glyph.position.x + glyph.advance;
    }
    return text.LinePosition(layout, 0, labelRect_).x + endX;
}

void InputField::Draw(DrawContext& context) {
    // The label needs the new text before the widths and caret positions below are measured.
    if (std::string shownText = ShownText(); label->text != shownText) label->text = std::move(shownText);
    if (placeholder) placeholder->visible = label->text.empty();
    if (frame) frame->visible = isTyping_;
    // Scrolls text that is wider than the field, so that the caret stays visible.
    const float visibleWidth = SizeOf(label->object()).x, caretX = CharacterX(caretPosition_) - labelRect_.min.x;
    const float compositionEndX =
        ShownCharacterX(ToShownPosition(caretPosition_) + composition_.size()) - labelRect_.min.x;
    // Moves the text no further than necessary. In a field 100 wide, a caret at 130 scrolls by 30,
    // and when it returns to 20 the offset falls to 20. The outer maximum gives priority to the
    // end of a composition that is wider than the field.
    if (!isTyping_ || label->PreferredWidth() <= visibleWidth) scrollOffset_ = 0;
    else scrollOffset_ = std::max(std::min(scrollOffset_, caretX), compositionEndX - visibleWidth);
    label->object().box.pos = labelPosition_ - Vec2{scrollOffset_, 0};
    if (caretObject_) caretObject_->box.pos = label->object().box.pos;
    Selectable::Draw(context);
}

}
