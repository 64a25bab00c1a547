#pragma once
#include "engine_ext/widgets/choice.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/button.h"
#include "host/canvas/text.h"

#include <optional>

namespace velmorine {

// The game's standard button, with an optional coloured base, icon, label and price. Its general-purpose layouts are in
// assets/layouts/widgets.
//
// The images for each ButtonType and PriceType come from a SpritesComponent, which belongs on the same object as the
// image that displays them.
class ExpandButton : public host::Button {
public:
    enum class ButtonType { Blue, Gray, Pink, Purple, Cyan, Sky, None };
    enum class LayoutType { None, Icon, Text, Both };
    enum class AlignmentType { IconAndLabel, LabelAndIcon };
    // Normal also tints `followers`, for example while the button is pressed; Cover doesn't.
    enum class PressedType { Normal, Cover };
    // Normal fades the base and `followers`. Cover shows `disabled` instead of the base.
    enum class DisabledType { Normal, Cover };
    enum class PriceType { Headphone, RhythmPoint, Diamond, Ruby, VideoWatchItem, None };

    void SetButtonType(ButtonType type, bool forceUpdate = false);
    void SetLayoutType(LayoutType type, bool forceUpdate = false);
    void SetPriceType(PriceType type, bool forceUpdate = false);
    void SetDisabledType(DisabledType type) { disabledType = type; }
    void SetPressedType(PressedType type) { pressedType = type; }

    // If there is no label or icon, or `layoutType` excludes it, these functions do nothing or return a default value.
    std::string Text() { return Label() ? Label()->text : ""; }
    void SetText(const std::string& text);
    host::Text* Label() { return EnsureInitialized(), IsText() ? static_cast<host::Text*>(label) : nullptr; }
    host::Color TextColor() { return Label() ? Label()->color : host::Color(); }
    void SetTextColor(host::Color color);

    host::Image* Icon() { return EnsureInitialized(), IsIcon() ? static_cast<host::Image*>(icon) : nullptr; }
    bool IconVisible() { return Icon() && icon->object().isSelfActive(); }
    void SetIconVisible(bool visible);
    host::Color IconColor() { return Icon() ? Icon()->color : host::Color(); }
    void SetIconColor(host::Color color);
    host::Sprite IconSprite() { return Icon() ? Icon()->sprite() : host::Sprite(); }
    void SetIconSprite(host::Sprite sprite);

    bool BasicsVisible() const { return basics && basics->object().isSelfActive() && basics->enabled; }
    void SetBasicsVisible(bool visible);
    void SetBasicsSprite(host::Sprite sprite);  // also calls SetNativeSize() on the button's base
    void ActiveButtonImage() { SetBasicsVisible(true); }
    void InActiveButtonImage() { SetBasicsVisible(false); }

    bool UsePriceTag() const { return priceType != PriceType::None; }
    host::Text* PriceLabel() const { return IsText() ? static_cast<host::Text*>(priceLabel) : nullptr; }
    std::string Price() const { return UsePriceTag() && priceLabel ? priceLabel->text : ""; }
    void SetPrice(const std::string& price);

    bool IsIcon() const { return layoutType == LayoutType::Icon || layoutType == LayoutType::Both; }
    bool IsText() const { return layoutType == LayoutType::Text || layoutType == LayoutType::Both; }
    host::SceneObject* CachedRectTransform() const { return &object(); }

    void ResetPosition();  // if `isAlignment` is true, centres the icon and label side by side

    // Prevents the base class from fading a disabled button, which has its own look.
    ExpandButton() { disabledAlpha = 1; }
    void OnCreated() override { EnsureInitialized(); }
    void Draw(host::DrawContext& context) override;
    static void VisitFields(auto& visit) {
        Button::VisitFields(visit), visit("buttonType", &ExpandButton::buttonType),
            visit("basics", &ExpandButton::basics, true);
        visit("layoutType", &ExpandButton::layoutType), visit("icon", &ExpandButton::icon, true);
        visit("label", &ExpandButton::label, true), visit("labelNormalColor", &ExpandButton::labelNormalColor);
        visit("isAlignment", &ExpandButton::isAlignment), visit("alignmentType", &ExpandButton::alignmentType);
        visit("padding", &ExpandButton::padding), visit("pressedType", &ExpandButton::pressedType);
        visit("disabledType", &ExpandButton::disabledType), visit("disabled", &ExpandButton::disabled, true);
        visit("priceType", &ExpandButton::priceType), visit("priceBaseColor", &ExpandButton::priceBaseColor);
        visit("priceBase", &ExpandButton::priceBase, true), visit("priceIcon", &ExpandButton::priceIcon, true);
        visit("priceLabel", &ExpandButton::priceLabel, true);
        visit("priceLabelNormalColor", &ExpandButton::priceLabelNormalColor);
        visit("priceLabelBadColor", &ExpandButton::priceLabelBadColor);
        visit("selectEffect", &ExpandButton::selectEffect, true), visit("followers", &ExpandButton::followers);
    }

protected:
    void ShowState(State state, bool instant) override;

private:
    static constexpr std::string_view kButtonTypes[] = {"Blue", "Gray", "Pink", "Purple", "Cyan", "Sky", "None"};
    static constexpr std::string_view kLayoutTypes[] = {"None", "Icon", "Text", "Both"};
    static constexpr std::string_view kAlignments[] = {"IconAndLabel", "LabelAndIcon"};
    static constexpr std::string_view kStateStyles[] = {"Normal", "Cover"};
    static constexpr std::string_view kPriceTypes[] = {"Headphone", "RhythmPoint",    "Diamond",
                                                       "Ruby",      "VideoWatchItem", "None"};

    void EnsureInitialized();
    void StartColorTween(host::Color targetColor, bool instant);
    void CheckInteractable();
    void UpdateDisabledAppearance(bool isUsable);

    Choice<ButtonType, kButtonTypes> buttonType = ButtonType::Pink;
    Choice<LayoutType, kLayoutTypes> layoutType = LayoutType::Text;
    Choice<AlignmentType, kAlignments> alignmentType;
    Choice<PressedType, kStateStyles> pressedType;
    Choice<DisabledType, kStateStyles> disabledType;
    Choice<PriceType, kPriceTypes> priceType = PriceType::None;
    Ref<host::Image> basics, icon, disabled, priceBase, priceIcon;
    Ref<host::Text> label, priceLabel;
    Ref<host::SceneObject> selectEffect;
    std::vector<Ref<host::Graphic>> followers;  // graphics that can be tinted and faded together with the button
    host::Color labelNormalColor, priceBaseColor, priceLabelNormalColor, priceLabelBadColor;
    bool isAlignment = true;
    float padding = 8;

    bool isInitialized_ = false;
    // Whether the button currently looks enabled; empty until EnsureInitialized() is called.
    std::optional<bool> looksEnabled_;
    host::Box originalLabelBox_;  // the label's rectangle as set in the layout
    host::Vec2 alignedSize_;      // the button's size when ResetPosition() was last called
};

}
