#pragma once
#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/video/video.h"
#include "play/drawing/ingame_renderer.h"
#include "play/loading/ingame_loading.h"
#include "play/rules/auto_player.h"
#include "play/rules/play_music.h"
#include "shell/overlay/wait.h"
#include "widgets/widget_view.h"

namespace velmorine {

class PlayIntro;
class PlayKeyNames;

// The play screen, for a song, touch calibration or a concert recording. It is the root of the layout "IngameScene".
// The scene calls Load with the loaded data and handles the events.
class IngameView : public WidgetView, public PlayView {
public:
    enum class STATE { Waiting, Idle, ReadyToStart, Intro, Running, Stopped, EndingRaveFinal, Ending };
    enum class EVENT {
        Clear,  // after the song or concert recording, once the screen is black
        Leave,
        Gameover,  // the scene calls ShowGameOverPopup
        Retry,
        SelectMusic,
        StageContinue,  // the scene calls OnStageContinue if the payment succeeds
        DeprecatedInterface_SendLeague,
        DeprecatedInterface_ClearTutorial,  // calibration is finished
        EXIT,
        Over,  // the song is over, and its clear effect starts
    };
    static IngameView* Instance() { return instance_; }
    static inline bool IsTutorialNext = false;  // set this to let the tutorial's calibration finish

    void Load(IngameLoadingDatas datas);
    void Unload();
    void AppSuspend();
    void AppResume();
    void ShowGameOverPopup(int headphoneCount);  // `headphoneCount`: price of playing again
    void OnStageContinue();
    void ActiveGameoverErrorMessage(bool active);

    // These functions are public for the calibration screen.
    void Reset();                         // prepares a new attempt
    void ResyncNotes(float calibration);  // applies a calibration in seconds to this session only
    void GameFireRun();                   // starts the chart
    int PlaySfxAndGetId(INGAME_SFX sound) const;

    void DoEvent(EVENT event) { WidgetView::DoEvent(static_cast<int>(event)); }
    STATE State() const { return state_; }
    bool IsLoaded() const { return session_.has_value(); }
    const PlaySession& Session() const { return *session_; }
    const SeqContext& Context() const { return *datas_.LoadedContext; }
    // How far the music is ahead of the chart, in seconds. Empty if no music is playing, or if this can't be measured
    // exactly.
    std::optional<double> MusicAheadSec() const;

    // For development
    std::optional<float> AutoPlayError;  // if set, plays automatically, with about this timing error in seconds
    float TestPlayTime = 0;              // where the chart starts, in seconds
    void SetCardInfo() {
        if (IsLoaded()) session_->SetCardInfo();
    }
    void ForceStageClear(int clearStarCount);  // ends the song with a result that earns this many stars, 1 to 3

    void PushedEscapeKey();

    void OnCreated() override;
    void Update() override;
    void OnDestroyed() override { Unload(); }
    static void VisitFields(auto& visit) {
        using Self = IngameView;
        Component::VisitFields(visit), visit("IngameRenderer", &Self::renderer),
            visit("videoPlayer", &Self::videoPlayer);
        visit("movie", &Self::movie), visit("MainPanel", &Self::MainPanel), visit("AutoSyncRoot", &Self::AutoSyncRoot);
        visit("Intro", &Self::intro), visit("BtnPause", &Self::BtnPause), visit("WaitCollider", &Self::WaitCollider);
        visit("keyNames", &Self::keyNames), visit("PopupPanelObj", &Self::PopupPanelObj);
        visit("PopupPause", &Self::PopupPause), visit("PopupNetworkPause", &Self::PopupNetworkPause);
        visit("PopupNetworkPauseSync", &Self::PopupNetworkPauseSync);
        visit("PopupPauseContinue", &Self::PopupPauseContinue), visit("PopupGameOver", &Self::PopupGameOver);
        visit("HeadphoneNum", &Self::HeadphoneNum), visit("continueDiamondNum", &Self::continueDiamondNum);
        visit("gameOverErrorMessage", &Self::gameOverErrorMessage), visit("OnPauseButton", &Self::OnPauseButton);
        visit("OnClickContinue", &Self::OnClickContinue), visit("OnClickSelectMusic", &Self::OnClickSelectMusic);
        visit("OnClickLeave", &Self::OnClickLeave), visit("OnClickRetry", &Self::OnClickRetry);
        visit("OnClickStageContinue", &Self::OnClickStageContinue), visit("OnClickAsyncRetry", &Self::OnClickContinue);
        visit("OnClickAsyncExit", &Self::OnClickAsyncExit);
    }
    UICache WaitCollider;  // blocks the buttons behind PopupPanelObj while the player is leaving the screen

private:
    const PlayFlags& Flags() const { return datas_.setup.flags; }
    bool IsMoviePlayer() const { return datas_.setup.playMode == PLAYMODE_TYPE::MoviePlayer; }
    // Wraps a member function in a callback that does nothing unless a session is loaded.
    std::function<void()> MakeCallback(void (IngameView::*method)());

