/*
 * Declares the ranking popup and the parameters that feed it. The popup keeps no ranking data of
 * its own: it calls the functions in Param whenever it needs the difficulty, a place or the time.
 * Button presses leave as events, so whoever binds them decides what happens.
 */
#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "foundation/time/date_time.h"
#include "records/enums.h"
#include "screens/music/ranking_scroll_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Shows this week's top 100 players for a song, one difficulty at a time.
class MusicRankingPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Music_Ranking";
    enum class Event { MusicRanking, HallOfFame, TheFirst, UpdateMusicRanking, UpdateHallOfFame, Easy, Normal, Hard };
    struct Param : Popup::Param {
        std::string musicTitle, albumName;
        WWWFile::DownloadPath albumPath;
        // A function, so that each refresh picks up the current difficulty.
        std::function<Difficult()> difficult;  // the displayed difficulty
        // Takes ranks from 0: the popup asks for rank 0 itself, and the list asks for the ranks
        // after it.
        MusicRankingScrollView::ParamGetter musicRankingListener;
        // Gets ranks from 1 up, because a click on the first place raises TheFirst instead.
        std::function<void(MusicRankingPopup& popup, int rankIndex)> itemClickedCallback;
        // Both are called on every update while the popup is open. `timeFunc` returns
        // DateTime::MinValue as long as the time is unknown, which pauses the countdown.
        std::function<DateTime()> timeFunc, endTimeFunc;
        int rankingCount = 0;  // including first place
        // Whether each difficulty can be chosen; the button of one that is false is disabled.
        bool isEasy = false, isNormal = false, isHard = false;
    };

    void SetButtons(Difficult difficult, bool isEasy, bool isNormal, bool isHard);
    // A negative value is allowed and shown as zero.
    void UpdateRemainingTime(Ticks timeLeft);
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = MusicRankingPopup;
        Popup::VisitFields(visit), visit("remainingTime", &Self::remainingTime), visit("buttons", &Self::buttons);
        visit("backGrounds", &Self::backGrounds), visit("topBackGrounds", &Self::topBackGrounds);
        visit("album", &Self::album), visit("albumNameObject", &Self::albumNameObject, true);
        // The album name and its object are optional, so they must be tested for null before use.
        visit("albumName", &Self::albumName, true), visit("musicName", &Self::musicName);
        visit("topRanking", &Self::topRanking), visit("musicRankingScroll", &Self::musicRankingScroll);
        visit("basicAlpha", &Self::basicAlpha), visit("notSelectedAlpha", &Self::notSelectedAlpha);
        visit("OnMusicRanking", &Self::RaiseEvent<Event::MusicRanking>);
        visit("OnHallOfFame", &Self::RaiseEvent<Event::HallOfFame>), visit("OnEasy", &Self::RaiseEvent<Event::Easy>);
        visit("OnNormal", &Self::RaiseEvent<Event::Normal>), visit("OnHard", &Self::RaiseEvent<Event::Hard>);
    }

private:
    void OnPopupDidStart() override;
    void OnRefresh() override;
    template <Event event> void RaiseEvent() { DoEvent(event); }

    Ref<host::Text> remainingTime;
    std::vector<Ref<ExpandButton>> buttons;  // indexed by difficulty, like `backGrounds` and `topBackGrounds`
    std::vector<Ref<host::SceneObject>> backGrounds, topBackGrounds;
    Ref<host::RawImage> album;
    Ref<host::SceneObject> albumNameObject;
    Ref<FlowTitle> albumName, musicName;
    Ref<RankingView> topRanking;
    Ref<MusicRankingScrollView> musicRankingScroll;
    // Opacity of the button labels, for the selected difficulty and for the others.
    float basicAlpha = 1, notSelectedAlpha = 0.35f;
    // Measured in seconds on `host::Clock::realTime`. Zero lets the first request go out at once.
    double nextRequestTime_ = 0;  // earliest time to request the ranking again after the week has ended
};

}
