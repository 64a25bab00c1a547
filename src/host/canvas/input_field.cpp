#include "host/canvas/input_field.h"

#include "foundation/text/utf8.h"
#include "host/device/device.h"
#include "host/draw/art.h"

namespace velmorine::host {

static constexpr const char* kPasswordDot = "\u25CF";
static bool StartsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

static size_t PreviousCharacter(const std::string& text, size_t position) {
    while (position > 0 && !StartsCharacter(text[--position])) {}
    return position;
}
static size_t NextCharacter(const std::string& text, size_t position) {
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
        field->labelToScreen_ = context.toScreen, field->labelRect_ = context.rect;
        if (!field->isTyping_) return;
        const float lineHeight = field->label->fontSize * 1.3f, centerY = context.rect.center().y;
        auto drawRect = [&](float left, float right, float bottom, float top, Color color) {
            const Sprite& sprite = GetArt("white");
            const Vec2 offset = field->caretOffset;
            context.DrawQuad({Vec2{left, bottom} + offset, Vec2{right, top} + offset}, sprite, sprite.uv, color);
        };
        Color color = field->caretColor;
        const float caretX = field->CharacterX(field->caret_), composingLength = field->composing_.size();
        if (composingLength > 0) {
            const float composingEnd = field->ShownCharacterX(field->ToShownByte(field->caret_) + composingLength);
            drawRect(caretX, composingEnd, centerY - lineHeight / 2, centerY - lineHeight / 2 + 2, color);
            return;
        }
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
    label->rich = label->wrap = false;
    labelPosition_ = label->object().box.pos;
    auto caret = std::make_unique<SceneObject>();
    caret->name = object().name + " Input Caret";
    caret->box = label->object().box;
    caret->Add<Caret>([this](Caret& component) { component.field = this; });
    caretObject_ = label->object().parent()->AddChild(std::move(caret));
}

static std::string RemoveControlCharacters(std::string text) {
    std::erase_if(text, [](unsigned char byte) { return byte < ' '; });
    return text;
}

void InputField::SetWithoutNotifying(std::string text) {
    text = RemoveControlCharacters(std::move(text));
    while (limit > 0 && int(Utf16Length(text)) > limit) text.resize(PreviousCharacter(text, text.size()));
    text_ = std::move(text);
    caret_ = std::min(caret_, text_.size()), selectionStart_ = std::min(selectionStart_, text_.size());
    while (caret_ > 0 && caret_ < text_.size() && !StartsCharacter(text_[caret_])) --caret_;
    while (selectionStart_ > 0 && selectionStart_ < text_.size() && !StartsCharacter(text_[selectionStart_]))
        --selectionStart_;
}

void InputField::Set(std::string text) {
    const std::string oldText = textWithComposition();
    SetWithoutNotifying(std::move(text));
    if (textWithComposition() != oldText) NotifyChanged();
}

void InputField::NotifyChanged() {
    const std::string newText = textWithComposition();  // a copy, because a listener may change the text
    if (auto action = changeAction) action();
    changed(newText);
}

std::string InputField::TextAfterTyping(std::string typed) const {
    const size_t start = std::min(caret_, selectionStart_), end = std::max(caret_, selectionStart_);
    const std::string unselected = text_.substr(0, start) + text_.substr(end);
    typed = RemoveControlCharacters(std::move(typed));
    while (limit > 0 && !typed.empty() && int(Utf16Length(unselected + typed)) > limit)
        typed.resize(PreviousCharacter(typed, typed.size()));
    return text_.substr(0, start) + typed + text_.substr(end);
}

void InputField::ReplaceSelection(const std::string& typed, std::string composing) {
    const std::string oldText = textWithComposition(),
                      textAfterSelection = text_.substr(std::max(caret_, selectionStart_));
    const auto placeCaret = [&] {
        MoveCaret(text_.ends_with(textAfterSelection) ? text_.size() - textAfterSelection.size() : caret_, false);
    };
    SetWithoutNotifying(TextAfterTyping(typed)), placeCaret();
    const bool endsComposing = isComposing() && composing.empty();
    composing_ = std::move(composing);
    // Listeners may remove invalid characters, but must not do so during composition. So they are called again when it
    // ends.
    if (endsComposing || textWithComposition() != oldText) NotifyChanged(), placeCaret();
}

void InputField::MoveCaret(size_t position, bool extendsSelection) {
    caret_ = position, caretMoveTime_ = Clock::realTime;
    if (!extendsSelection) selectionStart_ = position;
}

void InputField::HandleKey(Key key, bool isControlHeld, bool isShiftHeld) {
    const bool hasSelection = caret_ != selectionStart_;
    auto copySelection = [&] {
        if (hasSelection && !hidden)
            Device::SetClipboard(text_.substr(std::min(caret_, selectionStart_),
                                              std::max(caret_, selectionStart_) - std::min(caret_, selectionStart_)));
    };
    switch (key) {
        case Key::Left:
            return MoveCaret(
                hasSelection && !isShiftHeld ? std::min(caret_, selectionStart_) : PreviousCharacter(text_, caret_),
                isShiftHeld);
        case Key::Right:
            return MoveCaret(
                hasSelection && !isShiftHeld ? std::max(caret_, selectionStart_) : NextCharacter(text_, caret_),
                isShiftHeld);
        case Key::Home: return MoveCaret(0, isShiftHeld);
        case Key::End: return MoveCaret(text_.size(), isShiftHeld);
        case Key::Backspace:
            if (!hasSelection) selectionStart_ = PreviousCharacter(text_, caret_);
            return ReplaceSelection("");
        case Key::Delete:
            if (!hasSelection) selectionStart_ = NextCharacter(text_, caret_);
            return ReplaceSelection("");
        case Key::Return: return entered.Empty() ? Canvas::Get().Select(nullptr) : entered();
        case Key::Tab: return tabbed(isShiftHeld);
        case Key::A:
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
    const bool wasComposing = isComposing();
    if (!input.typed.empty() || input.composing != composing_) ReplaceSelection(input.typed, input.composing);
    const bool isControlHeld = input.Held(Key::LeftControl) || input.Held(Key::RightControl);
    const bool isShiftHeld = input.Held(Key::LeftShift) || input.Held(Key::RightShift);
    if (isComposing() || wasComposing) return;  // during composition, the input method handles the keys
    for (size_t i = 0; i < input.strokes.size() && isTyping_; ++i) {
        const Key key = input.strokes[i];
        const bool ignoresRepeats = key == Key::Return || key == Key::Tab;
        if (!ignoresRepeats || input.Down(key)) HandleKey(key, isControlHeld, isShiftHeld);
    }
}

void InputField::OnDown(const Pointer& pointer) {
    Selectable::OnDown(pointer);
    if (!isTyping_) return;
    const float touchX = labelToScreen_.ApplyInverse(pointer.position).x;
    size_t nearestByte = 0;
    for (size_t position = 0;; position = NextCharacter(text_, position)) {
        if (std::abs(CharacterX(position) - touchX) < std::abs(CharacterX(nearestByte) - touchX))
            nearestByte = position;
        if (position >= text_.size()) break;
    }
    MoveCaret(nearestByte, false);
}

void InputField::OnSelect() {
    Selectable::OnSelect();
    if (!IsUsable()) return;
    isTyping_ = true;
    MoveCaret(text_.size(), false);
    StartTyping(DrawContext{Canvas::Get(), labelToScreen_, labelRect_, {}}.ScreenRect());
    selected();
}

void InputField::OnDeselect() {
    Selectable::OnDeselect();
    if (!std::exchange(isTyping_, false)) return;
    StopTyping();
    // Keeps the text that was still being composed, because the player could already see it.
    if (isComposing()) ReplaceSelection(composing_);
    deselected();
    if (auto action = endAction) action();
    ended(std::string(text_));
}

void InputField::OnDisabled() {
    Selectable::OnDisabled();
    if (isTyping_ && Canvas::Exists()) Canvas::Get().Select(nullptr);
}

std::string InputField::ShownText() const {
    std::string shownText = text_;
    if (hidden) {
        shownText.clear();
        for (char byte : text_)
            if (StartsCharacter(byte)) shownText += kPasswordDot;
    }
    return shownText.insert(ToShownByte(caret_), composing_);
}

size_t InputField::ToShownByte(size_t byte) const {
    return !hidden ? byte : 3 * std::count_if(text_.begin(), text_.begin() + byte, StartsCharacter);
}

float InputField::CharacterX(size_t byte) const {
    return ShownCharacterX(ToShownByte(byte) + (byte > caret_ ? composing_.size() : 0));
}

float InputField::ShownCharacterX(size_t byte) const {
    Text* hintText = placeholder && placeholder->visible ? placeholder->Get<Text>() : nullptr;
    // While the field is empty, the caret is placed at the start of the hint.
    Text& text = hintText && !hintText->text.empty() ? *hintText : *label;
    const TextLayout& layout = text.GetLayout();
    if (layout.lines.empty()) return 0;
    float endX = 0;
    for (auto& glyph : layout.glyphs) {
        if (glyph.byte >= byte) return text.LinePosition(layout, 0, labelRect_).x + glyph.at.x;
        endX = glyph.at.x + glyph.advance;
    }
    return text.LinePosition(layout, 0, labelRect_).x + endX;
}

void InputField::Draw(DrawContext& context) {
    if (std::string shownText = ShownText(); label->text != shownText) label->text = std::move(shownText);
    if (placeholder) placeholder->visible = label->text.empty();
    if (frame) frame->visible = isTyping_;
    // Scrolls text that is wider than the field, so that the caret stays visible.
    const float visibleWidth = SizeOf(label->object()).x, caretX = CharacterX(caret_) - labelRect_.min.x;
    const float composingEnd = ShownCharacterX(ToShownByte(caret_) + composing_.size()) - labelRect_.min.x;
    if (!isTyping_ || label->PreferredWidth() <= visibleWidth) scrollOffset_ = 0;
    else scrollOffset_ = std::max(std::min(scrollOffset_, caretX), composingEnd - visibleWidth);
    label->object().box.pos = labelPosition_ - Vec2{scrollOffset_, 0};
    if (caretObject_) caretObject_->box.pos = label->object().box.pos;
    Selectable::Draw(context);
}

}
