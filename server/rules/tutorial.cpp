#include "cards.h"
#include "network/command/game.h"
#include "records/asset/artists.h"

#include <ranges>

// The tutorial. Its last step brings a reward.
namespace velmorine::server {

constexpr Sheet<ProfileData> profileSheet{"profiledata"};

// Returns the second card of the member on the player's profile picture, because the first one may be among the cards
// that all players start with.
static int16_t ChooseRewardCard(RequestContext& context) {
    const ProfileData* picture = context.content.Find(profileSheet, context.player.profileCode.value_or(0));
    auto artistCards = context.content.Rows(cardDesignSheet) | std::views::filter([&](const CardData& card) {
                           return card.artist == (picture ? picture->artist : 0);
                       });
    const auto secondCard = std::ranges::next(artistCards.begin(), 1, artistCards.end());
    Require(secondCard != artistCards.end());
    return secondCard->code;
}

static Rewards CompleteTutorialStep(RequestContext& context, int16_t stepNumber) {
    const auto step = TutorialStep(stepNumber);
    network::Player& player = context.player;
    Require(step >= TutorialStep::ProfileSetting && step <= TutorialStep::Reward);
    Rewards rewards;
    if (step <= player.tutorialStep) return rewards;
    Require(step != TutorialStep::Reward || player.tutorialStep == TutorialStep::AutoSync,
            ResponseCode::TUTORIAL_NOT_FAST_FORWARD);
    player.tutorialStep = step;
    if (step == TutorialStep::Reward) {  // a card of the favourite member, and some currency
        GiveCards(context, rewards, ItemCategory::CardPackNormal, {{ChooseRewardCard(context), CardGrade::B}});
        AddToBalance(context, rewards, ItemCategory::FreeDiamond, 200);
        AddToBalance(context, rewards, ItemCategory::FreeRhythmPoint, 3000);
    }
    return rewards;
}

void AddTutorialRules(Rules& rules) { rules.AddHandler(GameCommand::tutorialStepComplete, CompleteTutorialStep); }

}
