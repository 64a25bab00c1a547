#include "host/canvas/input_field.h"

#include "foundation/text/utf8.h"
#include "host/device/device.h"
#include "host/draw/art.h"

namespace velmorine::host {

static constexpr const char* kDot = "\u25CF";
static bool StartsLetter(char byte) { return (byte & 0xC0) != 0x80; }

static size_t Before(const std::string& text, size_t at) {
    while (at > 0 && !StartsLetter(text[--at])) {}
    return at;
}
static size_t After(const std::string& text, size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && !StartsLetter(text[at])) ++at;
    return at;
}

// Draws the caret and the selection. It has the label's position and size, so both use the same coordinates.
class InputField::Caret : public Component {
public:
    Ref<InputField> field;
    void Draw(Place& place) override {
        if (!field) return;
        field->toScreen_ = place.toScreen, field->rect_ = place.rect;
        if (!field->typing_) return;
        const float height = field->label->fontSize * 1.3f, middle = place.rect.center().y;
        auto fill = [&](float from, float to, float bottom, float top, Color color) {
            const Sprite& white = Art("white");
            const Vec2 shift = field->caretOffset;
            place.Quad({Vec2{from, bottom} + shift, Vec2{to, top} + shift}, white, white.uv, color);
        };
        Color color = field->caretColor;
        const float caret = field->ShownX(field->caret_), composed = field->composing_.size();
        if (composed > 0) {
            const float end = field->XOfShown(field->ShownByte(field->caret_) + composed);
            fill(caret, end, middle - height / 2, middle - height / 2 + 2, color);
            return;
        }
        if (std::fmod(Clock::real - field->moved_, 1) < 0.55)
            fill(caret, caret + 2, middle - height / 2, middle + height / 2, color);
        const float mark = field->ShownX(field->mark_);
        color.a *= 0.35f;
        if (mark != caret)
            fill(std::min(mark, caret), std::max(mark, caret), middle - height / 2, middle + height / 2, color);
    }
    static void Fields(auto& f) { Component::Fields(f); }
};

void InputField::Created() {
    label->rich = label->wrap = false;
    home_ = label->object().box.pos;
    auto caret = std::make_unique<SceneObject>();
    caret->name = object().name + " Input Caret";
    caret->box = label->object().box;
    caret->Add<Caret>([this](Caret& part) { part.field = this; });
    caretObject_ = label->object().parent()->Adopt(std::move(caret));
}

static std::string InOneLine(std::string text) {
    std::erase_if(text, [](unsigned char byte) { return byte < ' '; });
    return text;
}

void InputField::SetQuietly(std::string text) {
    text = InOneLine(std::move(text));
    while (limit > 0 && int(Utf16Length(text)) > limit) text.resize(Before(text, text.size()));
    text_ = std::move(text);
    caret_ = std::min(caret_, text_.size()), mark_ = std::min(mark_, text_.size());
    while (caret_ > 0 && caret_ < text_.size() && !StartsLetter(text_[caret_])) --caret_;
    while (mark_ > 0 && mark_ < text_.size() && !StartsLetter(text_[mark_])) --mark_;
}

void InputField::Set(std::string text) {
    const std::string before = written();
    SetQuietly(std::move(text));
    if (written() != before) Tell();
}

void InputField::Tell() {
    const std::string now = written();  // a copy, because a listener may change the text
    if (auto call = change) call();
    changed(now);
}

std::string InputField::With(std::string typed) const {
    const size_t from = std::min(caret_, mark_), to = std::max(caret_, mark_);
    const std::string kept = text_.substr(0, from) + text_.substr(to);
    typed = InOneLine(std::move(typed));
    while (limit > 0 && !typed.empty() && int(Utf16Length(kept + typed)) > limit)
        typed.resize(Before(typed, typed.size()));
    return text_.substr(0, from) + typed + text_.substr(to);
}

void InputField::Type(const std::string& typed, std::string composing) {
    const std::string before = written(), behind = text_.substr(std::max(caret_, mark_));
    const auto placeCaret = [&] { MoveCaret(text_.ends_with(behind) ? text_.size() - behind.size() : caret_, false); };
    SetQuietly(With(typed)), placeCaret();
    const bool isPutTogether = isComposing() && composing.empty();
    composing_ = std::move(composing);
    // Listeners may remove characters, but not while they are still being composed. So they are also called when that
    // ends.
    if (isPutTogether || written() != before) Tell(), placeCaret();
}

void InputField::MoveCaret(size_t to, bool marks) {
    caret_ = to, moved_ = Clock::real;
    if (!marks) mark_ = to;
}

