#include "widgets/hud/number.h"

#include "foundation/text/parse_integer.h"
#include "host/canvas/sized.h"

namespace velmorine {

using host::Vec2;

void UINumber::Init() {
    if (std::exchange(isReady_, true)) return;
    for (int digit = 0; digit < 10; ++digit) names_.push_back(NumberSpriteNamePrefix + std::to_string(digit));
    std::multimap<int, UICache> digitsByPlace;
    for (size_t i = 0; i < object().children().size(); ++i) {
        host::SceneObject& child = *object().children()[i];
        const int place = ParseInteger(child.name).value_or(-1);
        if (place < 0) continue;
        if (const UICache cache = CreateNumberObject(child, i)) digitsByPlace.emplace(place, cache);
    }
    for (auto& [place, cache] : digitsByPlace) digits_.push_back(cache), places_.push_back(cache.gameObject->box.pos);
    if (!digits_.empty()) {
        const float width = host::SizeOf(*digits_[0].gameObject).x;
        if (ManualPosLeft == kFromLayout) ManualPosLeft = places_.back().x - width / 2;
        if (ManualPosRight == kFromLayout) ManualPosRight = places_[0].x + width / 2;
        onesX_ = ManualPosRight - width / 2;
        step_ = digits_.size() > 1 ? (ManualPosRight - ManualPosLeft - width) / (digits_.size() - 1) : 0;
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
    const int maxLength = digits_.size();
    uint64_t limit = 1;
    for (int i = 0; i < maxLength && limit <= value; ++i) limit *= 10;
    value_ = value = std::min<uint64_t>(value, limit - 1);
    length_ = value == 0 && maxLength > 0;
    for (uint32_t rest = value; rest > 0; rest /= 10) ++length_;
    length_ = std::clamp(FillZero, length_, std::max(length_, maxLength));
    for (int i = 0; i < length_; ++i, value /= 10) SetSprite(digits_[i], value % 10);
    ShowDigits();
    // Resets the digits first, because AlignFirstDigit() would otherwise move them further with each call.
    if (JustFit == Left) {
        for (int i = 0; i < maxLength; ++i) digits_[i].gameObject->box.pos = places_[i];
        CleanPivotPosition();
    }
    PlaceDigits(), PlaceCommas(), PlaceSign();
    if (JustFit == Left) AlignFirstDigit();
}

void UINumber::ShowDigits() {
    for (int i = 0; i < int(digits_.size()); ++i) digits_[i].SetActive(enabled && i < length_);
}

void UINumber::CleanPivotPosition() {
    Init();
    if (Pivot == Fixed) return;
    for (size_t i = 0; i < digits_.size(); ++i) digits_[i].gameObject->box.pos.x = onesX_ - step_ * i;
}

void UINumber::AlignFirstDigit() {
    for (int i = std::max(0, length_ - 1); i + 1 < int(digits_.size()); ++i)
        digits_[i].gameObject->box.pos = digits_[i + 1].gameObject->box.pos;
}

void UINumber::PlaceDigits() {
    if (Pivot == Fixed) return;
    const float unusedCount = int(digits_.size()) - length_;
    const float onesX = onesX_ - step_ * (Pivot == Left ? 0 : Pivot == Center ? unusedCount / 2 : unusedCount);
    for (int i = 0; i < length_; ++i) digits_[i].gameObject->box.pos.x = onesX - step_ * i;
}

void UINumber::PlaceCommas() {
    if (Pivot != Fixed) return;
    for (size_t i = 0; i < Commas.size(); ++i) Commas[i].SetActive(CommaDigitDistance * int(i + 1) < length_);
}

void UINumber::PlaceSign() {
    if (SelectedSign >= int(Signs.size())) return;
    for (int i = 0; i < int(Signs.size()); ++i) Signs[i].SetActive(i == SelectedSign && length_ > 0);
    if (SelectedSign < 0 || length_ == 0 || !Signs[SelectedSign]) return;
    const UICache& firstDigit = digits_[length_ - 1];
    host::SceneObject& sign = *Signs[SelectedSign].gameObject;
    const float y = sign.box.pos.y;
    sign.SetWorldPosition(firstDigit.gameObject->worldPosition());
    sign.box.pos = {sign.box.pos.x - firstDigit.widget->size().x * firstDigit.gameObject->box.pivot.x - SignPadding, y};
}

UICache UINumber::CreateNumberObject(host::SceneObject& child, int) {
    return child.Get<UISprite>() ? UICache(&child) : UICache();
}

void UINumber::SetSprite(UICache& digit, int number) {
    if (digit.sprite) digit.sprite->spriteName = names_[number];
}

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