    // Loading, implemented in ingame_view_load.cpp
    void LoadVideo();
    void LoadLastSetup();
    std::optional<host::Vec2> FindKeyPosition(host::Key key) const;  // the point on the screen that the key touches

    // Playing the chart
    void GameReady();
    void GameStart();
    void StartIntro();
    void UpdateIntro();
    void Play(float startSec);
    void UpdateGame();
    void AdvanceSession(const PlayClock& clock);
    std::span<const PlayTouch> CollectTouches();
    void Stop();
    void OnEnd();
    void OnClose();
    void SendClear() { DoEvent(EVENT::Clear); }

    // Sounds, implemented in ingame_view_sound.cpp
    bool ShouldPlaySfx(INGAME_SFX sound);
    void PlaySfx(INGAME_SFX sound) override;
    void StartMusic(float startSec) override;

    // Pauses and popups, implemented in ingame_view_pause.cpp
    void OnGameOver() override;
    void OnPauseButton();
    void OnClickContinue();
    void OnClickSelectMusic() { DoEvent(EVENT::SelectMusic); }
    void OnClickLeave() { PlaySfxAndGetId(INGAME_SFX::SELECT), DoEvent(EVENT::Leave); }
    void OnClickRetry() { DoEvent(EVENT::Retry); }
    void OnClickStageContinue() { DoEvent(EVENT::StageContinue); }
    void OnClickAsyncExit() { DoEvent(EVENT::EXIT); }
    bool IsCoveredByPopup() const { return PopupPanelObj.IsActive() && !PopupPauseContinue.IsActive(); }
    void OpenPausePopup();
    void ClosePopups();
    void StartCountdown();
    void StopCountdown();
    void Pause();
    void Resume();
    void PauseWhileOffline();
    void PauseWhileUnfocused();

    static inline Ref<IngameView> instance_;

    Ref<IngameRenderer> renderer;
    Ref<host::Video> videoPlayer;
    Ref<host::RawImage> movie;  // shows the video if it is a concert recording
    Ref<PlayIntro> intro;
    Ref<PlayKeyNames> keyNames;
    Ref<host::SceneObject> AutoSyncRoot;  // parent of the calibration screen
    Ref<host::Button> BtnPause;
    UICache MainPanel, PopupPanelObj;  // parents of the IngameRenderer and of these popups:
    UICache PopupPause, PopupNetworkPause, PopupNetworkPauseSync, PopupPauseContinue, PopupGameOver;
    Ref<host::Text> HeadphoneNum, continueDiamondNum, gameOverErrorMessage;

    IngameLoadingDatas datas_;
    std::optional<PlaySession> session_;
    std::optional<PlayMusic> music_;
    std::optional<AutoPlayer> autoPlayer_;
    STATE state_ = STATE::Waiting;
    bool isReady_ = false, hasVideo_ = false;
    bool IsPaused = false, IsSuspended = false;
    float introSec_ = 0;  // chart time during the count-in: negative, since the chart starts at 0
    int introBeatsLeft_ = 0;
    float musicStartSec_ = 0;  // chart time at which the music starts
    // The number of judged notes at the last request for a hit sound, and how many requests there were since it
    // changed.
    int lastJudgedCount_ = 0, hitSoundRequestCount_ = 0;
    std::vector<PlayTouch> touches_;

    static constexpr double kMaxClockGap = 0.001;  // clock readings more than this many seconds apart aren't compared
    double sequencerUpdateTime_ = 0;               // on PlatformClock, in seconds
    bool isUpdateTimeExact_ = false;

    Wait::Handle PauseContinueHandle;  // the running countdown
    int PauseContinueAudioHandle = -1;
};

// Passes the Escape key to the IngameView on the same object, which handles it differently from other screens.
class IngameAndroidEscape : public host::Component {
public:
    void Update() override;
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }
};

void RegisterPlayScreen();

}
