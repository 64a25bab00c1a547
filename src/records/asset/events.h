#pragma once
#include "records/asset/row.h"

namespace velmorine {

// An event in which players collect items and use them to open boxes.
struct CollectEventData : IAsset64, ITiming {
    TextId itemLocale = 0, titleLocale = 0;
    TextId descLocale1 = 0;      // description of the general box
    TextId descLocale2 = 0;      // description of the premium box
    int32_t openItemValue1 = 0;  // price of the general box, in event items
    int16_t openItemCooltime1 = 0;
    int32_t openItemValue2 = 0;  // price of the premium box, in event items
    // Hours after opening a premium box until one is free again. The first one each day is always free.
    int16_t openItemCooltime2 = 0;
    int32_t openItemValue3 = 0;    // price of the premium box, in diamonds
    int32_t openItemMaxcount = 0;  // maximum number of premium boxes per day
    MediaRef eventItemImage, eventBgImage;
    std::optional<UnixMs> timeGetItemEndAt;  // songs give event items until then; afterwards, they can only be spent
    static void VisitFields(auto& visit) {
        using T = CollectEventData;
        IAsset64::VisitFields(visit);
        visit("itemLocale", &T::itemLocale), visit("titleLocale", &T::titleLocale);
        visit("descLocale1", &T::descLocale1), visit("descLocale2", &T::descLocale2);
        visit("openItemValue1", &T::openItemValue1), visit("openItemCooltime1", &T::openItemCooltime1);
        visit("openItemValue2", &T::openItemValue2), visit("openItemCooltime2", &T::openItemCooltime2);
        visit("openItemValue3", &T::openItemValue3), visit("openItemMaxcount", &T::openItemMaxcount);
        visit("eventItemImage", &T::eventItemImage), visit("eventBgImage", &T::eventBgImage);
        visit("eventStartAt", &T::timeStartAt), visit("eventEndAt", &T::timeGetItemEndAt);
        visit("eventItemEndAt", &T::timeEndAt);
    }
};

// An event in which players earn points by playing songs. They get rewards for their points and rank, and can exchange
// event items for products.
struct MarathonEventData : IAsset, ITiming {
    UnixMs takeRewardLimitAt = 0;  // until then, players can request the reward for their rank
    UnixMs exchangeLimitAt = 0;
    int16_t eventItem = 0;
    IconCode eventItemImage = 0;
    MediaRef eventBgImageJP, eventBgImageKR, eventBgImageUS;
    static void VisitFields(auto& visit) {
        using T = MarathonEventData;
        IAsset::VisitFields(visit);
        visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt);
        visit("takeRewardLimitAt", &T::takeRewardLimitAt), visit("exchangeLimitAt", &T::exchangeLimitAt);
        visit("eventItem", &T::eventItem), visit("eventItemImage", &T::eventItemImage);
        visit("eventBgImageJP", &T::eventBgImageJP), visit("eventBgImageKR", &T::eventBgImageKR);
        visit("eventBgImageUS", &T::eventBgImageUS);
    }
};

// A product that players can exchange event items for in a marathon event.
struct MarathonEventExchangeData : IAsset, ISorted, IProduct {
    int16_t marathonEventCode = 0;
    MediaRef productImageJP, productImageKR, productImageUS;
    int32_t buyCount = 0;  // purchase limit per player; 0 means unlimited
    int32_t cost = 0;      // price in event items
    static void VisitFields(auto& visit) {
        using T = MarathonEventExchangeData;
        IAsset::VisitFields(visit);
        visit("marathonEventCode", &T::marathonEventCode), visit("orderIndex", &T::index), visit("product", &T::item);
        visit("itemName", &T::itemName), visit("quantity", &T::quantity), visit("productImageJP", &T::productImageJP);
        visit("productImageKR", &T::productImageKR), visit("productImageUS", &T::productImageUS);
        visit("buyCount", &T::buyCount), visit("cost", &T::cost);
    }
};

// A reward for reaching a point total in a marathon event.
struct MarathonEventPointRewardData : IAsset, ISorted, IProduct {
    int16_t marathonEventCode = 0, type = 0;
    IconCode iconType = 0;
    TextId titleLocale = 0, descLocale = 0;
    int32_t value = 0;  // points needed
    IconCode rewardIcon = 0;
    static void VisitFields(auto& visit) {
        using T = MarathonEventPointRewardData;
        IAsset::VisitFields(visit);
        visit("marathonEventCode", &T::marathonEventCode), visit("orderIndex", &T::index), visit("type", &T::type);
        visit("iconType", &T::iconType), visit("titleLocale", &T::titleLocale), visit("descLocale", &T::descLocale);
        visit("value", &T::value), visit("item", &T::item), visit("itemName", &T::itemName);
        visit("rewardQuantity", &T::quantity), visit("icon", &T::rewardIcon);
    }
};

