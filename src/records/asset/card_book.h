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
        using Self = CardBookChartData;
        IAsset::VisitFields(visit);
        visit("cardAlbumArtistImage", &Self::cardAlbumArtistImage);
        visit("cardAlbumNameImage", &Self::cardAlbumNameImage), visit("artistID", &Self::artistID);
        visit("orderIndex", &Self::index);
    }
};

// The reward for reaching a card book level. Currently unused.
struct CardBookRewardData : IAsset, IProduct {
    int16_t level = 0;
    int64_t heartValue = 0;  // heart points needed
    IconCode rewardIcon = 0;
    static void VisitFields(auto& visit) {
        using Self = CardBookRewardData;
        IAsset::VisitFields(visit);
        visit("level", &Self::level), visit("heartValue", &Self::heartValue), visit("icon", &Self::rewardIcon);
        visit("item", &Self::item), visit("itemName", &Self::itemName), visit("rewardQuantity", &Self::quantity);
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
    MediaRef contentImageURL;  // if the benefit is a movie, its label (see MovieLoader)
    MediaRef contentVoiceURLJP, contentVoiceURLKR, contentVoiceURLUS;
    TextId disableTextID = 0;  // explains how to unlock the benefit; "{0}" is the price, "{1}" the friendship level
    TextId textID = 0;
    int16_t extScore = 0, extEnergy = 0;
    int16_t friendship = 0;  // friendship level needed
    static void VisitFields(auto& visit) {
        using Self = BenefitData;
        IAsset::VisitFields(visit);
        visit("cardID", &Self::cardID), visit("benefitType", &Self::benefitType);
        visit("unlockable", &Self::unlockable), visit("grade", &Self::grade), visit("paymentType", &Self::paymentType);
        visit("icon", &Self::icon), visit("price", &Self::price), visit("titleImageURL", &Self::titleImageURL);
        visit("contentImageURL", &Self::contentImageURL), visit("contentVoiceURLJP", &Self::contentVoiceURLJP);
        visit("contentVoiceURLKR", &Self::contentVoiceURLKR), visit("contentVoiceURLUS", &Self::contentVoiceURLUS);
        visit("disableTextID", &Self::disableTextID), visit("textID", &Self::textID);
        visit("extScore", &Self::extScore), visit("extEnergy", &Self::extEnergy);
        visit("friendship", &Self::friendship), visit("orderIndex", &Self::index);
    }
};

}
