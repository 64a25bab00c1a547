#include "cards.h"
#include "network/command/game.h"
#include "records/asset/artists.h"

#include <ranges>

// The tutorial. Each step counts once, and the last one brings a reward.
namespace velmorine::server {

constexpr Sheet<ProfileData> profiles{"profiledata"};

// The second card of the member on the player's profile picture. Players have the first one from the start.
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
    if (step == TutorialStep::Reward) {  // a strong card of the favourite member, and some currency
        GiveCards(visit, rewards, ItemCategory::CardPackNormal, {{FavouriteCard(visit), CardGrade::B}});
        Give(visit, rewards, ItemCategory::FreeDiamond, 200);
        Give(visit, rewards, ItemCategory::FreeRhythmPoint, 3000);
    }
    return rewards;
}

void AddTutorial(Rules& rules) { rules.On(GameCommand::tutorialStepComplete, CompleteLesson); }

}
