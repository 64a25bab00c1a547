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

// Plays one chart, from its loading data to its end: the root of the screen "IngameScene". The scene around it hands it
// the data, calls Load, and acts on its events.
class IngameView : public WidgetView, public PlayView {
public:
    enum class STATE { Waiting, Idle, ReadyToStart, Intro, Running, Stopped, EndingRaveFinal, Ending };
    enum class EVENT {
        Clear,  // the song is over, and the screen black
        Leave,
        Gameover,  // answered by ShowGameOverPopup
        Retry,
        SelectMusic,
        StageContinue,  // answered by OnStageContinue, or an error message
        DeprecatedInterface_SendLeague,
        DeprecatedInterface_ClearTutorial,  // the calibration run is done
        EXIT,
        Over,  // the song has ended well: its clear begins
    };
    static IngameView* Instance() { return instance_; }
    static inline bool IsTutorialNext = false;  // the tutorial's calibration may go on

    void Load(IngameLoadingDatas datas);
    void Unload();
    void AppSuspend();
    void AppResume();
    void ShowGameOverPopup(int headphoneCount);  // that it costs to play the song again
    void OnStageContinue();
    void ActiveGameoverErrorMessage(bool active);

    // For the calibration run.
    void Reset();                         // a new attempt
    void ResyncNotes(float calibration);  // in seconds, for this play
    void GameFireRun();                   // the chart starts
    int PlaySfxAndGetId(INGAME_SFX sound) const;

    void DoEvent(EVENT event) { WidgetView::DoEvent(static_cast<int>(event)); }
    STATE State() const { return state_; }
    bool IsLoaded() const { return session_.has_value(); }
    const PlaySession& Session() const { return *session_; }
    const SeqContext& Context() const { return *datas_.LoadedContext; }
    // Seconds by which the music runs ahead of the chart, at this moment. None while it doesn't play.
    std::optional<double> MusicAheadSec() const;

    // For development.
    std::optional<float> AutoPlayError;  // plays by itself, touching that many seconds beside the notes
    float TestPlayTime = 0;              // the second at which the chart starts
    void SetCardInfo() {
        if (IsLoaded()) session_->SetCardInfo();
    }
    void ForceStageClear(int clearStarCount);  // the song is over at once, with the result of a play that earns them

    void PushedEscapeKey();

    void Created() override;
    void Update() override;
    void Destroyed() override { Unload(); }
    static void Fields(auto& f) {
        using T = IngameView;
        Component::Fields(f), f("IngameRenderer", &T::renderer), f("videoPlayer", &T::videoPlayer);
        f("movie", &T::movie), f("MainPanel", &T::MainPanel), f("AutoSyncRoot", &T::AutoSyncRoot);
        f("Intro", &T::intro), f("BtnPause", &T::BtnPause), f("WaitCollider", &T::WaitCollider);
        f("keyNames", &T::keyNames);
        f("PopupPanelObj", &T::PopupPanelObj), f("PopupPause", &T::PopupPause);
        f("PopupNetworkPause", &T::PopupNetworkPause), f("PopupNetworkPauseSync", &T::PopupNetworkPauseSync);
        f("PopupPauseContinue", &T::PopupPauseContinue), f("PopupGameOver", &T::PopupGameOver);
        f("HeadphoneNum", &T::HeadphoneNum), f("continueDiamondNum", &T::continueDiamondNum);
        f("gameOverErrorMessage", &T::gameOverErrorMessage);
        f("OnPauseButton", &T::OnPauseButton), f("OnClickContinue", &T::OnClickContinue);
        f("OnClickSelectMusic", &T::OnClickSelectMusic), f("OnClickLeave", &T::OnClickLeave);
        f("OnClickRetry", &T::OnClickRetry), f("OnClickStageContinue", &T::OnClickStageContinue);
        f("OnClickAsyncRetry", &T::OnClickContinue), f("OnClickAsyncExit", &T::OnClickAsyncExit);
    }
    UICache WaitCollider;  // shown while the screen is left: nothing can be touched any more

private:
    const PlaySwitches& Switches() const { return datas_.setup.switches; }
    bool IsMoviePlayer() const { return datas_.setup.playMode == PLAYMODE_TYPE::MoviePlayer; }
    // One of the steps below, for who calls back later: if the play is gone by then, nothing happens.
    std::function<void()> Mine(void (IngameView::*step)());

