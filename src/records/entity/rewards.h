#pragma once
#include "records/entity/cards.h"

#include <optional>
#include <string>

namespace velmorine {

bool IsCardPack(ItemCategory category);

// A reward or purchased item that the server has given to the player.
struct RecentProvide {
    struct ProfileEntity {
        int32_t profileCode = 0;
        static void VisitFields(auto& visit) { visit("profileCode", &ProfileEntity::profileCode); }
    };
    struct Context : CardEntity, ProfileEntity {
        static void VisitFields(auto& visit) { CardEntity::VisitFields(visit), ProfileEntity::VisitFields(visit); }
    };

    std::string tag;
    ItemCategory item{};
    int32_t quantity = 0, includeBonusQuantity = 0, includeEventBonusQuantity = 0;
    std::vector<Context> context;  // the cards of a card pack, or the profile pictures

    bool IsCardPack() const;
    std::vector<CardEntity> ToCard() const;        // empty unless the reward is a card pack
    std::vector<ProfileEntity> ToProfile() const;  // empty unless the reward contains profile pictures
    std::string ToString() const;
    static void VisitFields(auto& visit) {
        using Self = RecentProvide;
        visit("tag", &Self::tag), visit("item", &Self::item), visit("quantity", &Self::quantity);
        visit("includeBonusQuantity", &Self::includeBonusQuantity);
        visit("includeEventBonusQuantity", &Self::includeEventBonusQuantity), visit("context", &Self::context);
    }
};

// The marathon event points earned by playing a song, and the player's new total (`totalPoints`).
struct MarathonEventParameters {
    int32_t eventCode = 0, difficultyBonus = 0, scorePoints = 0, totalPoints = 0;
    static void VisitFields(auto& visit) {
        using Self = MarathonEventParameters;
        visit("eventCode", &Self::eventCode), visit("difficultyBonus", &Self::difficultyBonus);
        visit("scorePoints", &Self::scorePoints), visit("totalPoints", &Self::totalPoints);
    }
};

// The rewards for completing a song or a daily mission.
struct ProvideWithExtraExp {
    using MarathonEventParameters = velmorine::MarathonEventParameters;

    std::vector<RecentProvide> reward;
    int32_t extraCollectItem = 0;  // bonus items for the collect event, from the cards' special effects
    std::optional<MarathonEventParameters> marathonEvent;
    static void VisitFields(auto& visit) {
        using Self = ProvideWithExtraExp;
        visit("reward", &Self::reward), visit("extraCollectItem", &Self::extraCollectItem);
        visit("marathonEvent", &Self::marathonEvent);
    }
};

// The result of opening a box in the collect event.
struct PlayGotcha {
    std::vector<RecentProvide> receiveItem;
    int32_t ticketCount = 0;  // event items left
    static void VisitFields(auto& visit) {
        using Self = PlayGotcha;
        visit("receiveItem", &Self::receiveItem), visit("ticketCount", &Self::ticketCount);
    }
};

}
