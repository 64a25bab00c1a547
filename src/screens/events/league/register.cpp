/*
 * Connects the league screens to the rest of the program: view and popup classes are registered
 * under a name, and presenters under a factory type. It also fills the showcase with entries for
 * these screens. The showcase callbacks run later than the registration and partly read
 * LeagueWeeklyControl::League, so a league must be loaded by the time one of the sample popups is
 * opened.
 */
#include "screens/events/league/register.h"

#include "host/layout/layout.h"
#include "screens/events/league/league_result_popups.h"
#include "screens/events/league/league_weekly_presenter.h"
#include "screens/events/league/league_weekly_reward_presenter.h"
#include "shared_ui/name_card/name_card_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {
namespace {

using Presenter = PresenterFactory::Type;

// Describes the player's current class for the sample result. League is dereferenced without a
// check, so it must be loaded.
LeagueView::Param GetMyLeagueParam() {
    const auto& league = *LeagueWeeklyControl::League;
    return {int(league.LeagueClass), league.ClassName, league.ClassColor};
}

void ShowSampleLeagueResult() {
    LeagueWeeklyResultPopup::Param param;
    // Place and state are fixed sample values; only the class comes from the loaded league.
    param.ranking = 2, param.state = RankState::Up, param.currentLeagueParam = GetMyLeagueParam();
    param.SetTexts(LeagueWeeklyResultPopup::textId);
    Popup::Open(LeagueWeeklyResultPopup::layout, param);
}

void ShowSampleLeagueReversal() {
    constexpr int rankChangeTextId = 6063;
    const auto& rankings = LeagueWeeklyControl::League->RankingList;
    LeagueWeeklyReversalPopup::Param param;
    // List indexes start at 0 but places at 1: rankings[4] is shown as fifth and moving down,
    // rankings[3] as fourth and moving up. The list therefore needs at least five entries.
    param.topParam = {rankings[4], 5, RankState::Down}, param.bottomParam = {rankings[3], 4, RankState::Up};
    param.SetTexts(rankChangeTextId);
    Popup::Open("Popup_League_Weekly_Reversal", param);
}

void ShowSignedNameCard() {  // opens a player's name card with a signature, as in the event league
    NameCardParam param;
    // Takes the second entry of the ranking, so the list needs at least two.
    param.player = LeagueWeeklyControl::League->RankingList[1].User, param.isSigned = true;
    param.SetTexts(NameCardPopup::textId);
    Popup::Open(NameCardPopup::layout, param);
}

}

void RegisterLeagueScreens() {
    // Included here, so a caller of this function doesn't have to register the event views
    // separately.
    RegisterEventViews();
    using host::Register;
    // The key is a plain string, so renaming a class in code doesn't change the name it is
    // registered under.
    Register<LeagueWeeklyMusicInfoView>("LeagueWeeklyMusicInfoView");
    Register<LeagueWeeklyLeagueInfoView>("LeagueWeeklyLeagueInfoView");
    Register<LeagueWeeklyMyInfoView>("LeagueWeeklyMyInfoView");
    Register<LeagueWeeklyScoreCellView>("LeagueWeeklyScoreCellView");
    Register<LeagueWeeklyPopup>("LeagueWeeklyPopup"), Register<LeagueWeeklyResultPopup>("LeagueWeeklyResultPopup");
    Register<LeagueWeeklyReversalPopup>("LeagueWeeklyReversalPopup");
    PresenterFactory::Register<LeagueWeeklyPresenter>(Presenter::LeagueWeekly);
    // The event variants have types of their own, because the choice of class is what fixes the
    // answer of IsEvent().
    PresenterFactory::Register<LeagueWeeklyEventPresenter>(Presenter::EventChallengeRanking);
    PresenterFactory::Register<LeagueWeeklyRewardPresenter>(Presenter::LeagueWeeklyReward);
    PresenterFactory::Register<LeagueRewardInfoPresenter>(Presenter::LeagueRewardInfo);
    PresenterFactory::Register<LeagueRewardInfoEventPresenter>(Presenter::EventChallengeRankingReward);
    // These entries run the real presenters through the factory, whereas the last three open a
    // single popup directly with sample parameters.
    Showcase::AddPopup("LeagueWeekly", [] { PresenterFactory::Open(Presenter::LeagueWeekly); });
    Showcase::AddPopup("LeagueWeeklyEvent", [] { PresenterFactory::Open(Presenter::EventChallengeRanking); });
    Showcase::AddPopup("LeagueRewards", [] { PresenterFactory::Open(Presenter::LeagueRewardInfo); });
    Showcase::AddPopup("LeagueRewardsEvent", [] { PresenterFactory::Open(Presenter::EventChallengeRankingReward); });
    Showcase::AddPopup("NameCardSigned", &ShowSignedNameCard);
    Showcase::AddPopup("LeagueResult", &ShowSampleLeagueResult),
        Showcase::AddPopup("LeagueReversal", &ShowSampleLeagueReversal);
}

}
