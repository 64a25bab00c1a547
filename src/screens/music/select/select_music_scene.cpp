/*
 * Runs the song selection screen: it loads the player's records, lists the songs that pass the
 * filters and keeps track of the selected song, album and difficulty. Enter, started by OnLayout,
 * waits for the records and then calls EnterMain, which takes over the values that other code left
 * in GameControl. Changes of sort order or difficulty go through ShowSongList, which rebuilds the
 * list and ends in ChangeMusic, so that list and selection stay in step. The selected song lives
 * in GameControl, where the details and start functions read it too.
 */
#include "screens/music/select/select_music_scene.h"

#include "basic/asset_path_control.h"
#include "engine_ext/screen.h"
#include "masterdata/preload_control.h"
#include "native/sound/bgm_player.h"
#include "shared_ui/background_image.h"
#include "shared_ui/top_view.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/services/sound_control.h"
#include "state/events/game_event_control.h"
#include "state/events/league_weekly_control.h"
#include "state/music/live_video_control.h"
#include "state/music/music_goal_status_control.h"
#include "state/music/music_preview.h"
#include "state/stage/stage_records.h"
#include "wire/response_code.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

constexpr int chooseSongTextId = 30100001;

void SelectMusicScene::OnPreload(std::function<void()> callback) {
    // The scene and the callback are passed as arguments, not captured, because the lambda object
    // is destroyed at the end of this statement while the coroutine may still be suspended.
    // Arguments are moved or copied into the coroutine's frame and live on there.
    Start([](SelectMusicScene* self, auto callback) -> host::Routine {
        co_await self->covers_.Load();
        for (const Album* album : InventoryControl::DisplayAlbumList) album->Preload("SelectMusic");
        co_await PreloadControl::PreloadTexture("SelectMusic");
        callback();
    }(this, std::move(callback)));
}

void SelectMusicScene::PlayBackgroundMusic() {
    BgmPlayer::PlaySingle(AssetPathControl::BGM_SELECT_MUSIC, /*loop=*/true, SoundControl::BGM_VOLUME,
                          /*isStreaming=*/true);
}

void SelectMusicScene::OpenHelp(TutorialHelpControl::STATE state) {
    PresenterFactory::Open(Presenter::TutorialHelp, TutorialHelpParam{state});
}

void SelectMusicScene::OnOpen() {
    capabilities.insert("topView");
    PlayBackgroundMusic();
    // The handlers below capture this scene, so the subscriptions are stored and OnClose clears
    // them.
    subscriptions_.push_back(
        UpdateTunnel::Add("com.corvanthel.update.leagueweekly", [this](auto&) { ShowLeagueRank(); }));
    subscriptions_.push_back(BroadcastTunnel<std::string, std::string>::Add(
        LiveVideoControl::NameChanged, [this](auto& name) { view().SelectMusicInfo().SetVideoName(name); }));
    subscriptions_.push_back(BroadcastTunnel<std::string, bool>::Add(
        "com.corvanthel.livevideo.onoff", [this](bool isOn) { view().SelectMusicInfo().SetVideoOnOff(isOn); }));
    BindViews();
    view().SelectMusicMain().ExtraExpView().Refresh(GameEventType::RESULT_REWARD_GET_EVENT);
    view().object().visible = false;  // hidden until the player's records have loaded
    ShowLeagueRank();
    SelectMusicControl::Open();
}

