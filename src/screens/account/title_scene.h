#pragma once
#include "records/enums.h"
#include "screens/account/title_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The way into the game. It sees to it that the player may come in, chooses a language and agrees to the terms when
// that is due, brings the game's data, sends a new player through a first calibration, signs him in, and leads to the
// lobby.
//
// All that is done is remembered as it is done: who is interrupted goes on from there at the next start. Where
// somebody waits for another screen (Showcase::goOn), nothing is asked, and it opens as soon as there is a player.
class TitleScene : public Scene {
public:
    enum class StateType {
        NetworkCheck,
        SelectLanguage,
        Intro1,
        Intro2,
        TermsAndPolicy,
        Loading,
        LoadingDone,
        Main,  // he is not signed in, and may try again
        Load,
        NewGame,
        LoadGame,  // he is in, and may go on
        AutoLogin,
        NextScene,
        TapTiming
    };
    static bool IsFirstPlayDue();  // the calibration that comes before there is an account

private:
    void OnOpen() override;
    void OnBack() override;
    void Go(host::Routine way);  // one at a time

    host::Routine PlayMusic();
    host::Routine Begin();

    host::Routine ShowMovie();
    host::Routine SelectLanguage();
    host::Routine ShowIntro();
    host::Async<bool> AgreeToTerms();

    // These are false if the game has to stop here, or goes elsewhere first.
    host::Async<bool> LoadData();
    host::Async<bool> CheckTryDownload();  // over a connection that the player may have to pay for
    void ShowLoading();

    host::Routine LoadingDone();
    host::Routine NewGame();
    host::Routine AutoSNSSignIn(PlatformChannel channel);
    host::Routine AutoLogin();
    host::Routine LeaveAccount();  // it is on another device now
    void Main();
    void LoadGame();
    host::Routine NextScene();
    void Wait(TitleView::Way way);

    Ref<TitleView> view;
    Ref<host::Job> way_;
};

}
