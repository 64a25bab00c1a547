/*
 * Turns a number into a row of digit images. Redraw() derives the digits and leading zeros, which
 * together give Count(), and then updates the digits, the alignment, the separators and the sign.
 * This order matters: the later steps depend on Count(), and the sign is placed relative to
 * `alignBase`, which the alignment moves.
 */
#include "engine_ext/widgets/number_box.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

using host::Graphic, UIExtension::Activate;

static float GraphicWidth(const Graphic* graphic) { return graphic ? UIExtension::GetWidth(&graphic->object()) : 0; }

float AlignedBox::GetWidth(int index) const {
    return size_t(index) < elements.size() ? GraphicWidth(elements[index]) : 0;
}

float AlignedBox::ActualWidth() const {
    float width = spacing * std::max(Count() - 1, 0);
    for (int i = 0; i < Count(); ++i) width += GetWidth(i);
    return width;
}

void AlignedBox::UpdateAlignment() {
    if (align_ == AlignType::Fixed || !alignBase) return;
    const float freeWidth = UIExtension::GetWidth(&object()) - ActualWidth();
    // The row extends leftwards from its right end. With a box 100 wide and a row of 60,
    // `alignBase` goes to -40 for Left, -20 for Center and 0 for Right.
    alignBase->box.pos.x = align_ == AlignType::Left ? -freeWidth : align_ == AlignType::Center ? -freeWidth / 2 : 0;
}

void AlignedBox::OnEnabledChanged() {
    for (int i = 0; i < std::min<int>(Count(), elements.size()); ++i) Activate(elements[i], enabled);
}

Graphic* NumberBox::SelectedSignObject() const {
    return size_t(selectedSign_) < signs.size() ? static_cast<Graphic*>(signs[selectedSign_]) : nullptr;
}

float NumberBox::ActualWidth() const {
    if (Count() < 1) return 0;
    float width = Count() * GetWidth(0) + spacing * (Count() - 1);
    // The integer division counts the visible separators: with a term of 3, three digits give 2 /
    // 3 = 0 and four give 3 / 3 = 1.
    if (!commas.empty() && commaVisibleTerm > 0)
        width += (Count() - 1) / commaVisibleTerm * (GraphicWidth(commas[0]) + commaSpacingBefore + commaSpacingAfter);
    if (const Graphic* sign = SelectedSignObject()) width += GraphicWidth(sign) + signPadding;
    return width;
}

void NumberBox::SetValue(uint32_t value) {
    if (value != value_) Redraw(value);
}

void NumberBox::SetSprite(Graphic* element, int digit) {
    if (auto* sprites = object().Get<SpritesComponent>())
        UIExtension::SetSprite(element, sprites->GetSpriteCache(digit));
}

void NumberBox::Redraw(uint32_t value) {
    const int maxDigits = elements.size();
    std::string digits = std::to_string(value);
    if (int(digits.size()) > maxDigits) digits.assign(maxDigits, '9');
    // Reads the value back, because it may have been replaced by nines: 1234 with three elements
    // becomes 999. Without elements the string is empty, and std::stoul() would throw.
    value_ = digits.empty() ? 0 : std::stoul(digits);
    valueDigitCount_ = digits.size();
    leadingZeroCount_ = std::clamp(fillZero - valueDigitCount_, 0, maxDigits - valueDigitCount_);
    digits.insert(0, leadingZeroCount_, '0');
    for (int i = 0; i < maxDigits; ++i) {
        Activate(elements[i], enabled && i < Count());
        // The string starts with the highest digit but element 0 is the rightmost, so it is read
        // backwards.
        if (i < Count()) SetSprite(elements[i], digits[Count() - 1 - i] - '0');
    }
    UpdateAlignment();
    for (size_t i = 0; i < commas.size(); ++i) Activate(commas[i], enabled && commaVisibleTerm * int(i + 1) < Count());
    PlaceSigns();
}

void NumberBox::PlaceSigns() {
    Graphic* selectedSign = SelectedSignObject();
    for (Graphic* sign : signs) Activate(sign, enabled && sign == selectedSign && Count() > 0);
    if (!selectedSign || Count() == 0) return;
    const Graphic* firstDigit = elements[Count() - 1];
    selectedSign->object().box.pos.x = (firstDigit ? firstDigit->object().box.pos.x : 0) - signPadding - GetWidth(0) +
                                       (alignBase ? alignBase->box.pos.x : 0);
}

}
