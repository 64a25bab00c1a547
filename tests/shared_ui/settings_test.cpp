/*
 * Drives the settings popup through its buttons and checks what they change: options, language,
 * account transfer, support mail, cache and credits. The fixture opens the popup and replaces the
 * hooks for opening addresses, showing pages and restarting, so these actions end up in
 * `openedAddress` and `restarts` instead of leaving the test. Tests that involve the server queue
 * its answers first and afterwards take the names of the called methods. Since the settings popup
 * itself stays open, an open count of 1 means that the popups above it are gone.
 */
#include "host/device/device.h"
#include "native/sound/bgm_player.h"
#include "native/system/system_bridge.h"
#include "play/loading/game_control.h"
#include "shared_ui/credits/credit_popup.h"
#include "shared_ui/settings/game_setting_popup.h"
#include "shared_ui/settings/select_language_popup.h"
#include "shared_ui/settings/transfer_popup.h"
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/services/sound_control.h"
#include "shell/system_control.h"
#include "support/own_layouts.h"
#include "support/served_ui.h"

namespace velmorine {

struct SettingsTest : ServedUiTest {
    SettingsTest() {
        // OnUserCode copies this text to the clipboard, which AllPagesWorkWithoutErrors checks.
        Preferences::SetText("vjckkjd", "VLM-48213-0097");
        host::Device::onOpenUrl = [this](const std::string& url) { openedAddress = url; };
        // Counts the restart and reports it as complete at once, so the game goes on within the
        // test.
        Restart::begin = [this] { ++restarts, Restart::Complete(); };
        // Calls onHidden at once, as if the page had been closed again. Addresses from here and
        // from onOpenUrl share one variable, so the later one wins.
        ViewControl::showPage = [this](WebViewType, const std::string& url, std::function<void()> onHidden) {
            openedAddress = url, onHidden();
        };
        BgmPlayer::Create(Folders::assets + "new_bgm");
        PresenterFactory::Open(PresenterFactory::Type::GameSetting, {}, [this](auto& result) { isDone = result.isOk; });
        player.Run(0.4);
    }
    ~SettingsTest() override {
        // The popups close while the hooks are still in place; afterwards the hooks must go, since
        // they refer to this fixture.
        Popup::CloseAll(true), player.Run(0.1);
        ViewControl::showPage = showPage;
        BgmPlayer::Destroy();
        host::Device::onOpenUrl = nullptr, Restart::begin = nullptr;
    }
    // Initialized before the constructor's body replaces the hook, so this holds the previous one.
    const ViewControl::ShowPage showPage = ViewControl::showPage;
    static void EnterAddress() {
        network::Storage<int64_t, LocaleData>::Find(20403119)->koKR = "help@velmorine.example";
    }
    std::string openedAddress;
    int restarts = 0;
    bool isDone = false;
};

TEST_F(SettingsTest, AllPagesWorkWithoutErrors) {
    const LogListener log;
    for (auto [language, name] :
         {std::pair(Language::Korean, "ko"), std::pair(Language::Japanese, "ja"), std::pair(Language::English, "en")}) {
        OpenTexts(language);
        Press("btnClose");
        EXPECT_EQ(Popup::OpenCount(), 0);
        // Reopened after the change of language so that the popup is built with the new texts.
        PresenterFactory::Open(PresenterFactory::Type::GameSetting), player.Run(0.4);
        const auto saveScreenshot = [&](const char* page) {
            player.SaveScreenshot(fmt::format("settings_{}_{}", page, name));
        };
        saveScreenshot("account");
        Press("TabGameOption", 0.6), saveScreenshot("play");
        Press("TabSupport", 0.6), saveScreenshot("support");
        Press("OnCredit"), saveScreenshot("diamonds"), Press("btnOk");
        // No mail address has been entered, so OnCustomer ends with a notice, which btnOk closes
        // below.
        for (const char* button : {"OnHelp", "OnRights", "OnTerms", "OnPrivacy", "OnCustomer"}) Press(button, 1.5);
        saveScreenshot("nobody"), Press("btnOk");
        Press("TabSetting");
        Press("OnHelpUserCode"), saveScreenshot("code"), Press("btnOk");
        Press("OnUserCode", 0.1), saveScreenshot("copied");
        EXPECT_EQ(host::Device::Clipboard(), "VLM-48213-0097");
    }
    EXPECT_EQ(log.lines, "");
}

TEST_F(SettingsTest, OptionsTakeEffectAtOnce) {
    Press("TabGameOption");
    Press("btnMusicSyncPlus"), Press("btnNoteScaleMinus"), Press("bgmToggle");
    EXPECT_EQ(GameControl::NoteSync, 1);
    EXPECT_FLOAT_EQ(GameControl::NoteScale, 0.8f);
    EXPECT_FALSE(SoundControl::isBGM());
    // One step of note sync is displayed as 0.04 seconds.
    EXPECT_EQ(player.Read("musicSyncValue"), "+ 0.04초");
    // The button below switches to this scene, so it has to be registered first.
    SceneControl::Register<Scene>(SCENE_TYPE::IngameLoading);
    const LogListener log;  // hides the errors about that screen's view, which isn't registered here
    Press("btnTouchSyncAdjust", 1.5);
    EXPECT_TRUE(isDone);
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_EQ(GameControl::PlayMode, PLAYMODE_TYPE::AutoSync);
    EXPECT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading));
    // PlayMode is static and would carry over into later tests.
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
}

