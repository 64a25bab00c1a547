/*
 * Shows a number through child objects, one per decimal place. Init() collects them once, and the
 * functions that read or set the value call it first, so they also work before OnStarted().
 * ForceSetValue() counts the digits, then sets images, visibility and positions, and finally
 * places the sign, which depends on where the first digit is. UINumberTexture replaces only the
 * choice of children and the way an image is set.
 */
#include "widgets/hud/number.h"

#include "foundation/text/parse_integer.h"
#include "host/canvas/sized.h"

namespace velmorine {

using host::Vec2;

void UINumber::Init() {
    // The flag is set before the work is done, because ForceSetValue() below calls Init() again.
    if (std::exchange(isInitialized_, true)) return;
    for (int digit = 0; digit < 10; ++digit) spriteNames_.push_back(NumberSpriteNamePrefix + std::to_string(digit));
    // Sorts the digits by place, so that the ones come first whatever the order of the children.
    std::multimap<int, UICache> digitsByPlace;
    for (size_t i = 0; i < object().children().size(); ++i) {
        host::SceneObject& child = *object().children()[i];
        const int place = ParseInteger(child.name).value_or(-1);
        if (place < 0) continue;
        if (const UICache digitCache = CreateNumberObject(child, i)) digitsByPlace.emplace(place, digitCache);
    }
    for (auto& [place, digitCache] : digitsByPlace)
        digits_.push_back(digitCache), layoutPositions_.push_back(digitCache.gameObject->box.pos);
    if (!digits_.empty()) {
        const float width = host::SizeOf(*digits_[0].gameObject).x;
        // Half a digit's width leads from the centre of an outer digit to the edge of the row.
        // Digits of width 20 at x 100, 80 and 60 give the edges 50 and 110, and a spacing of (110
        // - 50 - 20) / 2 = 20.
        if (ManualPosLeft == kFromLayout) ManualPosLeft = layoutPositions_.back().x - width / 2;
        if (ManualPosRight == kFromLayout) ManualPosRight = layoutPositions_[0].x + width / 2;
        rightmostDigitX_ = ManualPosRight - width / 2;
        digitSpacing_ = digits_.size() > 1 ? (ManualPosRight - ManualPosLeft - width) / (digits_.size() - 1) : 0;
    }
    ForceSetValue(InitValue);
}

uint32_t UINumber::Value() {
    Init();
    return value_;
}

void UINumber::SetValue(uint32_t value) {
    Init();
    if (value != value_) ForceSetValue(value);
}

void UINumber::ForceSetValue(uint32_t value) {
    Init();
    const int maxDigitCount = digits_.size();
    // The limit ends up above the value or at the first number with too many digits. With three
    // digits, 12345 stops at 1000 and becomes 999, while 42 stops at 100 and is kept. It needs 64
    // bits, because ten digits lead to 10000000000.
    uint64_t valueLimit = 1;
    for (int i = 0; i < maxDigitCount && valueLimit <= value; ++i) valueLimit *= 10;
    value_ = value = std::min<uint64_t>(value, valueLimit - 1);
    // Zero would get no digits from the loop below, so it starts with one.
    digitCount_ = value == 0 && maxDigitCount > 0;
    for (uint32_t remainingValue = value; remainingValue > 0; remainingValue /= 10) ++digitCount_;
    // FillZero can raise the count only up to the number of digit objects: with three of them, a
    // FillZero of 5 gives 3.
    digitCount_ = std::clamp(FillZero, digitCount_, std::max(digitCount_, maxDigitCount));
    for (int i = 0; i < digitCount_; ++i, value /= 10) SetSprite(digits_[i], value % 10);
    UpdateDigitVisibility();
    // Undoes earlier moves by MoveFirstDigitLeft(), which would otherwise add up.
    if (JustFit == Left) {
        for (int i = 0; i < maxDigitCount; ++i) digits_[i].gameObject->box.pos = layoutPositions_[i];
        CleanPivotPosition();
    }
    PlaceDigits(), UpdateCommaVisibility(), PlaceSign();
    if (JustFit == Left) MoveFirstDigitLeft();
}

void UINumber::UpdateDigitVisibility() {
    for (int i = 0; i < int(digits_.size()); ++i) digits_[i].SetActive(enabled && i < digitCount_);
}

void UINumber::CleanPivotPosition() {
    Init();
    if (Pivot == Fixed) return;
    for (size_t i = 0; i < digits_.size(); ++i) digits_[i].gameObject->box.pos.x = rightmostDigitX_ - digitSpacing_ * i;
}

// With two of four digits shown, digit 1 takes the place of digit 2. If all digits are shown,
// nothing moves.
void UINumber::MoveFirstDigitLeft() {
    for (int i = std::max(0, digitCount_ - 1); i + 1 < int(digits_.size()); ++i)
        digits_[i].gameObject->box.pos = digits_[i + 1].gameObject->box.pos;
}

void UINumber::PlaceDigits() {
    if (Pivot == Fixed) return;
    const float hiddenDigitCount = int(digits_.size()) - digitCount_;
    // With five places and three digits, Center shifts the number by one place and Right by two.
    // An odd number of hidden digits gives a half place for Center.
    const float shiftInDigits = Pivot == Left ? 0 : Pivot == Center ? hiddenDigitCount / 2 : hiddenDigitCount;
    const float lastDigitX = rightmostDigitX_ - digitSpacing_ * shiftInDigits;
    for (int i = 0; i < digitCount_; ++i) digits_[i].gameObject->box.pos.x = lastDigitX - digitSpacing_ * i;
}

void UINumber::UpdateCommaVisibility() {
    if (Pivot != Fixed) return;
    // With groups of three, the first comma needs at least four digits and the second at least
    // seven.
    for (size_t i = 0; i < Commas.size(); ++i) Commas[i].SetActive(CommaDigitDistance * int(i + 1) < digitCount_);
}

void UINumber::PlaceSign() {
    if (SelectedSign >= int(Signs.size())) return;
    for (int i = 0; i < int(Signs.size()); ++i) Signs[i].SetActive(i == SelectedSign && digitCount_ > 0);
    if (SelectedSign < 0 || digitCount_ == 0 || !Signs[SelectedSign]) return;
    const UICache& firstDigit = digits_[digitCount_ - 1];
    host::SceneObject& sign = *Signs[SelectedSign].gameObject;
    const float y = sign.box.pos.y;
    // Goes through world positions, so the sign and the digit may have different parents. The sign
    // then gets its own y back.
    sign.SetWorldPosition(firstDigit.gameObject->worldPosition());
    sign.box.pos = {sign.box.pos.x - firstDigit.widget->size().x * firstDigit.gameObject->box.pivot.x - SignPadding, y};
}

UICache UINumber::CreateNumberObject(host::SceneObject& child, int) {
    return child.Get<UISprite>() ? UICache(&child) : UICache();
}

void UINumber::SetSprite(UICache& digit, int number) {
    if (digit.sprite) digit.sprite->spriteName = spriteNames_[number];
}

// Digits already shown keep their old images until ForceSetValue() runs or the value changes.
void UINumberTexture::SetCache(std::vector<std::shared_ptr<const host::Texture>> textures) {
    textures_ = std::move(textures);
}

UICache UINumberTexture::CreateNumberObject(host::SceneObject& child, int) {
    return child.Get<UITexture>() ? UICache(&child) : UICache();
}

void UINumberTexture::SetSprite(UICache& digit, int number) {
    if (digit.texture && size_t(number) < textures_.size()) digit.texture->mainTexture = textures_[number];
}

}
