#pragma once
#include "records/enums.h"
#include "screens/account/title_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The title screen. Leads the player through language selection, terms, download and sign-in, then opens the lobby.
class TitleScene : public Scene {
public:
    static constexpr int languageTextId = 8;
    enum class StateType {
        NetworkCheck,
        SelectLanguage,
        Intro1,
        Intro2,
        TermsAndPolicy,
        Loading,
        LoadingDone,
        Main,  // not signed in; the player can press a button to sign in
        Load,
        NewGame,
        LoadGame,  // signed in; the player can enter the game
        AutoLogin,
        NextScene,
        TapTiming
    };
    static bool IsCalibrationDue();  // whether a new player still needs the first calibration

private:
    void OnOpen() override;
    void OnBack() override;
    void StartRoutine(host::Routine routine);  // does nothing if the previous routine is still running

    host::Routine PlayMusic();
    host::Routine RunTitleSequence();

    host::Routine ShowMovie();
    host::Routine SelectLanguage();
    host::Routine ShowIntro();
    host::Async<bool> AgreeToTerms();

    // LoadData() and CheckTryDownload() return false if the title screen must stop, for example because the game is
    // quitting.
    host::Async<bool> LoadData();
    host::Async<bool> CheckTryDownload();  // asks the player before using mobile data
    void ShowLoading();

    host::Routine LoadingDone();
    host::Routine NewGame();
    host::Routine AutoSNSSignIn(PlatformChannel channel);
    host::Routine AutoLogin();
    // Tells the player that their account was moved to another device, signs out and restarts the game.
    host::Routine RemoveTransferredAccount();
    void Main();
    void LoadGame();
    host::Routine NextScene();
    void ShowStartScreen(TitleView::StartButton button);

    Ref<TitleView> view;
    Ref<host::Job> routine_;
};

}
