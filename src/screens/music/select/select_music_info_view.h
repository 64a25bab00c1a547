#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/flow_title.h"
#include "engine_ext/widgets/page_indicator_view.h"
#include "foundation/time/date_time.h"
#include "host/canvas/list.h"
#include "host/canvas/toggle.h"
#include "host/clips/clips.h"
#include "play/rules/enums.h"
#include "screens/music/select/record_view.h"
#include "screens/music/select/select_music_unit_cell_view.h"
#include "screens/music/select/star.h"
#include "screens/music/select/unit_bonus_view.h"

namespace velmorine {

// Shows the selected song's details, such as records and price, and lets the player choose a unit of cards and a
// background.
class SelectMusicInfoView : public View {
public:
    enum class TouchEvent { Unit, LiveBackground };  // LiveBackground carries the selected GAMELIVEMODE_TYPE
    enum class ScrollState { None, First, Middle, Last };

    struct Param {
        std::shared_ptr<host::Texture> albumImage;
        int16_t code = -1;
        std::string name, albumName;
        int16_t musicAttribute = -1;
        Difficult difficult{};
        int star = 0;
        RecordView::Param topRecordParam, myRecordParam;
        bool isLock = false, isAppointMusic = false;
        int liveVideoCount = 0;
        std::string liveVideoTitle;
        GAMELIVEMODE_TYPE liveBackgroundValue{};
        bool isHeadphoneEvent = false;  // whether to show that an event changes the song price until `closeTime`
        DateTime closeTime;
    };
    void Refresh(const Param& param);

    void SetVideoOnOff(bool isOn);  // shows the video selection if `isOn` is true and the song has several videos
    void SetVideoName(const std::string& videoName) { liveVideoTitle->SetText(videoName); }
    void UnlockMusicComplete();

    void SetRankingButtonText(const std::string& text) { rankingButton->SetText(text); }
    // Replaces the displayed power and health of the selected unit. An empty text is shown as a dash.
    void RefreshBonus(const std::string& powerText, const std::string& healthText) {
        bonus->RefreshBonus(powerText, healthText);
    }
    void ShowLayout() { stars->object().SetActive(true); }
    void HideLayout() { stars->object().SetActive(false); }

    // Functions for the player's units (sets of cards), which are shown one per page. The arrows wrap around at both
    // ends.
    void SetSlot(int unitCount, SelectMusicUnitCellView::RefreshDelegate getPage);
    void RefreshScroller() { scroller->Refresh(); }
    void JumpToDataIndex(int dataIndex, bool isAnimated);
    void SetToggleTarget(int index);
    void SetScrollArrow(ScrollState state);  // hides the arrow at the first or last unit; None changes nothing
    host::Listeners<int> PageJumpListener;   // receives the index of the unit now in view

    void OnStarted() override;
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = SelectMusicInfoView;
        View::VisitFields(visit), visit("backgrounds", &Self::backgrounds), visit("musicAlbum", &Self::musicAlbum);
        visit("musicName", &Self::musicName), visit("albumTitle", &Self::albumTitle);
        visit("difficult", &Self::difficult), visit("stars", &Self::stars);
        visit("attributeList", &Self::attributeList), visit("appointMusicBorder", &Self::appointMusicBorder);
        visit("topRecord", &Self::topRecord), visit("myRecord", &Self::myRecord), visit("bonus", &Self::bonus);
        visit("scroller", &Self::scroller), visit("toggleView", &Self::toggleView), visit("arrows", &Self::arrows);
        visit("arrowLeft", &Self::arrowLeft), visit("arrowRight", &Self::arrowRight);
        visit("changeAnim", &Self::changeAnim), visit("liveVideo", &Self::liveVideo);
        visit("liveVideoTitle", &Self::liveVideoTitle), visit("startButton", &Self::startButton);
        visit("videoWatchStartButton", &Self::videoWatchStartButton), visit("lockButton", &Self::lockButton);
        visit("headphoneEvent", &Self::headphoneEvent), visit("remainingTime", &Self::remainingTime);
        visit("playModeObjects", &Self::playModeObjects), visit("videoWatchItem", &Self::videoWatchItem);
        visit("videoWatchItemCount", &Self::videoWatchItemCount), visit("rankingButton", &Self::rankingButton);
        visit("OnLeft", &Self::TurnPage<-1>), visit("OnRight", &Self::TurnPage<1>);
        visit("OnLiveBackground", &Self::OnLiveBackground);
    }

private:
    template <int pageOffset> void TurnPage() { JumpToDataIndex(scroller->MiddleDataIndex() + pageOffset, true); }
    void OnLiveBackground(host::Toggle& toggle);
    void ShowBackgrounds(const Param& param);
    void ShowButtons(bool isLocked);
    void ShowPrice();

    int16_t songCode_ = -1;
    int liveVideoCount_ = 0;
    DateTime closeTime_;

    std::vector<Ref<host::Toggle>> backgrounds;  // indexed by GAMELIVEMODE_TYPE
    Ref<host::RawImage> musicAlbum;
    Ref<FlowTitle> musicName, albumTitle, liveVideoTitle;
    // `difficult` is indexed by difficulty, and `attributeList` by song attribute. At most one object of each is
    // visible.
    std::vector<Ref<host::SceneObject>> difficult, attributeList;
    Ref<Star> stars;
    Ref<RecordView> topRecord, myRecord;
    Ref<UnitBonusView> bonus;
    Ref<host::List> scroller;
    Ref<PageIndicatorView> toggleView;
    Ref<host::SceneObject> arrows, arrowLeft, arrowRight;  // `arrows` contains the other two
    Ref<host::SceneObject> appointMusicBorder, liveVideo, headphoneEvent, videoWatchItem;
    std::vector<Ref<host::SceneObject>> playModeObjects;  // hidden in PLAYMODE_TYPE::MoviePlayer
    Ref<host::Clips> changeAnim;                          // plays when the song has been unlocked
    Ref<ExpandButton> startButton, videoWatchStartButton, lockButton, rankingButton;
    Ref<host::Text> remainingTime, videoWatchItemCount;
};

}