    // Loading, in ingame_view_load.cpp
    void LoadVideo();
    void LoadLastSetup();
    std::optional<host::Vec2> PlaceOf(host::Key key) const;  // where it touches

    // From the start to the end
    void GameReady();
    void GameStart();
    void StartIntro();
    void UpdateIntro();
    void Play(float sec);
    void UpdateGame();
    void Step(const PlayClock& clock);
    std::span<const PlayTouch> Touches();
    void Stop();
    void OnEnd();
    void OnClose();
    void TellClear() { DoEvent(EVENT::Clear); }

    // Sounds, in ingame_view_sound.cpp
    bool IsHeard(INGAME_SFX sound);
    void PlaySfx(INGAME_SFX sound) override;
    void StartMusic(float sec) override;

    // Pauses, in ingame_view_pause.cpp
    void OnGameOver() override;
    void OnPauseButton();
    void OnClickContinue();
    void OnClickSelectMusic() { DoEvent(EVENT::SelectMusic); }
    void OnClickLeave() { PlaySfxAndGetId(INGAME_SFX::SELECT), DoEvent(EVENT::Leave); }
    void OnClickRetry() { DoEvent(EVENT::Retry); }
    void OnClickStageContinue() { DoEvent(EVENT::StageContinue); }
    void OnClickAsyncExit() { DoEvent(EVENT::EXIT); }
    bool IsCovered() const { return PopupPanelObj.IsActive() && !PopupPauseContinue.IsActive(); }
    void OpenPausePopup();
    void ClosePopups();
    void StartCountdown();
    void StopCountdown();
    void Pause();
    void Resume();
    void PauseWhileOffline();
    void WaitForPlayer();

    static inline Ref<IngameView> instance_;

    Ref<IngameRenderer> renderer;
    Ref<host::Video> videoPlayer;
    Ref<host::RawImage> movie;  // shows it in place of a play
    Ref<PlayIntro> intro;
    Ref<PlayKeyNames> keyNames;
    Ref<host::SceneObject> AutoSyncRoot;  // for the calibration run
    Ref<host::Button> BtnPause;
    UICache MainPanel, PopupPanelObj;  // the lanes with all around them; the layer of these popups:
    UICache PopupPause, PopupNetworkPause, PopupNetworkPauseSync, PopupPauseContinue, PopupGameOver;
    Ref<host::Text> HeadphoneNum, continueDiamondNum, gameOverErrorMessage;

    IngameLoadingDatas datas_;
    std::optional<PlaySession> session_;
    std::optional<PlayMusic> music_;
    std::optional<AutoPlayer> autoPlayer_;
    STATE state_ = STATE::Waiting;
    bool isReady_ = false, hasVideo_ = false;
    bool IsPaused = false, IsSuspended = false;
    float introSec_ = 0;              // of the chart, which starts at 0
    int introBeats_ = 0;              // that are left
    float musicStartSec_ = 0;         // in the chart
    int judged_ = 0, holdSteps_ = 0;  // notes so far, and steps of combo since the last of them
    std::vector<PlayTouch> touches_;

    static constexpr double kExact = 0.001;  // seconds that may pass between two clocks that are compared
    double readAt_ = 0;                      // on the platform's clock, when the chart's was read
    bool isReadExact_ = false;

    Wait::Handle PauseContinueHandle;  // of the countdown that runs
    int PauseContinueAudioHandle = -1;
};

// Hands the back key to the play on the same object: it means more there than in other screens.
class IngameAndroidEscape : public host::Component {
public:
    void Update() override;
    static void Fields(auto& f) { Component::Fields(f); }
};

void RegisterPlayScreen();  // its components, for layouts

}
