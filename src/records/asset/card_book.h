#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// A member's page in the card book.
struct CardBookChartData : IAsset, ISorted {
    MediaRef cardAlbumArtistImage, cardAlbumNameImage;
    int16_t artistID = 0;
    static void Fields(auto& f) {
        using T = CardBookChartData;
        IAsset::Fields(f);
        f("cardAlbumArtistImage", &T::cardAlbumArtistImage), f("cardAlbumNameImage", &T::cardAlbumNameImage);
        f("artistID", &T::artistID), f("orderIndex", &T::index);
    }
};

// The reward for reaching a card book level.
struct CardBookRewardData : IAsset, IProduct {
    int16_t level = 0;
    int64_t heartValue = 0;  // heart points needed
    IconCode rewardIcon = 0;
    static void Fields(auto& f) {
        using T = CardBookRewardData;
        IAsset::Fields(f);
        f("level", &T::level), f("heartValue", &T::heartValue), f("icon", &T::rewardIcon), f("item", &T::item);
        f("itemName", &T::itemName), f("rewardQuantity", &T::quantity);
    }
};

// A voice recording, photo or movie that a card unlocks in the card book.
struct BenefitData : IAsset, ISorted {
    int16_t cardID = 0;
    std::optional<BenefitType> benefitType;
    int16_t unlockable = 0;          // 1 if available; without a grade, it is then also unlocked from the start
    std::optional<CardGrade> grade;  // grade that the card must reach
    int16_t paymentType = 0;         // item code
    IconCode icon = 0;
    int32_t price = 0;
    MediaRef titleImageURL;
    MediaRef contentImageURL;  // for a movie, its label (see LabelledContent)
    MediaRef contentVoiceURLJP, contentVoiceURLKR, contentVoiceURLUS;
    TextId disableTextID = 0;  // contains "{0}" for the price and "{1}" for the friendship level
    TextId textID = 0;
    int16_t extScore = 0, extEnergy = 0;
    int16_t friendship = 0;  // friendship level needed
    static void Fields(auto& f) {
        using T = BenefitData;
        IAsset::Fields(f);
        f("cardID", &T::cardID), f("benefitType", &T::benefitType), f("unlockable", &T::unlockable);
        f("grade", &T::grade), f("paymentType", &T::paymentType), f("icon", &T::icon), f("price", &T::price);
        f("titleImageURL", &T::titleImageURL), f("contentImageURL", &T::contentImageURL);
        f("contentVoiceURLJP", &T::contentVoiceURLJP), f("contentVoiceURLKR", &T::contentVoiceURLKR);
        f("contentVoiceURLUS", &T::contentVoiceURLUS), f("disableTextID", &T::disableTextID);
        f("textID", &T::textID), f("extScore", &T::extScore), f("extEnergy", &T::extEnergy);
        f("friendship", &T::friendship), f("orderIndex", &T::index);
    }
};

}