void SelectMusicScene::BindViews() {
    using Event = SelectMusicView::EVENT;
    view().BindEvent(Event::Ranking, [this] { Start(ShowRanking()); });
    view().BindEvent(Event::Start, [this] { Start(StartSong()); });
    view().BindEvent(Event::VideoWatchStart, [this] { Start(StartLiveVideo()); });
    view().BindEvent(Event::Unlock, [this] { Start(Unlock()); });
    view().BindEvent(Event::Difficult, [this](int difficult) { ChangeDifficult(difficult); });
    // The presenter is captured by value because the handler runs long after the loop variable is
    // gone.
    for (auto [event, presenter] :
         {std::pair(Event::LeagueWeekly, Presenter::LeagueWeekly), std::pair(Event::LiveVideo, Presenter::LiveVideo)})
        view().BindEvent(event, [presenter] {
            PlaySound(PopupSoundType::Select);
            PresenterFactory::Open(presenter);
        });

    using MainEvent = SelectMusicMainView::TouchEvent;
    SelectMusicMainView& mainView = view().SelectMusicMain();
    SongListView().BindEvent(SelectMusicListView::EVENT::Item, [this] { ChangeMusic(); });
    mainView.BindEvent(MainEvent::MusicGoalStatus, [this] { Start(ShowGoals()); });
    mainView.BindEvent(MainEvent::WatchLive, [this] { Start(WatchLive()); });
    mainView.BindEvent(MainEvent::Sort, [this] { Start(OpenSortPopup()); });
    mainView.BindEvent(MainEvent::Start, [this] {
        // The highlighted song is selected first, since the code passed to OpenSong comes from
        // GameControl. With no song highlighted, the button does nothing.
        if (!TrySelectHighlightedSong()) return;
        PlaySound(PopupSoundType::Select);
        Start(OpenSong(GameControl::SelectedMusicCode));
    });
    mainView.BindEvent(MainEvent::ChangeAlbumImage, [this] { ChangeAlbumImage(); });

    SelectMusicInfoView& infoView = view().SelectMusicInfo();
    infoView.BindEvent(SelectMusicInfoView::TouchEvent::Unit, [this] { EditUnits(); });
    infoView.BindEvent(SelectMusicInfoView::TouchEvent::LiveBackground, [](int mode) {
        PlaySound(PopupSoundType::Small);
        SelectMusicControl::UpdateMusicGameMode(GameControl::SelectedMusicCode, GAMELIVEMODE_TYPE(mode));
    });
    infoView.PageJumpListener.Add([this](int page) { SelectUnitPage(page); });
}

void SelectMusicScene::OnClose() {
    subscriptions_.clear();
    StopPreview();
    SelectMusicControl::Close();
}

void SelectMusicScene::OnAppResume() { SongListView().PrepareSound(); }
void SelectMusicScene::OnUpdate() { preview_.UpdateStopPreviewVolume(); }

void SelectMusicScene::ShowLeagueRank() {
    const auto& league = LeagueWeeklyControl::League;
    const Ranking* myRanking = league ? league->MyRanking() : nullptr;
    view().LeagueButtonView().object().SetActive(myRanking);
    if (myRanking) view().LeagueButtonView().SetRank(myRanking->Rank);
}

// The functions below show the song list when the screen opens or when the player returns from a song's details.

host::Async<bool> SelectMusicScene::LoadRecords() {
    // Returns true once the stage records are there, and false if the user data isn't open or the
    // player chooses to go back. Each failed request offers another try, without a limit.
    constexpr int genericErrorTextId = 6020, tryAgainTextId = 20404005, backTextId = 20404018;
    if (!UserControl::IsOpened()) {
        Fade::Close();
        co_await Show<MessagePopup>("Popup_Exception_1Btn", {}, genericErrorTextId);
        co_return false;
    }
    while (!StageRecords::isRequestStageStatus) {
        {
            const auto loadingIndicator = LoadingIndicator::KeepVisible();
            if (co_await StageRecords::GetStageStatus() == ResponseCode::OK) break;
        }
        // Enter closes the fade only after success, so the failure path has to do it for the popup
        // to be seen.
        Fade::Close();
        MessagePopup::Param param;
        param.btnOkText = LocaleControl::GetString(tryAgainTextId),
        param.btnCancelText = LocaleControl::GetString(backTextId);
        if (!(co_await Show<MessagePopup>("Popup_Exception_2Btn", param, genericErrorTextId)).isOk) co_return false;
    }
    co_return true;
}

host::Routine SelectMusicScene::Enter() {
    LoadingIndicator::Complete();
    if (!co_await LoadRecords()) co_return OnBack();
    Fade::Close();
    if (TopView* topView = TopView::Instance()) topView->Active();
    BackgroundImage::CoverLayout();
    InventoryControl::UpdateDisplayUnitList();
    view().object().visible = true;
    EnterMain();
}

