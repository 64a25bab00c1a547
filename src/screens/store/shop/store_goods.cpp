/*
 * Turns products into the parameters that the store's views display: images, formatted prices,
 * tags, remaining counts and sold-out state. StoreScene passes the functions that take an index to
 * the views, which gives each cell its content, and also uses them to collect the images to
 * preload. Products are looked up anew in each call, so an index refers to the catalogue's display
 * list as it is at that moment. Nothing here changes a catalogue or the player's data.
 */
#include "foundation/text/number_text.h"
#include "screens/store/price_text.h"
#include "screens/store/shop/store_scene.h"
#include "shell/text_format.h"
#include "shell/time_control.h"
#include "state/lobby/membership_control.h"
#include "state/store/catalogues.h"
#include "state/store/recommended.h"

#include <algorithm>

// Functions that take an index return empty parameters if the tab has nothing at that index.
namespace velmorine {

static std::string WithCommas(int64_t value) { return StringExtension::ToCommaSeparatedStringL(value); }
static std::string FormatLocalized(int textId, const std::vector<FormatValue>& values) {
    return FormatText(LocaleControl::GetString(textId), values);
}
static std::string FormatBonus(int count) {
    constexpr int bonusTextId = 30410092;
    // An empty string makes StoreItem hide the bonus label.
    return count > 0 ? FormatLocalized(bonusTextId, {WithCommas(count)}) : "";
}
constexpr int timeLimitTextId = 30400000;

RecommendStoreItem::Param StoreScene::GetRecommendParams(const RecommendedProduct& product) {
    constexpr int purchasesLeftTextId = 20403117, daysLeftTextId = 20403188, passLengthTextId = 20403189;
    RecommendStoreItem::Param param;
    param.itemPath = product.ProductImagePath(), param.name = product.ProductName();
    const bool isCash = product.IsPayCash();
    // A cash product with a price of 0 is free, so it isn't marked as sold for money.
    param.isForMoney = isCash && product.Price() > 0;
    param.backgroundType = isCash, param.iconIndex = product.TagIcon();
    param.paymentType = isCash ? ItemCategory::None : product.PaymentType();
    param.price = isCash ? FormatPrice(product.Price(), product.CurrencyCode()) : WithCommas(int(product.Price()));
    param.description = product.Description();
    param.sellType = product.SellType();
    if (product.IsTimeLimit()) param.endTime = product.DisplayTerm().EndAt();
    param.timeLimitHeader = LocaleControl::GetString(timeLimitTextId);

    param.isMembership = isCash && product.IsMembership();
    const Membership* membership = param.isMembership ? MembershipControl::GetMembership(product.data) : nullptr;
    // An active membership can't be bought again until its days run out. The early return skips
    // the limit and stock checks below, so the day texts are shown without a count text.
    if (membership && membership->RemainingDays() > 0) {
        param.membershipRemainingDay = FormatLocalized(daysLeftTextId, {int64_t{membership->RemainingDays()}});
        param.membershipPastDay = FormatLocalized(passLengthTextId, {int64_t{membership->TotalCount()}});
        param.isSoldout = true;
        return param;
    }
    const int64_t purchasesLeft = product.BuyCount() - StoreControl::FindCount(product.Code());
    // A BuyCount of 0 means that there is no limit, so it has to be tested as well: purchasesLeft
    // is then 0 or less even though the product can be bought. With a limit of 3, 1 purchase
    // leaves 2, and 3 purchases leave 0, which is sold out.
    param.isSoldout = param.hasReachedLimit = product.BuyCount() > 0 && purchasesLeft < 1;
    if (product.SellType() == ItemSellType::Limited) {
        const int64_t stockLeft = std::max<int64_t>(StoreControl::FindLimitedCount(product.Code()), 0);
        param.countText = FormatLocalized(stockTextId, {WithCommas(stockLeft), WithCommas(product.TotalStock())});
        // Uses |= to keep the result of the purchase limit: a limited product is sold out if
        // either the player's purchases or the stock have run out.
        param.isSoldout |= stockLeft < 1;
    } else if (product.BuyCount() > 0) {
        // The difference is negative if more purchases are recorded than the limit allows. For
        // example, 4 purchases with a limit of 3 give -1, which is shown as 0.
        param.countText = FormatLocalized(purchasesLeftTextId, {std::max<int64_t>(purchasesLeft, 0)});
    }
    return param;
}

// Sets the fields that the products in the ruby, rhythm point and headphone tabs have in common.
template <class Product> static StoreItem::Param MakeStoreItemParam(StoreTab tab, const Product& product) {
    // The callers add what differs between their tabs, such as the image path, so a parameter set
    // from here is incomplete.
    StoreItem::Param param{
        .tab = tab, .name = WithCommas(product.Quantity()), .bonus = FormatBonus(product.BonusQuantity())};
    param.price = WithCommas(product.Price()), param.iconIndex = product.TagIcon();
    return param;
}

StoreItem::Param StoreScene::GetDiamondParams(int index) {
    const DiamondProduct* foundProduct = DiamondStoreDataWrapper::GetDisplayData(index);
    if (!foundProduct) return {};
    const DiamondProduct& product = *foundProduct;
    StoreItem::Param param{.tab = StoreTab::Diamond, .itemPath = product.ProductImagePath()};
    // The time is read once, so that the event and the claim are judged at the same moment.
    const DateTime now = TimeControl::CurrentTime();
    // An event without an image of its own leaves the product's normal image in place.
    if (const DiamondEvent* event = product.FindActiveEvent(now))
        if (const auto eventImage = event->ProductImagePath()) param.itemPath = eventImage;
    param.name = WithCommas(product.Quantity()), param.bonus = FormatBonus(product.BonusQuantity());
    param.isForMoney = product.Price() > 0;
    // Only the text changes for a claimed product. isForMoney depends on the price alone, so a
    // claimed product with a price above 0 keeps its lock icon.
    param.price = product.IsClaimed(now) ? LocaleControl::GetString(ownedTextId)
                                         : FormatPrice(product.Price(), product.CurrencyCode());
    param.iconIndex = product.TagIcon(), param.effectIndex = product.EffectIndex();
    return param;
}

StoreItem::Param StoreScene::GetRubyParams(int index) {
    const RubyProduct* foundProduct = RubyStoreDataWrapper::GetDisplayData(index);
    if (!foundProduct) return {};
    const RubyProduct& product = *foundProduct;
    auto param = MakeStoreItemParam(StoreTab::Ruby, product);
    param.itemPath = StoreImagePath(product.data, AssetPathControl::PATH_FOLDER_IMAGE_STORE_RUBY);
    param.paymentType = ItemCategory::PaidRuby, param.backgroundType = product.BackgroundType();
    return param;
}

StoreItem::Param StoreScene::GetRhythmPointParams(int index) {
    const RhythmPointProduct* foundProduct = RhythmPointStoreDataWrapper::GetDisplayData(index);
    if (!foundProduct) return {};
    const RhythmPointProduct& product = *foundProduct;
    auto param = MakeStoreItemParam(StoreTab::RhythmPoint, product);
    param.itemPath = StoreImagePath(product.data, AssetPathControl::PATH_FOLDER_IMAGE_STORE_RHYTHM_POINT);
    param.paymentType = ItemCategory::PaidDiamond, param.effectIndex = product.EffectIndex();
    return param;
}

StoreItem::Param StoreScene::GetHeadphoneParams(int index) {
    const HeadphoneProduct* foundProduct = HeadphoneStoreDataWrapper::GetDisplayData(index);
    if (!foundProduct) return {};
    const HeadphoneProduct& product = *foundProduct;
    auto param = MakeStoreItemParam(StoreTab::Headphone, product);
    param.itemPath = product.ProductImagePath();
    param.paymentType = ItemCategory::PaidDiamond, param.effectIndex = product.EffectIndex();
    return param;
}

// Also used directly by OnPreload, which needs the image of a single pack without its group.
StoreItem::Param StoreScene::GetCardPackItemParam(const CardPackProduct& pack) {
    StoreItem::Param param{.tab = StoreTab::CardPack, .itemPath = pack.ProductImagePath()};
    param.price = WithCommas(pack.Price()), param.paymentType = pack.PaymentType(), param.iconIndex = pack.TagIcon();
    return param;
}

CardPackCellView::Param StoreScene::GetCardPackParams(int groupIndex) {
    CardPackCellView::Param param;
    const auto packs = CardStoreDataWrapper::GetGroupIndexForList(groupIndex);
    if (packs.empty()) return param;
    // The first pack represents the whole group: the image, tag, description and end time are
    // taken from it. Packs in one group should therefore agree on these. Quantity, price and icon
    // are listed separately for each pack, in the order of the group.
    param.itemParam = GetCardPackItemParam(*packs[0]);
    param.hasDetail = !packs[0]->Description().empty();
    for (const CardPackProduct* pack : packs)
        param.itemDataList.push_back(
            {.pullNum = pack->Quantity(), .price = WithCommas(pack->Price()), .iconPath = pack->GetIconPath()});
    if (packs[0]->IsTimeLimit()) param.endTime = packs[0]->DisplayTerm().EndAt();
    param.header = LocaleControl::GetString(timeLimitTextId);
    return param;
}

}