void InputField::Press(Key key, bool control, bool shift) {
    const bool marked = caret_ != mark_;
    auto copy = [&] {
        if (marked && !hidden)
            Device::SetClipboard(
                text_.substr(std::min(caret_, mark_), std::max(caret_, mark_) - std::min(caret_, mark_)));
    };
    switch (key) {
        case Key::Left: return MoveCaret(marked && !shift ? std::min(caret_, mark_) : Before(text_, caret_), shift);
        case Key::Right: return MoveCaret(marked && !shift ? std::max(caret_, mark_) : After(text_, caret_), shift);
        case Key::Home: return MoveCaret(0, shift);
        case Key::End: return MoveCaret(text_.size(), shift);
        case Key::Backspace:
            if (!marked) mark_ = Before(text_, caret_);
            return Type("");
        case Key::Delete:
            if (!marked) mark_ = After(text_, caret_);
            return Type("");
        case Key::Return: return entered.Empty() ? Canvas::Get().Select(nullptr) : entered();
        case Key::Tab: return tabbed(shift);
        case Key::A:
            if (control) mark_ = 0, MoveCaret(text_.size(), true);
            return;
        case Key::C:
            if (control) copy();
            return;
        case Key::X:
            if (control) copy(), Type("");
            return;
        case Key::V:
            if (control) Type(Device::Clipboard());
            return;
        default: return;
    }
}

void InputField::OnType(const Input& input) {
    const bool composed = isComposing();
    if (!input.typed.empty() || input.composing != composing_) Type(input.typed, input.composing);
    const bool control = input.Held(Key::LeftControl) || input.Held(Key::RightControl);
    const bool shift = input.Held(Key::LeftShift) || input.Held(Key::RightShift);
    if (isComposing() || composed) return;  // the input method handles the keys
    for (size_t i = 0; i < input.strokes.size() && typing_; ++i) {
        const Key key = input.strokes[i];
        const bool leadsOn = key == Key::Return || key == Key::Tab;  // these keys don't repeat while they are held
        if (!leadsOn || input.Down(key)) Press(key, control, shift);
    }
}

void InputField::OnDown(const Pointer& pointer) {
    Selectable::OnDown(pointer);
    if (!typing_) return;
    const float x = toScreen_.Back(pointer.at).x;
    size_t nearest = 0;
    for (size_t at = 0;; at = After(text_, at)) {
        if (std::abs(ShownX(at) - x) < std::abs(ShownX(nearest) - x)) nearest = at;
        if (at >= text_.size()) break;
    }
    MoveCaret(nearest, false);
}

void InputField::OnSelect() {
    Selectable::OnSelect();
    if (!IsUsable()) return;
    typing_ = true;
    MoveCaret(text_.size(), false);
    StartTyping(Place{Canvas::Get(), toScreen_, rect_, {}}.OnScreen());
    selected();
}

void InputField::OnDeselect() {
    Selectable::OnDeselect();
    if (!std::exchange(typing_, false)) return;
    StopTyping();
    if (isComposing()) Type(composing_);  // keeps the unfinished text, which was already visible
    deselected();
    if (auto call = end) call();
    ended(std::string(text_));
}

void InputField::Disabled() {
    Selectable::Disabled();
    if (typing_ && Canvas::Exists()) Canvas::Get().Select(nullptr);
}

std::string InputField::Shown() const {
    std::string shown = text_;
    if (hidden) {
        shown.clear();
        for (char byte : text_)
            if (StartsLetter(byte)) shown += kDot;
    }
    return shown.insert(ShownByte(caret_), composing_);
}

size_t InputField::ShownByte(size_t byte) const {
    return !hidden ? byte : 3 * std::count_if(text_.begin(), text_.begin() + byte, StartsLetter);
}

float InputField::ShownX(size_t byte) const {
    return XOfShown(ShownByte(byte) + (byte > caret_ ? composing_.size() : 0));
}

float InputField::XOfShown(size_t byte) const {
    Text* hint = placeholder && placeholder->visible ? placeholder->Get<Text>() : nullptr;
    Text& text = hint && !hint->text.empty() ? *hint : *label;  // if there is a hint, the caret is at its start
    const TextLayout& layout = text.Lines();
    if (layout.lines.empty()) return 0;
    float x = 0;
    for (auto& glyph : layout.glyphs) {
        if (glyph.byte >= byte) return text.PositionOf(layout, 0, rect_).x + glyph.at.x;
        x = glyph.at.x + glyph.advance;
    }
    return text.PositionOf(layout, 0, rect_).x + x;
}

void InputField::Draw(Place& place) {
    if (std::string shown = Shown(); label->text != shown) label->text = std::move(shown);
    if (placeholder) placeholder->visible = label->text.empty();
    if (frame) frame->visible = typing_;
    // Text that is wider than the field scrolls to keep the caret visible, as well as text that is being composed, or
    // at least its end.
    const float room = SizeOf(label->object()).x, caret = ShownX(caret_) - rect_.min.x;
    const float end = XOfShown(ShownByte(caret_) + composing_.size()) - rect_.min.x;
    if (!typing_ || label->PreferredWidth() <= room) scrolled_ = 0;
    else scrolled_ = std::max(std::min(scrolled_, caret), end - room);
    label->object().box.pos = home_ - Vec2{scrolled_, 0};
    if (caretObject_) caretObject_->box.pos = label->object().box.pos;
    Selectable::Draw(place);
}

}
