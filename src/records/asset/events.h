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
    // Hours to wait after opening a premium box until one is free again. The first one each day is always free.
    int16_t openItemCooltime2 = 0;
    int32_t openItemValue3 = 0;    // price of the premium box, in diamonds
    int32_t openItemMaxcount = 0;  // maximum number of premium boxes per day
    MediaRef eventItemImage, eventBgImage;
    std::optional<UnixMs> timeGetItemEndAt;  // songs give event items until then; afterwards, they can only be spent
    static void VisitFields(auto& visit) {
        using Self = CollectEventData;
        IAsset64::VisitFields(visit);
        visit("itemLocale", &Self::itemLocale), visit("titleLocale", &Self::titleLocale);
        visit("descLocale1", &Self::descLocale1), visit("descLocale2", &Self::descLocale2);
        visit("openItemValue1", &Self::openItemValue1), visit("openItemCooltime1", &Self::openItemCooltime1);
        visit("openItemValue2", &Self::openItemValue2), visit("openItemCooltime2", &Self::openItemCooltime2);
        visit("openItemValue3", &Self::openItemValue3), visit("openItemMaxcount", &Self::openItemMaxcount);
        visit("eventItemImage", &Self::eventItemImage), visit("eventBgImage", &Self::eventBgImage);
        visit("eventStartAt", &Self::timeStartAt), visit("eventEndAt", &Self::timeGetItemEndAt);
        visit("eventItemEndAt", &Self::timeEndAt);
    }
};

// An event in which players earn points by playing songs. They get rewards for their points and rank, and can exchange
// event items for products.
struct MarathonEventData : IAsset, ITiming {
    UnixMs takeRewardLimitAt = 0;  // deadline for claiming the ranking reward
    UnixMs exchangeLimitAt = 0;
    int16_t eventItem = 0;
    IconCode eventItemImage = 0;
    MediaRef eventBgImageJP, eventBgImageKR, eventBgImageUS;
    static void VisitFields(auto& visit) {
        using Self = MarathonEventData;
        IAsset::VisitFields(visit);
        visit("startAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt);
        visit("takeRewardLimitAt", &Self::takeRewardLimitAt), visit("exchangeLimitAt", &Self::exchangeLimitAt);
        visit("eventItem", &Self::eventItem), visit("eventItemImage", &Self::eventItemImage);
        visit("eventBgImageJP", &Self::eventBgImageJP), visit("eventBgImageKR", &Self::eventBgImageKR);
        visit("eventBgImageUS", &Self::eventBgImageUS);
    }
};

// A product that players can exchange event items for in a marathon event.
struct MarathonEventExchangeData : IAsset, ISorted, IProduct {
    int16_t marathonEventCode = 0;
    MediaRef productImageJP, productImageKR, productImageUS;
    int32_t buyCount = 0;  // purchase limit per player; 0 means unlimited
    int32_t cost = 0;      // price in event items
    static void VisitFields(auto& visit) {
        using Self = MarathonEventExchangeData;
        IAsset::VisitFields(visit);
        visit("marathonEventCode", &Self::marathonEventCode), visit("orderIndex", &Self::index);
        visit("product", &Self::item), visit("itemName", &Self::itemName), visit("quantity", &Self::quantity);
        visit("productImageJP", &Self::productImageJP), visit("productImageKR", &Self::productImageKR);
        visit("productImageUS", &Self::productImageUS), visit("buyCount", &Self::buyCount), visit("cost", &Self::cost);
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
        using Self = MarathonEventPointRewardData;
        IAsset::VisitFields(visit);
        visit("marathonEventCode", &Self::marathonEventCode), visit("orderIndex", &Self::index);
        visit("type", &Self::type), visit("iconType", &Self::iconType), visit("titleLocale", &Self::titleLocale);
        visit("descLocale", &Self::descLocale), visit("value", &Self::value), visit("item", &Self::item);
        visit("itemName", &Self::itemName), visit("rewardQuantity", &Self::quantity), visit("icon", &Self::rewardIcon);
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
        using Self = MarathonEventRankingRewardData;
        IAsset::VisitFields(visit);
        visit("marathonEventCode", &Self::marathonEventCode), visit("gradeFrom", &Self::gradeFrom);
        visit("gradeTo", &Self::gradeTo), visit("item", &Self::item), visit("icon1", &Self::icon1);
        visit("icon2", &Self::icon2), visit("icon3", &Self::icon3), visit("icon4", &Self::icon4);
        visit("icon5", &Self::icon5), visit("icon6", &Self::icon6), visit("rewardCount1", &Self::rewardCount1);
        visit("rewardCount2", &Self::rewardCount2), visit("rewardCount3", &Self::rewardCount3);
        visit("rewardCount4", &Self::rewardCount4), visit("rewardCount5", &Self::rewardCount5);
        visit("rewardCount6", &Self::rewardCount6), visit("subject", &Self::subject);
        visit("descLocale", &Self::descLocale), visit("startAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt);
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
        using Self = RankingEventRewardData;
        IAsset::VisitFields(visit);
        visit("rankingEventCode", &Self::rankingEventCode), visit("difficult", &Self::difficult);
        visit("gradeFrom", &Self::gradeFrom), visit("gradeTo", &Self::gradeTo), visit("item", &Self::item);
        visit("icon1", &Self::icon1), visit("icon2", &Self::icon2), visit("icon3", &Self::icon3);
        visit("icon4", &Self::icon4), visit("icon5", &Self::icon5), visit("icon6", &Self::icon6);
        visit("rewardCount1", &Self::rewardCount1), visit("rewardCount2", &Self::rewardCount2);
        visit("rewardCount3", &Self::rewardCount3), visit("rewardCount4", &Self::rewardCount4);
        visit("rewardCount5", &Self::rewardCount5), visit("rewardCount6", &Self::rewardCount6);
        visit("startAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt);
    }
};

struct RaffleEventData : IAsset, ITiming {
    ItemCode ticketId = 0;
    static void VisitFields(auto& visit) {
        using Self = RaffleEventData;
        IAsset::VisitFields(visit);
        visit("startAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt), visit("ticketId", &Self::ticketId);
    }
};

// A prize in a raffle.
struct RaffleEventItemData : IAsset, ISorted {
    int16_t raffleEventCode = 0;
    int16_t cost = 0;  // price of one entry, in raffle tickets
    TextId itemName = 0;
    MediaRef imageIconJP, imageIconKR, imageIconUS, bgImage;
    static void VisitFields(auto& visit) {
        using Self = RaffleEventItemData;
        IAsset::VisitFields(visit);
        visit("raffleEventCode", &Self::raffleEventCode), visit("cost", &Self::cost), visit("orderIndex", &Self::index);
        visit("itemName", &Self::itemName), visit("imageIconJP", &Self::imageIconJP);
        visit("imageIconKR", &Self::imageIconKR), visit("imageIconUS", &Self::imageIconUS);
        visit("bgImage", &Self::bgImage);
    }
};

// A popularity contest between the group's members. Playing the event's song earns points for the member on the
// player's profile picture.
struct TitleJackEventData : IAsset, ITiming {
    int16_t musicID = 0;
    std::optional<UnixMs> resultAt;
    static void VisitFields(auto& visit) {
        using Self = TitleJackEventData;
        IAsset::VisitFields(visit);
        visit("musicID", &Self::musicID), visit("resultAt", &Self::resultAt);
        visit("secretStartAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt);
    }
};

}