TEST_F(SettingsTest, ChangesSurvivePowerFailure) {
    dynamic_cast<GameSettingPopup&>(*Popup::Focused()).SetState(GameSettingPopup::STATE::GameOption);
    player.Run();
    Press("btnMusicSyncPlus"), Press("btnClose");
    // Loading again reads the stored values, so the change counts only if closing the popup has
    // saved it.
    Preferences::Load();
    EXPECT_EQ(GameControl::NoteSync, 1);
}

TEST_F(SettingsTest, NewLanguageRestartsGame) {
    // Tries to switch the language through the popup and returns the one that is in effect
    // afterwards.
    const auto choose = [this](const char* button) {
        Press("OnChangeLanguage"), Press(button), player.SaveScreenshot("settings_language"), Press("btnOk", 1);
        return LocaleControl::LanguageBuiltInType();
    };
    EXPECT_EQ(choose("btnKorean"), Language::Korean);  // already selected, so no request is sent
    Press("OnChangeLanguage"), Press("btnJapanese"), Press("btnClose", 1);
    EXPECT_EQ(TakeMethods(), "");  // closing the popup keeps the current language
    // Used up by one request, so the same choice succeeds the second time.
    Answer(-5002);
    EXPECT_EQ(choose("btnJapanese"), Language::Korean);  // the server rejects the change
    EXPECT_EQ(restarts, 0);
    EXPECT_EQ(choose("btnJapanese"), Language::Japanese);
    EXPECT_EQ(restarts, 1);
}

TEST_F(SettingsTest, LanguageWithoutButtonIsNotOffered) {
    const host::OwnLayouts layouts;
    layouts.Write("Popup_Name", R"(<Column size="400,400" add="SelectLanguagePopup">
        <ExpandButton bind="btnKorean" size="100,50" click="OnSelect"/>
        <ExpandButton bind="btnJapanese" size="100,50" click="OnSelect"/>
        <ExpandButton name="btnOk" size="100,50"><Text bind="label"/></ExpandButton></Column>)");
    SelectLanguagePopup::Param param;
    param.texts = 8, param.language = Language::English;  // this layout has no button for English
    auto selectedLanguage = Language::None;
    Popup::Open("Popup_Name", param, [&](Popup* popup, auto&) {
        selectedLanguage = popup->GetResult<SelectLanguagePopup::Result>().language;
    });
    player.Run();
    // The popup has to open although the current language has no button, and another one can still
    // be chosen.
    Press("btnJapanese"), Press("btnOk");
    EXPECT_EQ(selectedLanguage, Language::Japanese);
}

TEST_F(SettingsTest, FixedTextReplacesInputField) {
    auto& popup = dynamic_cast<TransferPopup&>(*Popup::Open("Popup_Transfer", TransferPopup::Param()));
    player.Run();
    const auto isEditable = [&](int type) { return popup.GetInputField(type)->object().isActive(); };
    popup.SetIdString("7QX4"), popup.SetPasswordString("secret");
    // A field with a preset text can't be edited. Emptying the ID makes that field editable again
    // and leaves the password alone.
    EXPECT_FALSE(isEditable(TransferPopup::E_ID) || isEditable(TransferPopup::E_PASSWORD));
    popup.SetIdString("");
    EXPECT_TRUE(isEditable(TransferPopup::E_ID) && !isEditable(TransferPopup::E_PASSWORD));
    EXPECT_EQ(popup.IdString() + popup.PasswordString(), "secret");
}

