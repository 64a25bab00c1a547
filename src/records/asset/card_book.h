#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// An artist's page in the card book.
struct CardBookChartData : IAsset, ISorted {
    MediaRef cardAlbumArtistImage, cardAlbumNameImage;
    int16_t artistID = 0;
    static void Fields(auto& field) {
        using T = CardBookChartData;
        IAsset::Fields(field);
        field("cardAlbumArtistImage", &T::cardAlbumArtistImage), field("cardAlbumNameImage", &T::cardAlbumNameImage);
        field("artistID", &T::artistID), field("orderIndex", &T::index);
    }
};

// The reward for reaching a card book level.
struct CardBookRewardData : IAsset, IProduct {
    int16_t level = 0;
    int64_t heartValue = 0;  // heart points needed
    IconCode rewardIcon = 0;
    static void Fields(auto& field) {
        using T = CardBookRewardData;
        IAsset::Fields(field);
        field("level", &T::level), field("heartValue", &T::heartValue), field("icon", &T::rewardIcon);
        field("item", &T::item), field("itemName", &T::itemName), field("rewardQuantity", &T::quantity);
    }
};

// A voice recording, photo or movie that a card unlocks in the card book.
struct BenefitData : IAsset, ISorted {
    int16_t cardID = 0;
    std::optional<BenefitType> benefitType;
    int16_t unlockable = 0;          // 1 if available; unlocked from the start if `grade` is empty
    std::optional<CardGrade> grade;  // required card grade
    int16_t paymentType = 0;         // item code
    IconCode icon = 0;
    int32_t price = 0;
    MediaRef titleImageURL;
    MediaRef contentImageURL;  // for a movie, the video label (see LabelledContent)
    MediaRef contentVoiceURLJP, contentVoiceURLKR, contentVoiceURLUS;
    TextId disableTextID = 0;  // "{0}" is the price, and "{1}" the friendship level
    TextId textID = 0;
    int16_t extScore = 0, extEnergy = 0;
    int16_t friendship = 0;  // friendship level needed
    static void Fields(auto& field) {
        using T = BenefitData;
        IAsset::Fields(field);
        field("cardID", &T::cardID), field("benefitType", &T::benefitType), field("unlockable", &T::unlockable);
        field("grade", &T::grade), field("paymentType", &T::paymentType), field("icon", &T::icon);
        field("price", &T::price), field("titleImageURL", &T::titleImageURL);
        field("contentImageURL", &T::contentImageURL), field("contentVoiceURLJP", &T::contentVoiceURLJP);
        field("contentVoiceURLKR", &T::contentVoiceURLKR), field("contentVoiceURLUS", &T::contentVoiceURLUS);
        field("disableTextID", &T::disableTextID), field("textID", &T::textID), field("extScore", &T::extScore);
        field("extEnergy", &T::extEnergy), field("friendship", &T::friendship), field("orderIndex", &T::index);
    }
};

}
