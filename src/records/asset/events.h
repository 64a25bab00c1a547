#pragma once
#include "records/asset/row.h"

namespace velmorine {

// An event in which players collect items and use them to open boxes.
struct CollectEventData : IAsset64, ITiming {
    TextId itemLocale = 0, titleLocale = 0;
    TextId descLocale1 = 0;      // description of the general box
    TextId descLocale2 = 0;      // description of the premium box
    int32_t openItemValue1 = 0;  // price of the general box in event items
    int16_t openItemCooltime1 = 0;
    int32_t openItemValue2 = 0;     // price of the premium box in event items
    int16_t openItemCooltime2 = 0;  // hours until the next premium box is free
    int32_t openItemValue3 = 0;     // price of the premium box in diamonds
    int32_t openItemMaxcount = 0;   // premium boxes per day
    MediaRef eventItemImage, eventBgImage;
    std::optional<UnixMs> timeGetItemEndAt;  // from then until timeEndAt, items can only be spent
    static void Fields(auto& f) {
        using T = CollectEventData;
        IAsset64::Fields(f);
        f("itemLocale", &T::itemLocale), f("titleLocale", &T::titleLocale), f("descLocale1", &T::descLocale1);
        f("descLocale2", &T::descLocale2), f("openItemValue1", &T::openItemValue1);
        f("openItemCooltime1", &T::openItemCooltime1), f("openItemValue2", &T::openItemValue2);
        f("openItemCooltime2", &T::openItemCooltime2), f("openItemValue3", &T::openItemValue3);
        f("openItemMaxcount", &T::openItemMaxcount), f("eventItemImage", &T::eventItemImage);
        f("eventBgImage", &T::eventBgImage), f("eventStartAt", &T::timeStartAt);
        f("eventEndAt", &T::timeGetItemEndAt), f("eventItemEndAt", &T::timeEndAt);
    }
};

// An event in which playing songs earns points. Players get rewards for their points and rank, and can exchange event
// items for products.
struct MarathonEventData : IAsset, ITiming {
    UnixMs takeRewardLimitAt = 0;  // deadline for collecting ranking rewards
    UnixMs exchangeLimitAt = 0;
    int16_t eventItem = 0;
    IconCode eventItemImage = 0;
    MediaRef eventBgImageJP, eventBgImageKR, eventBgImageUS;
    static void Fields(auto& f) {
        using T = MarathonEventData;
        IAsset::Fields(f);
        f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt), f("takeRewardLimitAt", &T::takeRewardLimitAt);
        f("exchangeLimitAt", &T::exchangeLimitAt), f("eventItem", &T::eventItem);
        f("eventItemImage", &T::eventItemImage), f("eventBgImageJP", &T::eventBgImageJP);
        f("eventBgImageKR", &T::eventBgImageKR), f("eventBgImageUS", &T::eventBgImageUS);
    }
};

// A product that can be exchanged for event items during a marathon event.
struct MarathonEventExchangeData : IAsset, ISorted, IProduct {
    int16_t marathonEventCode = 0;
    MediaRef productImageJP, productImageKR, productImageUS;
    int32_t buyCount = 0;  // exchanges per player; 0 if unlimited
    int32_t cost = 0;      // price in event items
    static void Fields(auto& f) {
        using T = MarathonEventExchangeData;
        IAsset::Fields(f);
        f("marathonEventCode", &T::marathonEventCode), f("orderIndex", &T::index), f("product", &T::item);
        f("itemName", &T::itemName), f("quantity", &T::quantity), f("productImageJP", &T::productImageJP);
        f("productImageKR", &T::productImageKR), f("productImageUS", &T::productImageUS);
        f("buyCount", &T::buyCount), f("cost", &T::cost);
    }
};

