#include "host/canvas/input_field.h"

#include "foundation/text/utf8.h"
#include "host/device/device.h"
#include "host/draw/art.h"

namespace velmorine::host {

static constexpr const char* kDot = "\u25CF";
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
        const float height = field->label->fontSize * 1.3f, middle = context.rect.center().y;
        auto drawRect = [&](float from, float to, float bottom, float top, Color color) {
            const Sprite& sprite = Art("white");
            const Vec2 shift = field->caretOffset;
            context.DrawQuad({Vec2{from, bottom} + shift, Vec2{to, top} + shift}, sprite, sprite.uv, color);
        };
        Color color = field->caretColor;
        const float caretX = field->TextX(field->caret_), composingLength = field->composing_.size();
        if (composingLength > 0) {
            const float composingEnd = field->ShownTextX(field->ToShownByte(field->caret_) + composingLength);
            drawRect(caretX, composingEnd, middle - height / 2, middle - height / 2 + 2, color);
            return;
        }
        if (std::fmod(Clock::real - field->caretMoveTime_, 1) < 0.55)
            drawRect(caretX, caretX + 2, middle - height / 2, middle + height / 2, color);
        const float selectionX = field->TextX(field->selectionStart_);
        color.a *= 0.35f;
        if (selectionX != caretX)
            drawRect(std::min(selectionX, caretX), std::max(selectionX, caretX), middle - height / 2,
                     middle + height / 2, color);
    }
    static void Fields(auto& field) { Component::Fields(field); }
};

void InputField::Created() {
    label->rich = label->wrap = false;
    labelPosition_ = label->object().box.pos;
    auto caret = std::make_unique<SceneObject>();
    caret->name = object().name + " Input Caret";
    caret->box = label->object().box;
    caret->Add<Caret>([this](Caret& component) { component.field = this; });
    caretObject_ = label->object().parent()->Adopt(std::move(caret));
}

static std::string RemoveControlCharacters(std::string text) {
    std::erase_if(text, [](unsigned char byte) { return byte < ' '; });
    return text;
}

void InputField::SetQuietly(std::string text) {
    text = RemoveControlCharacters(std::move(text));
    while (limit > 0 && int(Utf16Length(text)) > limit) text.resize(PreviousCharacter(text, text.size()));
    text_ = std::move(text);
    caret_ = std::min(caret_, text_.size()), selectionStart_ = std::min(selectionStart_, text_.size());
    while (caret_ > 0 && caret_ < text_.size() && !StartsCharacter(text_[caret_])) --caret_;
    while (selectionStart_ > 0 && selectionStart_ < text_.size() && !StartsCharacter(text_[selectionStart_]))
        --selectionStart_;
}

void InputField::Set(std::string text) {
    const std::string oldText = written();
    SetQuietly(std::move(text));
    if (written() != oldText) NotifyChanged();
}

void InputField::NotifyChanged() {
    const std::string newText = written();  // a copy, because a listener may change the text
    if (auto callback = change) callback();
    changed(newText);
}

std::string InputField::TextWith(std::string typed) const {
    const size_t start = std::min(caret_, selectionStart_), end = std::max(caret_, selectionStart_);
    const std::string unselected = text_.substr(0, start) + text_.substr(end);
    typed = RemoveControlCharacters(std::move(typed));
    while (limit > 0 && !typed.empty() && int(Utf16Length(unselected + typed)) > limit)
        typed.resize(PreviousCharacter(typed, typed.size()));
    return text_.substr(0, start) + typed + text_.substr(end);
}

void InputField::ReplaceSelection(const std::string& typed, std::string composing) {
    const std::string oldText = written(), textBehind = text_.substr(std::max(caret_, selectionStart_));
    const auto placeCaret = [&] {
        MoveCaret(text_.ends_with(textBehind) ? text_.size() - textBehind.size() : caret_, false);
    };
    SetQuietly(TextWith(typed)), placeCaret();
    const bool endsComposing = isComposing() && composing.empty();
    composing_ = std::move(composing);
    // Listeners may remove invalid characters, but must not do so during composition. So they are called again when it
    // ends.
    if (endsComposing || written() != oldText) NotifyChanged(), placeCaret();
}

void InputField::MoveCaret(size_t position, bool selects) {
    caret_ = position, caretMoveTime_ = Clock::real;
    if (!selects) selectionStart_ = position;
}

