#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Opens presenters by type, without depending on their classes.
class PresenterFactory {
public:
    enum class Type {
        Tutorial,
        Help,
        CardEquip,
        CardLevelup,
        CardUpgrade,
        CardUpgradeGuide,
        CardSell,
        CardThemeGuide,
        InventoryExpand,
        UserAdvancement,
        Schedule,
        Achievement,
        Statistics,
        ChangeNickname,
        EntryNickName,
        ChangeCondition,
        Notice,
        GameSetting,
        Rights,
        MusicRanking,
        TutorialHelp,
        TutorialProfile,
        ConditionStore,
        MusicUnlock,
        InstallMusic,
        Attendance,
        ProfileBuy,
        TermsAndPolicy,
        ProfileUnavailable,
        TutorialSkip,
        LeagueWeekly,
        LeagueWeeklyReward,
        LeagueRewardInfo,
        Message,
        MembershipCheck,
        MembershipReward,
        AD,
        CollectEvent,
        AppointMusic,
        ResourceDownload,
        ComebackAttendance,
        ComebackUserStore,
        Exit,
        Mileage,
        SequentialLogin,
        EventAttendance = 46,
        EventChallengeRanking,
        EventChallengeRankingReward,
        RankingEvent,
        RankingEventReward,
        RankingEventRewardInfo,
        RecommendedEquip,
        RecommendedRegist,
        TitleJackEventResult,
        LiveVideo,
        MusicGoalStatus,
        WatchLiveVideo,
        SortMusicList,
        BeginnerMission,
        RaffleEvent,
        MarathonEvent,
        MarathonEventRanking,
        MarathonEventRankingRewardInfo,
        MarathonEventPointReward,
        MarathonEventExchange,
        MarathonEventRankingResult
    };

    template <class P> static void Register(Type type) {
        Register(type, [] { return std::shared_ptr<IPresenter>(std::make_shared<P>()); });
    }
    static std::vector<std::string> Missing();  // names of all types without a registered class

    // If the type has no registered class, immediately reports "not done".
    static void Open(Type type, Record param = {}, IPresenter::CompleteCallback callback = {});
    static host::Async<IPresenter::Result> Run(Type type, Record param = {});  // like Open, for use in routines

    static IPresenter* GetPresenter(Type type);  // null unless already opened in this scene
    static void Clear();                         // open presenters continue, but are no longer reused

private:
    using Factory = std::function<std::shared_ptr<IPresenter>()>;
    static void Register(Type type, Factory factory);
};

}