// A reward for reaching a number of points in a marathon event.
struct MarathonEventPointRewardData : IAsset, ISorted, IProduct {
    int16_t marathonEventCode = 0, type = 0;
    IconCode iconType = 0;
    TextId titleLocale = 0, descLocale = 0;
    int32_t value = 0;  // points needed
    IconCode rewardIcon = 0;
    static void Fields(auto& f) {
        using T = MarathonEventPointRewardData;
        IAsset::Fields(f);
        f("marathonEventCode", &T::marathonEventCode), f("orderIndex", &T::index), f("type", &T::type);
        f("iconType", &T::iconType), f("titleLocale", &T::titleLocale), f("descLocale", &T::descLocale);
        f("value", &T::value), f("item", &T::item), f("itemName", &T::itemName), f("rewardQuantity", &T::quantity);
        f("icon", &T::rewardIcon);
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
    static void Fields(auto& f) {
        using T = MarathonEventRankingRewardData;
        IAsset::Fields(f);
        f("marathonEventCode", &T::marathonEventCode), f("gradeFrom", &T::gradeFrom), f("gradeTo", &T::gradeTo);
        f("item", &T::item), f("icon1", &T::icon1), f("icon2", &T::icon2), f("icon3", &T::icon3);
        f("icon4", &T::icon4), f("icon5", &T::icon5), f("icon6", &T::icon6), f("rewardCount1", &T::rewardCount1);
        f("rewardCount2", &T::rewardCount2), f("rewardCount3", &T::rewardCount3);
        f("rewardCount4", &T::rewardCount4), f("rewardCount5", &T::rewardCount5);
        f("rewardCount6", &T::rewardCount6), f("subject", &T::subject), f("descLocale", &T::descLocale);
        f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt);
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
    static void Fields(auto& f) {
        using T = RankingEventRewardData;
        IAsset::Fields(f);
        f("rankingEventCode", &T::rankingEventCode), f("difficult", &T::difficult), f("gradeFrom", &T::gradeFrom);
        f("gradeTo", &T::gradeTo), f("item", &T::item), f("icon1", &T::icon1), f("icon2", &T::icon2);
        f("icon3", &T::icon3), f("icon4", &T::icon4), f("icon5", &T::icon5), f("icon6", &T::icon6);
        f("rewardCount1", &T::rewardCount1), f("rewardCount2", &T::rewardCount2);
        f("rewardCount3", &T::rewardCount3), f("rewardCount4", &T::rewardCount4);
        f("rewardCount5", &T::rewardCount5), f("rewardCount6", &T::rewardCount6), f("startAt", &T::timeStartAt);
        f("endAt", &T::timeEndAt);
    }
};

struct RaffleEventData : IAsset, ITiming {
    ItemCode ticketId = 0;
    static void Fields(auto& f) {
        using T = RaffleEventData;
        IAsset::Fields(f);
        f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt), f("ticketId", &T::ticketId);
    }
};

// A prize in a raffle.
struct RaffleEventItemData : IAsset, ISorted {
    int16_t raffleEventCode = 0;
    int16_t cost = 0;  // tickets for one entry
    TextId itemName = 0;
    MediaRef imageIconJP, imageIconKR, imageIconUS, bgImage;
    static void Fields(auto& f) {
        using T = RaffleEventItemData;
        IAsset::Fields(f);
        f("raffleEventCode", &T::raffleEventCode), f("cost", &T::cost), f("orderIndex", &T::index);
        f("itemName", &T::itemName), f("imageIconJP", &T::imageIconJP), f("imageIconKR", &T::imageIconKR);
        f("imageIconUS", &T::imageIconUS), f("bgImage", &T::bgImage);
    }
};

// A contest between the members: playing its song earns points for the player's favourite member.
struct TitleJackEventData : IAsset, ITiming {
    int16_t musicID = 0;
    std::optional<UnixMs> resultAt;
    static void Fields(auto& f) {
        using T = TitleJackEventData;
        IAsset::Fields(f);
        f("musicID", &T::musicID), f("resultAt", &T::resultAt), f("secretStartAt", &T::timeStartAt);
        f("endAt", &T::timeEndAt);
    }
};

}
