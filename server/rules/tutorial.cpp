#include "cards.h"
#include "network/command/game.h"
#include "records/asset/artists.h"

#include <ranges>

// The first steps of a player. Each counts once, and the reward comes last.
namespace velmorine::server {

constexpr Sheet<ProfileData> profiles{"profiledata"};

// The second card of the member whose picture the player has chosen: the first one is there from the beginning.
static int16_t FavouriteCard(Visit& visit) {
    const ProfileData* profile = visit.content.Find(profiles, visit.player.profileCode.value_or(0));
    auto of = visit.content.Rows(allCards) |
              std::views::filter([&](const CardData& card) { return card.artist == (profile ? profile->artist : 0); });
    const auto second = std::ranges::next(of.begin(), 1, of.end());
    Demand(second != of.end());
    return second->code;
}

static Rewards CompleteLesson(Visit& visit, int16_t number) {
    const auto step = TutorialStep(number);
    network::Player& player = visit.player;
    Demand(step >= TutorialStep::ProfileSetting && step <= TutorialStep::Reward);
    Rewards rewards;
    if (step <= player.tutorialStep) return rewards;
    Demand(step != TutorialStep::Reward || player.tutorialStep == TutorialStep::AutoSync,
           ResponseCode::TUTORIAL_NOT_FAST_FORWARD);
    player.tutorialStep = step;
    if (step == TutorialStep::Reward) {  // a pack with a strong card of the favourite member, and something to spend
        GiveCards(visit, rewards, ItemCategory::CardPackNormal, {{FavouriteCard(visit), CardGrade::B}});
        Give(visit, rewards, ItemCategory::FreeDiamond, 200);
        Give(visit, rewards, ItemCategory::FreeRhythmPoint, 3000);
    }
    return rewards;
}

void AddTutorial(Rules& rules) { rules.On(GameCommand::tutorialStepComplete, CompleteLesson); }

}
