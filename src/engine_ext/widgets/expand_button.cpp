/*
 * Applies the layout's settings once and keeps the button's parts consistent when its type, text,
 * icon or state changes. EnsureInitialized() does the first part, and the setters for the button,
 * layout and price types, the text, the icon and the base run it before their own change. Changes
 * to the label or icon lead to ResetPosition(), which Draw() also calls after a resize. State
 * changes arrive through ShowState(), which tints the graphics and then lets CheckInteractable()
 * switch between the enabled and disabled looks.
 */
#include "engine_ext/widgets/expand_button.h"

#include "engine_ext/widgets/ui_extension.h"
#include "host/draw/art.h"

namespace velmorine {

using host::Color, host::SceneObject, host::Vec2, UIExtension::Activate;

static constexpr float kFadedAlpha = 0.3f;
static constexpr Color kDisabledTextColor{213 / 255.f, 209 / 255.f, 207 / 255.f, 1};

// `index` is the numeric value of a ButtonType or PriceType, so the order of those enums must
// match the order of the sprites. Returns null if the image's object has no SpritesComponent.
static const SpriteCache* FindSpriteCache(const host::Image& image, int index) {
    auto* sprites = image.object().Get<SpritesComponent>();
    return sprites ? sprites->GetSpriteCache(index) : nullptr;
}

// Applies the settings from the layout, but only once. Functions whose changes it could later overwrite must call it
// first.
void ExpandButton::EnsureInitialized() {
    // The flag is set before the work starts because the setters below call this function again;
    // otherwise they would recurse without end.
    if (std::exchange(isInitialized_, true)) return;
    if (host::Graphic* baseImage = basics; !face) face = baseImage;
    // Must be saved before SetLayoutType(), which copies this box back to the label.
    if (label) originalLabelBox_ = label->object().box;
    constexpr bool forceUpdate = true;
    // The fields already hold these types, so without `forceUpdate` the setters would return early
    // and apply nothing.
    SetButtonType(buttonType, forceUpdate);
    // At first, an image set in the layout takes precedence over the one for `buttonType`.
    if (basics && !basics->artName.empty()) basics->SetSprite(host::GetArt(basics->artName));
    SetLayoutType(layoutType, forceUpdate);
    SetPriceType(priceType, forceUpdate);
    CheckInteractable();
}

void ExpandButton::SetButtonType(ButtonType type, bool forceUpdate) {
    EnsureInitialized();
    if (type == ButtonType::None || (type == buttonType && !forceUpdate)) return;
    buttonType = type;
    if (basics) UIExtension::SetSprite(basics, FindSpriteCache(*basics, int(type)));
    if (selectEffect) selectEffect->SetActive(type == ButtonType::Cyan);
}

void ExpandButton::SetLayoutType(LayoutType type, bool forceUpdate) {
    EnsureInitialized();
    if (type == LayoutType::None) return Activate(icon, false), Activate(label, false);
    if (type == layoutType && !forceUpdate) return;
    layoutType = type;
    Activate(icon, IsIcon()), Activate(label, IsText());
    // Undoes the width and anchors from an earlier alignment. In a text-only layout
    // ResetPosition() returns early, so the label then keeps the box from the layout.
    if (label) label->object().box = originalLabelBox_;
    ResetPosition();
}

void ExpandButton::SetPriceType(PriceType type, bool forceUpdate) {
    EnsureInitialized();
    if (type == PriceType::None || buttonType == ButtonType::None) return Activate(priceBase, false);
    if (type == priceType && !forceUpdate) return;
    priceType = type;
    Activate(priceBase, true);
    if (priceBase) priceBase->color = priceBaseColor;
    if (const SpriteCache* spriteCache = priceIcon ? FindSpriteCache(*priceIcon, int(type)) : nullptr)
        priceIcon->SetSprite(spriteCache->sprite), priceIcon->SetNativeSize();
}

void ExpandButton::SetText(const std::string& text) {
    // Label() also makes sure that the button is initialized, so `label` can be used directly
    // afterwards.
    if (!Label() || label->text == text) return;
    label->text = text;
    ResetPosition();
}
void ExpandButton::SetTextColor(Color color) {
    if (Label()) label->color = color;
}

void ExpandButton::SetIconVisible(bool visible) {
    if (Icon()) icon->object().SetActive(visible);
}
void ExpandButton::SetIconColor(Color color) {
    if (Icon()) icon->color = color;
}
void ExpandButton::SetIconSprite(host::Sprite sprite) {
    if (!Icon()) return;
    icon->SetSprite(std::move(sprite));
    UIExtension::MakePixelPerfect(icon);
    ResetPosition();
}

void ExpandButton::SetBasicsVisible(bool visible) {
    EnsureInitialized();
    if (basics) basics->object().SetActive(visible);
}
void ExpandButton::SetBasicsSprite(host::Sprite sprite) {
    EnsureInitialized();
    if (basics) basics->SetSprite(std::move(sprite)), basics->SetNativeSize();
}

void ExpandButton::SetPrice(const std::string& price) {
    if (priceLabel && UsePriceTag()) priceLabel->text = price;
}

void ExpandButton::ResetPosition() {
    // Stored before the early return, so that Draw() doesn't call this function every time for a
    // button that needs no alignment.
    alignedSize_ = UIExtension::GetSize(&object());
    if (!isAlignment || !Icon() || !Label()) return;
    SceneObject *left = &icon->object(), *right = &label->object();
    right->box = originalLabelBox_;  // first restores the label's full width, which the icon and label then share
    const Vec2 availableSize = UIExtension::GetSize(right);
    // The label gets no more than the icon and padding leave over. With a box 200 wide, an icon of
    // 40 and a padding of 8, that is 152; a text that needs only 100 gets 100, which keeps the
    // pair close together.
    const float labelWidth = std::min(label->PreferredWidth(), availableSize.x - UIExtension::GetWidth(left) - padding);
    if (alignmentType == AlignmentType::LabelAndIcon) std::swap(left, right);
    for (SceneObject* element : {left, right}) {
        element->box.pivot = {0.5f, 0.5f};
        UIExtension::SetAnchors(element, {element == left ? 0.f : 1.f, 0.5f});
    }
    label->object().box.size = {std::max(labelWidth, 0.f), availableSize.y};
    const auto [leftX, rightX] = UIExtension::CalculateCenterLeftRight(*left, *right, padding);
    // Converts the positions, which are relative to the centre of the parent: the left element is anchored to the
    // parent's left edge, and the right one to its right edge.
    left->box.pos.x = leftX + UIExtension::GetWidth(left->parent()) / 2;
    // In a parent 300 wide, a leftX of -54 becomes 96 from the left edge, and a rightX of 24
    // becomes -126 from the right edge.
    right->box.pos.x = rightX - UIExtension::GetWidth(right->parent()) / 2;
}

void ExpandButton::Draw(host::DrawContext& context) {
    Button::Draw(context);
    if (alignedSize_ != context.rect.size()) ResetPosition();
}

void ExpandButton::ShowState(State state, bool instant) {
    if (!object().isActive()) return;
    if (!tinted) return Button::ShowState(state, instant);
    // A selected button is tinted like a normal one. The strength below multiplies alpha as well
    // as the colour channels.
    Color tint = tints.ForState(state == State::Selected ? State::Normal : state);
    for (float* channel : {&tint.r, &tint.g, &tint.b, &tint.a}) *channel *= tints.strength;
    StartColorTween(tint, instant);
    CheckInteractable();
}

void ExpandButton::StartColorTween(Color targetColor, bool instant) {
    host::Graphic* graphic = GetFace();
    if (!graphic) return;
    const float seconds = instant ? 0 : tints.fade;
    graphic->CrossFade(targetColor, seconds);
    if (pressedType == PressedType::Normal)
        for (host::Graphic* follower : followers)
            if (follower) follower->CrossFade(targetColor, seconds);
}

// Does nothing unless the usable state has changed. `looksEnabled_` is empty at first and so
// differs from both true and false, which makes the first call apply the look in either case.
void ExpandButton::CheckInteractable() {
    const bool isUsable = IsUsable();
    if (looksEnabled_ == isUsable) return;
    looksEnabled_ = isUsable;
    if (disabledType == DisabledType::Cover) return UpdateDisabledAppearance(isUsable);
    UIExtension::SetAlpha(basics, isUsable ? 1 : kFadedAlpha);
    for (host::Graphic* follower : followers) UIExtension::SetAlpha(follower, isUsable ? 1 : kFadedAlpha);
}

// Swaps the base for the `disabled` image and recolours the contents. SetTextColor() and
// SetIconColor() skip parts that the layout type excludes.
void ExpandButton::UpdateDisabledAppearance(bool isUsable) {
    Activate(basics, isUsable), Activate(disabled, !isUsable);
    SetTextColor(isUsable ? labelNormalColor : kDisabledTextColor);
    if (layoutType == LayoutType::Both) SetIconColor(isUsable ? labelNormalColor : kDisabledTextColor);
    if (!UsePriceTag()) return;
    // A disabled button only shows its price if the price is in rhythm points and not 0.
    const bool showsDisabledPrice = priceType == PriceType::RhythmPoint && Price() != "0",
               isPriceVisible = isUsable || showsDisabledPrice;
    UIExtension::SetAlpha(priceBase, isPriceVisible ? 1 : kFadedAlpha),
        UIExtension::SetAlpha(priceIcon, isPriceVisible ? 1 : kFadedAlpha);
    // A price that isn't shown loses its label entirely, while its base and icon stay visible but
    // faded.
    Activate(priceLabel, isPriceVisible);
    // The colour is only touched if this price can be shown while disabled or the label still has
    // the bad colour from before, so other price labels keep their own colour. A price of "50"
    // rhythm points turns to the bad colour when disabled and back to the normal one when enabled.
    if (priceLabel && (showsDisabledPrice || priceLabel->color == priceLabelBadColor))
        priceLabel->color = isPriceVisible && !isUsable ? priceLabelBadColor : priceLabelNormalColor;
}

}
