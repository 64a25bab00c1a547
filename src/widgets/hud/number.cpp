#include "widgets/hud/number.h"

#include "foundation/text/parse_integer.h"
#include "host/canvas/sized.h"

namespace velmorine {

using host::Vec2;

void UINumber::Init() {
    if (std::exchange(isReady_, true)) return;
    for (int digit = 0; digit < 10; ++digit) names_.push_back(NumberSpriteNamePrefix + std::to_string(digit));
    std::vector<std::pair<int, host::SceneObject*>> found;
    for (auto& child : object().children())
        if (const int digit = ParseInteger(child->name).value_or(-1); digit >= 0 && child->Get<UIWidget>())
            found.emplace_back(digit, child.get());
    std::sort(found.begin(), found.end());
    for (auto& [digit, child] : found) digits_.emplace_back(child), places_.push_back(child->box.pos);
    if (!digits_.empty()) {
        const float width = host::SizeOf(*digits_[0].gameObject).x;
        if (ManualPosLeft == kMeasured) ManualPosLeft = places_.back().x - width / 2;
        if (ManualPosRight == kMeasured) ManualPosRight = places_[0].x + width / 2;
        onesAt_ = ManualPosRight - width / 2;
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
    const int room = digits_.size();
    uint64_t limit = 1;
    for (int i = 0; i < room && limit <= value; ++i) limit *= 10;
    value_ = value = std::min<uint64_t>(value, limit - 1);
    length_ = value == 0 && room > 0;
    for (uint32_t rest = value; rest > 0; rest /= 10) ++length_;
    length_ = std::clamp(FillZero, length_, std::max(length_, room));
    for (int i = 0; i < room; ++i, value /= 10) {
        digits_[i].SetActive(i < length_);
        if (i < length_) SetSprite(digits_[i], value % 10);
    }
    if (JustFit == Left) {  // starts from the same places each time, else the number would wander off
        for (int i = 0; i < room; ++i) digits_[i].gameObject->box.pos = places_[i];
        CleanPivotPosition();
    }
    PlaceDigits(), PlaceCommas(), PlaceSign();
    if (JustFit == Left) Fit();
}

void UINumber::CleanPivotPosition() {
    Init();
    if (Pivot == Fixed) return;
    for (size_t i = 0; i < digits_.size(); ++i) digits_[i].gameObject->box.pos.x = onesAt_ - step_ * i;
}

void UINumber::Fit() {
    for (size_t i = 0; i + 1 < digits_.size(); ++i)
        if (!digits_[i + 1].IsActive()) digits_[i].gameObject->box.pos = digits_[i + 1].gameObject->box.pos;
}

void UINumber::PlaceDigits() {
    if (Pivot == Fixed) return;
    const float empty = int(digits_.size()) - length_;
    const float ones = onesAt_ - step_ * (Pivot == Left ? 0 : Pivot == Center ? empty / 2 : empty);
    for (int i = 0; i < length_; ++i) digits_[i].gameObject->box.pos.x = ones - step_ * i;
}

void UINumber::PlaceCommas() {
    if (Pivot != Fixed) return;
    for (size_t i = 0; i < Commas.size(); ++i) Commas[i].SetActive(CommaDigitDistance * int(i + 1) < length_);
}

void UINumber::PlaceSign() {
    if (SelectedSign >= int(Signs.size())) return;
    for (int i = 0; i < int(Signs.size()); ++i) Signs[i].SetActive(i == SelectedSign && length_ > 0);
    if (SelectedSign < 0 || length_ == 0 || !Signs[SelectedSign]) return;
    const UICache& first = digits_[length_ - 1];
    host::SceneObject& sign = *Signs[SelectedSign].gameObject;
    const float y = sign.box.pos.y;
    sign.SetWorldPosition(first.gameObject->worldPosition());
    sign.box.pos = {sign.box.pos.x - first.widget->size().x * first.gameObject->box.pivot.x - SignPadding, y};
}

void UINumber::SetSprite(UICache& digit, int number) {
    if (digit.sprite) digit.sprite->spriteName = names_[number];
}

void UINumberTexture::SetCache(std::vector<std::shared_ptr<const host::Texture>> textures) {
    textures_ = std::move(textures);
}

void UINumberTexture::SetSprite(UICache& digit, int number) {
    if (digit.texture && size_t(number) < textures_.size()) digit.texture->mainTexture = textures_[number];
}

}
