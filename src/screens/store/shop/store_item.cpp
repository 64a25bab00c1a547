/*
 * Displays a single product in a widget that can be filled again with another product. Refresh
 * therefore hides the parts that the new product doesn't use, as well as showing those it does.
 * Images report their result through callbacks, which then switch between the image and its
 * substitute.
 */
#include "screens/store/shop/store_item.h"

#include "basic/locale_control.h"
#include "basic/urls_control.h"
#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

int GetCurrencySpriteIndex(ItemCategory paymentType) {
    switch (paymentType) {
        using enum ItemCategory;
        case PaidDiamond:
        case FreeDiamond: return 0;
        case PaidRhythmPoint:
        case FreeRhythmPoint: return 1;
        case PaidRuby:
        case FreeRuby: return 2;
        default: return -1;
    }
}

// Shows the sprite at `index`, or hides the image if there is none. `image` and `sprites` may be null.
static void ShowSprite(host::Image* image, const SpritesComponent* sprites, int index) {
    const SpriteCache* sprite = sprites ? sprites->GetSpriteCache(index) : nullptr;
    const bool isShown = SpriteCache::IsValid(sprite);
    UIExtension::Activate(image, isShown);
    if (image && isShown) image->SetSprite(sprite->sprite);
}

static void ShowText(host::Text* text, const std::string& content) {
    UIExtension::Activate(text, !content.empty());
    if (text) text->text = content;
}

void StoreItem::Refresh(const Param& param) {
    placeholderImage->SetSprite(placeholderSprites->GetSprite(param.tab));
    // If there is a path, the placeholder stays hidden unless the callback below reports a
    // failure.
    placeholderImage->object().SetActive(!param.itemPath);
    URLsControl::SetCdnTexture(rawImageBox, param.itemPath,
                               {.handleResult = [placeholder = Ref(placeholderImage)](bool isLoaded) {
                                   UIExtension::Activate(placeholder, !isLoaded);
                               }});
    ShowText(name, param.name), ShowText(bonus, param.bonus), ShowText(textPrice, param.price);
    constexpr int lockSpriteIndex = 3;
    // The lock takes precedence over the payment type.
    ShowSprite(priceIcon, priceSprites, param.isForMoney ? lockSpriteIndex : GetCurrencySpriteIndex(param.paymentType));
    // Hides the icon of the previous product until the new one has loaded. A loaded icon replaces
    // the currency, so this has to come after the currency sprite is set, which would show the
    // currency again.
    UIExtension::Activate(itemIcon, false);
    const auto showIcon = [icon = itemIcon, currency = priceIcon](bool isLoaded) {
        UIExtension::Activate(icon, isLoaded);
        if (isLoaded) UIExtension::Activate(currency, false);
    };
    URLsControl::SetCdnTexture(itemIcon, param.iconPath, {.handleResult = showIcon});
    constexpr int firstTagTextId = 30410100;
    if (tagBase) tagBase->SetActive(param.iconIndex > 0);
    // Tag texts are numbered from 1, so tag 2 uses text 30410102.
    if (icon && param.iconIndex > 0) icon->text = LocaleControl::GetString(firstTagTextId + param.iconIndex);
    ShowSprite(backgroundImage, backgroundSprites, param.backgroundType);
    // effectIndex counts from 1: a value of 2 shows effects[1], and 0 matches none.
    for (size_t i = 0; i < effects.size(); ++i) effects[i]->SetActive(int(i) + 1 == param.effectIndex);
}

}