// Reads a one-time request and resets it to -1, so that it is used once. With a forced 12 and a
// fallback of 5, the first call returns 12 and the next one 5. Zero counts as forced, and a
// negative value means there is no request.
static int16_t TakeForcedValue(int16_t& forcedValue, int16_t fallbackValue) {
    const int16_t value = std::exchange(forcedValue, int16_t(-1));
    return value >= 0 ? value : fallbackValue;
}

void SelectMusicScene::EnterMain() {
    using Game = GameControl;
    SetState(StateType::Main);
    Game::PlayMode = PLAYMODE_TYPE::Game;
    SleepTimeoutWrapper::SetSystemSetting();
    const auto& albums = AlbumDataWrapper::DisplayList();
    const int16_t firstAlbumCode = albums.empty() ? -1 : albums[0]->Code();
    const int currentAlbumCode = Game::SelectedAlbumCode;
    selectAlbumCode = TakeForcedValue(Game::ForceSelectedAlbumCode,
                                      currentAlbumCode >= 0 ? int16_t(currentAlbumCode) : firstAlbumCode);
    const int requestedDifficulty =
        TakeForcedValue(Game::ForceSelectDifficult, int16_t(Difficult(Game::SelectedDifficult)));
    // Values above HARD become HARD and negative ones become 0, so the cast yields a valid
    // difficulty.
    selectDiffcult = Difficult(std::clamp(requestedDifficulty, 0, int(Difficult::HARD)));
    // The code is only read here, because TakeForcedValue clears it below. Filters that would hide
    // the forced song are reset, as ShowSongList would otherwise pick another one.
    if (const int16_t forcedSongCode = Game::ForceSelectedMusicCode; forcedSongCode >= 0)
        SelectMusicControl::ResetFiltersIfHidden(MusicDataWrapper::GetData(forcedSongCode), selectDiffcult);
    const int16_t songCode = TakeForcedValue(Game::ForceSelectedMusicCode, Game::SelectedMusicCode);
    Game::SelectedMusicCode = songCode;
    if (songCode < 0) selectedIndex_ = 0;  // no song selected yet, so start with the first in the list
    Game::SelectedDifficult = selectDiffcult;
    SelectMusicControl::UpdateMusicGameModeList();
    // The index refers to the sorted list, so that list is built for this difficulty before the
    // lookup. An index without a song leaves the selection as it was.
    if (const auto forcedIndex = std::exchange(SelectMusicControl::ForcedSelectMusicIndex, {})) {
        SelectMusicControl::Refresh_DisplaySortList(selectDiffcult);
        TrySelectSong(SelectMusicControl::GetDisplayData(*forcedIndex));
    }

    view().SetHeadline(LocaleControl::GetString(chooseSongTextId));
    view().SelectMusicMain().Active(), view().SelectMusicInfo().Inactive();
    view().RefreshDifficult(selectDiffcult);
    RefreshMainView();
    ShowSongList();  // selects another song if the current one isn't in the list
    // ShowSongList may have moved the selection, so the code chosen above is opened if there was
    // one. Otherwise the song that the list has just selected is opened.
    if (std::exchange(SelectMusicControl::ForcedSelectMusicInfo, false))
        Start(OpenSong(songCode >= 0 ? songCode : int16_t(Game::SelectedMusicCode)));
    else OpenHelp(TutorialHelpControl::STATE::SelectMusic);
}

// Also empties the static callback from ShowInfo, which captured this scene and could otherwise
// restart the preview after the details are closed.
void SelectMusicScene::StopPreview() {
    preview_.StopPreview();
    MusicPreview::playPreview = {};
}

// Unlike EnterMain, this keeps the difficulty and album and consumes no forced values. The music
// restarts because OpenSong stopped it.
void SelectMusicScene::ReturnToMain() {
    StopPreview();
    PlayBackgroundMusic();
    SetState(StateType::Main);
    view().SetHeadline(LocaleControl::GetString(chooseSongTextId));
    view().SelectMusicMain().Active(), view().SelectMusicInfo().Inactive();
    RefreshMainView();
    ShowSongList();
    OpenHelp(TutorialHelpControl::STATE::SelectMusic);
}

