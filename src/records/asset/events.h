#pragma once
#include "records/asset/row.h"

namespace velmorine {

// An event in which players collect items and use them to open boxes.
struct CollectEventData : IAsset64, ITiming {
    TextId itemLocale = 0, titleLocale = 0;
    TextId descLocale1 = 0;      // description of the general box
    TextId descLocale2 = 0;      // description of the premium box
    int32_t openItemValue1 = 0;  // price of opening the general box, in event items
    int16_t openItemCooltime1 = 0;
    int32_t openItemValue2 = 0;     // price of the premium box in event items
    int16_t openItemCooltime2 = 0;  // hours between free premium boxes; the first box of each day is always free
    int32_t openItemValue3 = 0;     // price of the premium box in diamonds
    int32_t openItemMaxcount = 0;   // maximum number of premium boxes per day
    MediaRef eventItemImage, eventBgImage;
    std::optional<UnixMs> timeGetItemEndAt;  // end of collecting; afterwards, players can only spend their event items
    static void Fields(auto& field) {
        using T = CollectEventData;
        IAsset64::Fields(field);
        field("itemLocale", &T::itemLocale), field("titleLocale", &T::titleLocale);
        field("descLocale1", &T::descLocale1), field("descLocale2", &T::descLocale2);
        field("openItemValue1", &T::openItemValue1), field("openItemCooltime1", &T::openItemCooltime1);
        field("openItemValue2", &T::openItemValue2), field("openItemCooltime2", &T::openItemCooltime2);
        field("openItemValue3", &T::openItemValue3), field("openItemMaxcount", &T::openItemMaxcount);
        field("eventItemImage", &T::eventItemImage), field("eventBgImage", &T::eventBgImage);
        field("eventStartAt", &T::timeStartAt), field("eventEndAt", &T::timeGetItemEndAt);
        field("eventItemEndAt", &T::timeEndAt);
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
    static void Fields(auto& field) {
        using T = MarathonEventData;
        IAsset::Fields(field);
        field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt);
        field("takeRewardLimitAt", &T::takeRewardLimitAt), field("exchangeLimitAt", &T::exchangeLimitAt);
        field("eventItem", &T::eventItem), field("eventItemImage", &T::eventItemImage);
        field("eventBgImageJP", &T::eventBgImageJP), field("eventBgImageKR", &T::eventBgImageKR);
        field("eventBgImageUS", &T::eventBgImageUS);
    }
};

// A product that players can buy with event items during a marathon event.
struct MarathonEventExchangeData : IAsset, ISorted, IProduct {
    int16_t marathonEventCode = 0;
    MediaRef productImageJP, productImageKR, productImageUS;
    int32_t buyCount = 0;  // purchase limit per player; 0 if unlimited
    int32_t cost = 0;      // price in event items
    static void Fields(auto& field) {
        using T = MarathonEventExchangeData;
        IAsset::Fields(field);
        field("marathonEventCode", &T::marathonEventCode), field("orderIndex", &T::index), field("product", &T::item);
        field("itemName", &T::itemName), field("quantity", &T::quantity), field("productImageJP", &T::productImageJP);
        field("productImageKR", &T::productImageKR), field("productImageUS", &T::productImageUS);
        field("buyCount", &T::buyCount), field("cost", &T::cost);
    }
};

// A reward for reaching a point total in a marathon event.
struct MarathonEventPointRewardData : IAsset, ISorted, IProduct {
    int16_t marathonEventCode = 0, type = 0;
    IconCode iconType = 0;
    TextId titleLocale = 0, descLocale = 0;
    int32_t value = 0;  // points needed
    IconCode rewardIcon = 0;
    static void Fields(auto& field) {
        using T = MarathonEventPointRewardData;
        IAsset::Fields(field);
        field("marathonEventCode", &T::marathonEventCode), field("orderIndex", &T::index), field("type", &T::type);
        field("iconType", &T::iconType), field("titleLocale", &T::titleLocale), field("descLocale", &T::descLocale);
        field("value", &T::value), field("item", &T::item), field("itemName", &T::itemName);
        field("rewardQuantity", &T::quantity), field("icon", &T::rewardIcon);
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
    static void Fields(auto& field) {
        using T = MarathonEventRankingRewardData;
        IAsset::Fields(field);
        field("marathonEventCode", &T::marathonEventCode), field("gradeFrom", &T::gradeFrom);
        field("gradeTo", &T::gradeTo), field("item", &T::item), field("icon1", &T::icon1), field("icon2", &T::icon2);
        field("icon3", &T::icon3), field("icon4", &T::icon4), field("icon5", &T::icon5), field("icon6", &T::icon6);
        field("rewardCount1", &T::rewardCount1), field("rewardCount2", &T::rewardCount2);
        field("rewardCount3", &T::rewardCount3), field("rewardCount4", &T::rewardCount4);
        field("rewardCount5", &T::rewardCount5), field("rewardCount6", &T::rewardCount6), field("subject", &T::subject);
        field("descLocale", &T::descLocale), field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt);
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
    static void Fields(auto& field) {
        using T = RankingEventRewardData;
        IAsset::Fields(field);
        field("rankingEventCode", &T::rankingEventCode), field("difficult", &T::difficult);
        field("gradeFrom", &T::gradeFrom), field("gradeTo", &T::gradeTo), field("item", &T::item);
        field("icon1", &T::icon1), field("icon2", &T::icon2), field("icon3", &T::icon3), field("icon4", &T::icon4);
        field("icon5", &T::icon5), field("icon6", &T::icon6), field("rewardCount1", &T::rewardCount1);
        field("rewardCount2", &T::rewardCount2), field("rewardCount3", &T::rewardCount3);
        field("rewardCount4", &T::rewardCount4), field("rewardCount5", &T::rewardCount5);
        field("rewardCount6", &T::rewardCount6), field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt);
    }
};

struct RaffleEventData : IAsset, ITiming {
    ItemCode ticketId = 0;
    static void Fields(auto& field) {
        using T = RaffleEventData;
        IAsset::Fields(field);
        field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt), field("ticketId", &T::ticketId);
    }
};

// A prize in a raffle.
struct RaffleEventItemData : IAsset, ISorted {
    int16_t raffleEventCode = 0;
    int16_t cost = 0;  // price of one entry, in raffle tickets
    TextId itemName = 0;
    MediaRef imageIconJP, imageIconKR, imageIconUS, bgImage;
    static void Fields(auto& field) {
        using T = RaffleEventItemData;
        IAsset::Fields(field);
        field("raffleEventCode", &T::raffleEventCode), field("cost", &T::cost), field("orderIndex", &T::index);
        field("itemName", &T::itemName), field("imageIconJP", &T::imageIconJP), field("imageIconKR", &T::imageIconKR);
        field("imageIconUS", &T::imageIconUS), field("bgImage", &T::bgImage);
    }
};

// A popularity contest between the group's singers: playing its song earns points for the player's favourite.
struct TitleJackEventData : IAsset, ITiming {
    int16_t musicID = 0;
    std::optional<UnixMs> resultAt;
    static void Fields(auto& field) {
        using T = TitleJackEventData;
        IAsset::Fields(field);
        field("musicID", &T::musicID), field("resultAt", &T::resultAt), field("secretStartAt", &T::timeStartAt);
        field("endAt", &T::timeEndAt);
    }
};

}
