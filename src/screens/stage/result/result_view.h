#pragma once
#include "foundation/time/date_time.h"
#include "masterdata/tables/artists.h"
#include "screens/stage/result/result_collect_event_view.h"
#include "screens/stage/result/result_music_view.h"
#include "screens/stage/result/result_score_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The result screen. Its buttons for leaving and playing again appear once everything has been shown.
class ResultView : public SceneView {
public:
    enum class EVENT { Skip, Retry, Exit, VoiceSkip };

    // Returns the member on the player's profile picture or, failing that, on the first card of the selected unit.
    static const Artist* FeaturedMember();
    void InitView(const WWWFile::DownloadPath& backgroundPath);
    void SetSceneTitle(const std::string& text) { headLine->text = text; }
    void EnableVoiceSkipBtn(bool isShown) { btnVoiceSkip->object().SetActive(isShown); }
    void HideSkipBtn() { btnSkip->object().SetActive(false); }
    void Shake();
    void ChangeRetryCountColor();  // despite its name, shows the buttons for leaving, playing again and sharing

    // The price of playing the song again, and the event that may change it.
    struct Param {
        bool isHeadphoneEvent = false;
        DateTime closeTime;
        std::function<int()> headphoneCount;  // price of playing again, in headphones
    };
    void RefreshHeadphoneEvent(Param param);

    ResultMusicView& MusicView() const { return *musicView; }
    ResultScoreView& ScoreView() const { return *scoreView; }
    ResultCollectEventView& CollectEventView() const { return *collectEventView; }
    float ScoreAnimTime() const { return scoreAnimTime; }
    float TotalAnimTime() const { return totalAnimTime; }

    static void VisitFields(auto& visit) {
        using Self = ResultView;
        SceneView::VisitFields(visit), visit("btnExit", &Self::btnExit), visit("btnRetry", &Self::btnRetry),
            visit("btnSkip", &Self::btnSkip);
        visit("btnVoiceSkip", &Self::btnVoiceSkip), visit("musicView", &Self::musicView);
        visit("scoreView", &Self::scoreView), visit("collectEventView", &Self::collectEventView);
        visit("scoreAnimTime", &Self::scoreAnimTime), visit("totalAnimTime", &Self::totalAnimTime);
        visit("headLine", &Self::headLine), visit("background", &Self::background);
        visit("memberImage", &Self::memberImage), visit("shake", &Self::shake), visit("ways", &Self::exitButtons);
        visit("headphoneEvent", &Self::headphoneEvent), visit("remainingTime", &Self::remainingTime);
        visit("OnSkip", &Self::RaiseEvent<EVENT::Skip>), visit("OnRetry", &Self::RaiseEvent<EVENT::Retry>);
        visit("OnExit", &Self::RaiseEvent<EVENT::Exit>), visit("OnVoiceSkip", &Self::RaiseEvent<EVENT::VoiceSkip>);
    }

private:
    template <EVENT event> void RaiseEvent() { DoEvent(event); }
    void ShowPrice(const Param& param) { btnRetry->SetPrice("-" + std::to_string(param.headphoneCount())); }
    static host::Routine ShowEventCountdown(ResultView* view, Param param);

    Ref<ExpandButton> btnExit, btnRetry;
    Ref<host::Button> btnSkip, btnVoiceSkip;
    Ref<ResultMusicView> musicView;
    Ref<ResultScoreView> scoreView;
    Ref<ResultCollectEventView> collectEventView;
    float scoreAnimTime = 2, totalAnimTime = 3;  // seconds to count up the longest bar and the total score
    Ref<host::Text> headLine, remainingTime;
    Ref<host::RawImage> background, memberImage;
    Ref<host::SceneObject> exitButtons, headphoneEvent;
    Ref<host::Clips> shake;
};

}
