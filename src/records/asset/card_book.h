#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// An artist's page in the card book.
struct CardBookChartData : IAsset, ISorted {
    MediaRef cardAlbumArtistImage, cardAlbumNameImage;
    int16_t artistID = 0;
    static void VisitFields(auto& visit) {
        using T = CardBookChartData;
        IAsset::VisitFields(visit);
        visit("cardAlbumArtistImage", &T::cardAlbumArtistImage), visit("cardAlbumNameImage", &T::cardAlbumNameImage);
        visit("artistID", &T::artistID), visit("orderIndex", &T::index);
    }
};

// The reward for reaching a card book level. Currently unused.
struct CardBookRewardData : IAsset, IProduct {
    int16_t level = 0;
    int64_t heartValue = 0;  // heart points needed
    IconCode rewardIcon = 0;
    static void VisitFields(auto& visit) {
        using T = CardBookRewardData;
        IAsset::VisitFields(visit);
        visit("level", &T::level), visit("heartValue", &T::heartValue), visit("icon", &T::rewardIcon);
        visit("item", &T::item), visit("itemName", &T::itemName), visit("rewardQuantity", &T::quantity);
    }
};

// A voice recording, photo or movie that belongs to a card in the card book.
struct BenefitData : IAsset, ISorted {
    int16_t cardID = 0;
    std::optional<BenefitType> benefitType;
    int16_t unlockable = 0;          // 1 if the benefit is available; if `grade` is also empty, every player has it
    std::optional<CardGrade> grade;  // grade that the player's card must have reached
    int16_t paymentType = 0;         // item code
    IconCode icon = 0;
    int32_t price = 0;
    MediaRef titleImageURL;
    MediaRef contentImageURL;  // if the benefit is a movie, its label (see LabelledContent)
    MediaRef contentVoiceURLJP, contentVoiceURLKR, contentVoiceURLUS;
    TextId disableTextID = 0;  // explains how to unlock the benefit; "{0}" is the price, "{1}" the friendship level
    TextId textID = 0;
    int16_t extScore = 0, extEnergy = 0;
    int16_t friendship = 0;  // friendship level needed
    static void VisitFields(auto& visit) {
        using T = BenefitData;
        IAsset::VisitFields(visit);
        visit("cardID", &T::cardID), visit("benefitType", &T::benefitType), visit("unlockable", &T::unlockable);
        visit("grade", &T::grade), visit("paymentType", &T::paymentType), visit("icon", &T::icon);
        visit("price", &T::price), visit("titleImageURL", &T::titleImageURL);
        visit("contentImageURL", &T::contentImageURL), visit("contentVoiceURLJP", &T::contentVoiceURLJP);
        visit("contentVoiceURLKR", &T::contentVoiceURLKR), visit("contentVoiceURLUS", &T::contentVoiceURLUS);
        visit("disableTextID", &T::disableTextID), visit("textID", &T::textID), visit("extScore", &T::extScore);
        visit("extEnergy", &T::extEnergy), visit("friendship", &T::friendship), visit("orderIndex", &T::index);
    }
};

}