void InputField::HandleKey(Key key, bool control, bool shift) {
    const bool hasSelection = caret_ != selectionStart_;
    auto copySelection = [&] {
        if (hasSelection && !hidden)
            Device::SetClipboard(text_.substr(std::min(caret_, selectionStart_),
                                              std::max(caret_, selectionStart_) - std::min(caret_, selectionStart_)));
    };
    switch (key) {
        case Key::Left:
            return MoveCaret(
                hasSelection && !shift ? std::min(caret_, selectionStart_) : PreviousCharacter(text_, caret_), shift);
        case Key::Right:
            return MoveCaret(hasSelection && !shift ? std::max(caret_, selectionStart_) : NextCharacter(text_, caret_),
                             shift);
        case Key::Home: return MoveCaret(0, shift);
        case Key::End: return MoveCaret(text_.size(), shift);
        case Key::Backspace:
            if (!hasSelection) selectionStart_ = PreviousCharacter(text_, caret_);
            return ReplaceSelection("");
        case Key::Delete:
            if (!hasSelection) selectionStart_ = NextCharacter(text_, caret_);
            return ReplaceSelection("");
        case Key::Return: return entered.Empty() ? Canvas::Get().Select(nullptr) : entered();
        case Key::Tab: return tabbed(shift);
        case Key::A:
            if (control) selectionStart_ = 0, MoveCaret(text_.size(), true);
            return;
        case Key::C:
            if (control) copySelection();
            return;
        case Key::X:
            if (control) copySelection(), ReplaceSelection("");
            return;
        case Key::V:
            if (control) ReplaceSelection(Device::Clipboard());
            return;
        default: return;
    }
}

void InputField::OnType(const Input& input) {
    const bool wasComposing = isComposing();
    if (!input.typed.empty() || input.composing != composing_) ReplaceSelection(input.typed, input.composing);
    const bool control = input.Held(Key::LeftControl) || input.Held(Key::RightControl);
    const bool shift = input.Held(Key::LeftShift) || input.Held(Key::RightShift);
    if (isComposing() || wasComposing) return;  // during composition, the input method handles the keys
    for (size_t i = 0; i < input.strokes.size() && isTyping_; ++i) {
        const Key key = input.strokes[i];
        const bool ignoresRepeats = key == Key::Return || key == Key::Tab;
        if (!ignoresRepeats || input.Down(key)) HandleKey(key, control, shift);
    }
}

void InputField::OnDown(const Pointer& pointer) {
    Selectable::OnDown(pointer);
    if (!isTyping_) return;
    const float x = labelToScreen_.ApplyInverse(pointer.at).x;
    size_t nearest = 0;
    for (size_t position = 0;; position = NextCharacter(text_, position)) {
        if (std::abs(TextX(position) - x) < std::abs(TextX(nearest) - x)) nearest = position;
        if (position >= text_.size()) break;
    }
    MoveCaret(nearest, false);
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
    if (auto callback = end) callback();
    ended(std::string(text_));
}

void InputField::Disabled() {
    Selectable::Disabled();
    if (isTyping_ && Canvas::Exists()) Canvas::Get().Select(nullptr);
}

std::string InputField::ShownText() const {
    std::string shown = text_;
    if (hidden) {
        shown.clear();
        for (char byte : text_)
            if (StartsCharacter(byte)) shown += kDot;
    }
    return shown.insert(ToShownByte(caret_), composing_);
}

size_t InputField::ToShownByte(size_t byte) const {
    return !hidden ? byte : 3 * std::count_if(text_.begin(), text_.begin() + byte, StartsCharacter);
}

float InputField::TextX(size_t byte) const {
    return ShownTextX(ToShownByte(byte) + (byte > caret_ ? composing_.size() : 0));
}

float InputField::ShownTextX(size_t byte) const {
    Text* hintText = placeholder && placeholder->visible ? placeholder->Get<Text>() : nullptr;
    // While the field is empty, the caret is placed at the start of the hint.
    Text& text = hintText && !hintText->text.empty() ? *hintText : *label;
    const TextLayout& layout = text.Lines();
    if (layout.lines.empty()) return 0;
    float x = 0;
    for (auto& glyph : layout.glyphs) {
        if (glyph.byte >= byte) return text.PositionOf(layout, 0, labelRect_).x + glyph.at.x;
        x = glyph.at.x + glyph.advance;
    }
    return text.PositionOf(layout, 0, labelRect_).x + x;
}

void InputField::Draw(DrawContext& context) {
    if (std::string shown = ShownText(); label->text != shown) label->text = std::move(shown);
    if (placeholder) placeholder->visible = label->text.empty();
    if (frame) frame->visible = isTyping_;
    // Scrolls text that is wider than the field, so that the caret stays visible.
    const float visibleWidth = SizeOf(label->object()).x, caretX = TextX(caret_) - labelRect_.min.x;
    const float composingEnd = ShownTextX(ToShownByte(caret_) + composing_.size()) - labelRect_.min.x;
    if (!isTyping_ || label->PreferredWidth() <= visibleWidth) scrollOffset_ = 0;
    else scrollOffset_ = std::max(std::min(scrollOffset_, caretX), composingEnd - visibleWidth);
    label->object().box.pos = labelPosition_ - Vec2{scrollOffset_, 0};
    if (caretObject_) caretObject_->box.pos = label->object().box.pos;
    Selectable::Draw(context);
}

}