TEST_F(SettingsTest, TransfersAccountWithPassword) {
    // The answers are used in order: the first valid password is refused by the server, the second
    // one gets the ticket.
    Answer(-5202), Answer(1000, R"({"transferCode":"7QX4-M2PD-93KA","createdAt":1})");
    const auto enterPassword = [this](const char* password) {
        // The cast to a reference throws if another kind of popup has the focus, so it also checks
        // that the input popup is still there after a refusal.
        dynamic_cast<InputPopup&>(*Popup::Focused()).SetInputString(1, password);
        Press("btnOk", 1);
    };
    Press("OnTransfer");
    player.SaveScreenshot("settings_transfer");
    // Empty, one character short, containing a space, and eight letters outside ASCII: these are
    // turned down without a request. "12345678" is then sent with eight characters.
    for (const char* invalidPassword : {"", "1234567", "with blank", "비밀번호비밀번호"})
        enterPassword(invalidPassword);
    player.SaveScreenshot("settings_transfer_wrong");
    EXPECT_EQ(TakeMethods(), "");
    enterPassword("12345678"), enterPassword("87654321");
    EXPECT_EQ(TakeMethods(), "issueTransferTicket issueTransferTicket ");
    player.SaveScreenshot("settings_ticket");
    Press("btnCancel", 1);
    // The mail has no recipient yet and carries the code and the password, with spaces and line
    // breaks escaped as %20 and %0A.
    EXPECT_TRUE(openedAddress.starts_with("mailto:?subject=Velmorine%20")) << openedAddress;
    EXPECT_NE(openedAddress.find("7QX4-M2PD-93KA%0A"), openedAddress.npos) << openedAddress;
    EXPECT_NE(openedAddress.find("87654321"), openedAddress.npos);
    Press("btnOk");
    EXPECT_EQ(Popup::OpenCount(), 1);
}

TEST_F(SettingsTest, SendsQuestionsByMailIfAddressExists) {
    Press("TabSupport", 0.6), Press("OnCustomer", 1.5);
    EXPECT_EQ(openedAddress, "");
    Press("btnOk");
    EnterAddress();
    Press("OnCustomer", 1.5);
    EXPECT_TRUE(openedAddress.starts_with("mailto:help@velmorine.example?subject=")) << openedAddress;
    EXPECT_EQ(Popup::OpenCount(), 1);
}

TEST_F(SettingsTest, ShowsAddressWithoutMailProgram) {
    // Without this hook the address can't be opened, so the player gets to read it as the popup's
    // second text.
    host::Device::onOpenUrl = nullptr;
    EnterAddress();
    Press("TabSupport", 0.6), Press("OnCustomer", 1.5);
    player.SaveScreenshot("settings_no_mail");
    const auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->GetMessageString(1), "help@velmorine.example");
    Press("btnOk");
    EXPECT_EQ(Popup::OpenCount(), 1);
}

TEST_F(SettingsTest, DeletingCacheRestartsGame) {
    Press("OnCacheDelete"), Press("btnCancel");
    EXPECT_EQ(restarts, 0);
    // The first btnOk confirms the deletion; the restart follows once the second one has closed
    // the next popup.
    Press("OnCacheDelete"), Press("btnOk"), player.SaveScreenshot("settings_deleted"), Press("btnOk");
    EXPECT_EQ(restarts, 1);
}

TEST_F(SettingsTest, CreditsPlayTheirOwnMusic) {
    const auto getVolume = [](const char* name) {
        MinaAudio* music = BgmPlayer::GetAt(BgmPlayer::FindIndex(name));
        // -1 means that the music isn't loaded, as opposed to 0 for music that is loaded but
        // silent.
        return music ? MinaAudio::GetVolume(music->Handle()) : -1;
    };
    constexpr auto lobbyMusic = SoundNames::BGM_MAIN, creditMusic = SoundNames::BGM_CREDIT;
    BgmPlayer::PlaySingle(lobbyMusic, true, 0.7f, true);
    Press("TabSupport"), Press("OnStaff", 1);
    // The lobby music is muted rather than removed, and it is back at full volume once the credits
    // are closed.
    EXPECT_EQ(getVolume(lobbyMusic), 0);
    EXPECT_EQ(getVolume(creditMusic), 1);
    // After 1 + 4 * 7 = 29 seconds the credits are still open and need btnClose; the 44 seconds
    // below are enough for them to end.
    for (int part = 1; part <= 4; ++part) player.Run(7), player.SaveScreenshot(fmt::format("credits_{}", part));
    Press("btnClose", 1);
    EXPECT_EQ(getVolume(lobbyMusic), 1);
    EXPECT_EQ(getVolume(creditMusic), -1);
    Press("OnStaff", 44);
    EXPECT_EQ(Popup::OpenCount(), 1);  // the credits have closed by themselves

    SoundControl::SetBGM(false);
    Press("OnStaff", 1);
    EXPECT_FALSE(dynamic_cast<CreditPopup*>(Popup::Focused())->ResetAudio()) << "the screen's music continues";
    Press("btnClose", 1);
    // Turning the music on again must not start the credits' music, as their popup is closed.
    SoundControl::SetBGM(true);
    EXPECT_EQ(getVolume(creditMusic), -1);
}

}