void SelectMusicScene::RefreshMainView() {
    view().SelectMusicMain().Refresh(
        {.selectedUnitIndex = InventoryControl::SelectedUnitIndex(),
         .unitCount = InventoryControl::UnitCount(),
         .isHeadphoneEvent = SelectMusicControl::IsHeadphoneEvent(selectDiffcult),
         .closeTime = GameEventControl::GetEventCloseTime(GameEventType::DISCOUNT_HEADPHONE)});
}

// The functions below manage the list of songs.

void SelectMusicScene::ShowSongList() {
    SelectMusicControl::Refresh_DisplaySortList(selectDiffcult);
    const auto& songs = SelectMusicControl::DisplaySortList();
    // If the selected song isn't found, selectedIndex_ keeps its value. With A, B and C listed and
    // B selected at index 1, a filter that hides B leaves A and C, and index 1 now gives C.
    const auto found = std::ranges::find(songs, SelectedSong());
    if (found != songs.end()) selectedIndex_ = int(found - songs.begin());
    view().SelectMusicMain().ViewButton(!songs.empty(), false);
    view().SelectMusicMain().ViewNoMusicListMessage(songs.empty());
    view().ResetAnimNormalizedTime(), view().SetColor(selectDiffcult);
    SongListView().SetSlot(int(songs.size()), selectedIndex_, [this](int index) { return GetCellParam(index); });
    view().RefreshDifficultFrame(selectDiffcult);
    // Runs last because it reads the index from the list filled above and stores that song as
    // selected. With an empty list nothing is highlighted and the previous selection stays.
    ChangeMusic();
}

// Returns a pointer to the one shared cellParam_, which the next call overwrites, so callers must
// use it at once and not keep it. An index without a song gives null.
const SelectMusicListCellView::Param* SelectMusicScene::GetCellParam(int index) {
    const Song* song = SelectMusicControl::GetDisplayData(index);
    if (!song) return nullptr;
    const AlbumInfo* album = song->Album();
    const auto* record = network::Storage<int16_t, network::Record>::TryFind(song->Code());
    cellParam_.code = song->Code(), cellParam_.title = song->MusicName(), cellParam_.cover = covers_.SmallCover(album);
    // Without an album the name is cleared, because cellParam_ still holds the one from the
    // previous call.
    if (album) cellParam_.albumName = album->Name();
    else cellParam_.albumName.clear();
    cellParam_.star = record ? GetStarCount(*record, selectDiffcult) : 0, cellParam_.difficult = selectDiffcult;
    cellParam_.attribute = song->data.attribute;
    cellParam_.isLock = SelectMusicControl::isLock(*song, selectDiffcult);
    cellParam_.isEvent = song->IsEvent(TimeControl::CurrentTime());
    cellParam_.isWeekly = song->Code() == LeagueWeeklyControl::AppointMusicID();
    cellParam_.isHighQuality = song->data.highQuality;
    cellParam_.starLightAnimTime = view().StarEffectAnimNormalizedTime();
    return &cellParam_;
}

bool SelectMusicScene::TrySelectSong(const Song* song) {
    // A null song leaves the previous song and album selected.
    if (song) GameControl::SelectedMusicCode = song->Code(), selectAlbumCode = song->AlbumCode();
    return song;
}

void SelectMusicScene::ChangeMusic() {
    if (!TrySelectHighlightedSong()) return;
    // Remembered so that the next ShowSongList can fall back on this position. The index is
    // static, so it also outlives the scene.
    selectedIndex_ = SongListView().SelectedIndex();
    const AlbumInfo* album = HighlightedSong()->Album();
    // GetCellParam can't return null here, since a song was just found at this index. The last
    // argument is true only if the album has at least two large images.
    view().SelectMusicMain().ChangeMusic(*GetCellParam(selectedIndex_), covers_.LargeCover(album),
                                         album && album->ImageLargePathMax() > 1);
    view().Light().FadeTo(covers_.BlurredCover(album));
}

