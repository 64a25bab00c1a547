#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Opens a presenter by its type, so that callers don't need to include its class.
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
    static std::vector<std::string> UnregisteredTypes();  // returns the names of types for which no class is registered

    // Opens the presenter and calls `callback` if it returns a result. If no class is registered for the type, the
    // result is "not done".
    static void Open(Type type, Record param = {}, IPresenter::CompleteCallback callback = {});
    // Opens the presenter and returns its result to the coroutine that awaits it.
    static host::Async<IPresenter::Result> Run(Type type, Record param = {});

    static IPresenter* GetPresenter(Type type);  // returns null if the presenter hasn't been opened in this scene
    static void Clear();                         // forgets all presenters; those that are still open continue

private:
    using Factory = std::function<std::shared_ptr<IPresenter>()>;
    static void Register(Type type, Factory factory);
};

}