// Rewards for a range of ranks in a marathon event.
struct MarathonEventRankingRewardData : IAsset, ITiming {
    int16_t marathonEventCode = 0;
    int32_t gradeFrom = 0, gradeTo = 0;
    RewardList item;
    std::optional<IconCode> icon1, icon2, icon3, icon4, icon5, icon6;
    std::optional<int32_t> rewardCount1, rewardCount2, rewardCount3, rewardCount4, rewardCount5;
    std::optional<int32_t> rewardCount6;
    TextId subject = 0, descLocale = 0;
    static void VisitFields(auto& visit) {
        using T = MarathonEventRankingRewardData;
        IAsset::VisitFields(visit);
        visit("marathonEventCode", &T::marathonEventCode), visit("gradeFrom", &T::gradeFrom);
        visit("gradeTo", &T::gradeTo), visit("item", &T::item), visit("icon1", &T::icon1), visit("icon2", &T::icon2);
        visit("icon3", &T::icon3), visit("icon4", &T::icon4), visit("icon5", &T::icon5), visit("icon6", &T::icon6);
        visit("rewardCount1", &T::rewardCount1), visit("rewardCount2", &T::rewardCount2);
        visit("rewardCount3", &T::rewardCount3), visit("rewardCount4", &T::rewardCount4);
        visit("rewardCount5", &T::rewardCount5), visit("rewardCount6", &T::rewardCount6), visit("subject", &T::subject);
        visit("descLocale", &T::descLocale), visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt);
    }
};

// Rewards for a range of ranks in a ranking event, at one difficulty.
struct RankingEventRewardData : IAsset, ITiming {
    int16_t rankingEventCode = 0, difficult = 0;
    int32_t gradeFrom = 0, gradeTo = 0;
    RewardList item;
    std::optional<IconCode> icon1, icon2, icon3, icon4, icon5, icon6;
    std::optional<int32_t> rewardCount1, rewardCount2, rewardCount3, rewardCount4, rewardCount5;
    std::optional<int32_t> rewardCount6;
    static void VisitFields(auto& visit) {
        using T = RankingEventRewardData;
        IAsset::VisitFields(visit);
        visit("rankingEventCode", &T::rankingEventCode), visit("difficult", &T::difficult);
        visit("gradeFrom", &T::gradeFrom), visit("gradeTo", &T::gradeTo), visit("item", &T::item);
        visit("icon1", &T::icon1), visit("icon2", &T::icon2), visit("icon3", &T::icon3), visit("icon4", &T::icon4);
        visit("icon5", &T::icon5), visit("icon6", &T::icon6), visit("rewardCount1", &T::rewardCount1);
        visit("rewardCount2", &T::rewardCount2), visit("rewardCount3", &T::rewardCount3);
        visit("rewardCount4", &T::rewardCount4), visit("rewardCount5", &T::rewardCount5);
        visit("rewardCount6", &T::rewardCount6), visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt);
    }
};

struct RaffleEventData : IAsset, ITiming {
    ItemCode ticketId = 0;
    static void VisitFields(auto& visit) {
        using T = RaffleEventData;
        IAsset::VisitFields(visit);
        visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt), visit("ticketId", &T::ticketId);
    }
};

// A prize in a raffle.
struct RaffleEventItemData : IAsset, ISorted {
    int16_t raffleEventCode = 0;
    int16_t cost = 0;  // price of one entry, in raffle tickets
    TextId itemName = 0;
    MediaRef imageIconJP, imageIconKR, imageIconUS, bgImage;
    static void VisitFields(auto& visit) {
        using T = RaffleEventItemData;
        IAsset::VisitFields(visit);
        visit("raffleEventCode", &T::raffleEventCode), visit("cost", &T::cost), visit("orderIndex", &T::index);
        visit("itemName", &T::itemName), visit("imageIconJP", &T::imageIconJP), visit("imageIconKR", &T::imageIconKR);
        visit("imageIconUS", &T::imageIconUS), visit("bgImage", &T::bgImage);
    }
};

// A popularity contest between the group's members. Playing its song earns points for the member on the player's
// profile picture.
struct TitleJackEventData : IAsset, ITiming {
    int16_t musicID = 0;
    std::optional<UnixMs> resultAt;
    static void VisitFields(auto& visit) {
        using T = TitleJackEventData;
        IAsset::VisitFields(visit);
        visit("musicID", &T::musicID), visit("resultAt", &T::resultAt), visit("secretStartAt", &T::timeStartAt);
        visit("endAt", &T::timeEndAt);
    }
};

}