void SelectMusicScene::ChangeAlbumImage() {
    AlbumInfo* album = TrySelectHighlightedSong() ? HighlightedSong()->Album() : nullptr;
    if (!album) return;
    PlaySound(PopupSoundType::Select);
    album->UpdateImageLargePathOfIndex();
    view().SelectMusicMain().UpdateAlbumImage(covers_.LargeCover(album));
}

void SelectMusicScene::ChangeDifficult(int difficult) {
    if (difficult == int(selectDiffcult) || difficult < 0 || difficult > int(Difficult::HARD)) return;
    PlaySound(PopupSoundType::Small);
    // Both copies are set: the scene works with its own, and EnterMain reads the one in
    // GameControl on the next visit.
    GameControl::SelectedDifficult = selectDiffcult = Difficult(difficult);
    view().RefreshDifficult(selectDiffcult);
    // Each constant is the ID of the first of three texts, one per difficulty.
    constexpr int firstDifficultyChangedTextId = 20403317, firstDifficultyNameTextId = 31300003;
    // Difficulty 1, for example, uses texts 31300004 and 20403318.
    const std::string name = LocaleControl::GetString(firstDifficultyNameTextId + difficult);
    Toast::Active(FormatText(LocaleControl::GetString(firstDifficultyChangedTextId + difficult), {name}));
    RefreshMainView();
    ShowSongList();
}

host::Routine SelectMusicScene::OpenSortPopup() {
    PlaySound(PopupSoundType::Select);
    SongListView().IsSortPopup = true;
    // The list is rebuilt only if the popup was confirmed. The flag stays set during the rebuild
    // and is cleared on both outcomes.
    if ((co_await PresenterFactory::Run(Presenter::SortMusicList)).isOk) ShowSongList();
    SongListView().IsSortPopup = false;
}

host::Routine SelectMusicScene::Unlock() {
    const Song* song = SelectedSong();
    if (!song) co_return;
    PlaySound(PopupSoundType::Select);
    if ((co_await PresenterFactory::Run(Presenter::MusicUnlock, MusicUnlockParam{song->Code()})).isOk) {
        // On the details screen only the details are updated; the list is rebuilt later by
        // ReturnToMain.
        if (IsIn(StateType::Info)) co_return view().SelectMusicInfo().UnlockMusicComplete();
        TrySelectSong(song);  // the list may have scrolled to another song in the meantime
        co_return ShowSongList();
    }
    // Without an unlock, the player is taken to the song that GetMustClearMusic returns. Filters
    // that hide it are reset first, so that ShowSongList can find it.
    const Song* previousSong = SelectMusicControl::GetMustClearMusic(*song, selectDiffcult);
    SelectMusicControl::ResetFiltersIfHidden(previousSong, selectDiffcult);
    TrySelectSong(previousSong);
    IsIn(StateType::Info) ? ReturnToMain() : ShowSongList();
}

host::Routine SelectMusicScene::ShowGoals() {
    if (!TrySelectHighlightedSong()) co_return;
    PlaySound(PopupSoundType::Select);
    SongListView().IsSortPopup = true;
    co_await PresenterFactory::Run(
        Presenter::MusicGoalStatus,
        MusicGoalStatusParam{.music = GameControl::SelectedMusicCode, .difficult = selectDiffcult});
    SongListView().IsSortPopup = false;
}

void SelectMusicScene::OnBack() {
    PlaySound(PopupSoundType::Cancel);
    if (IsIn(StateType::Info) || IsIn(StateType::InstallCheck)) return ReturnToMain();
    // In GoToIngame the back key only plays the sound, since the next scene is already on its way.
    if (!IsIn(StateType::Main)) return;
    LoadingIndicator::Active();
    const SCENE_TYPE previousScene = SceneControl::PrevSceneId();
    // Ingame is replaced by Lobby, so going back doesn't reopen the game that was just played.
    SetStateOpenScene(previousScene == SCENE_TYPE::Ingame ? SCENE_TYPE::Lobby : previousScene, /*isBackButton=*/true);
}

}
