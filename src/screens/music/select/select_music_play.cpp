/*
 * Shows one song's details and takes the player from there, or straight from the song list, into
 * the game or a live video. OpenSong selects the song, fetches its ranking and fills the details
 * through ShowInfo. StartSong and StartLiveVideo set GameControl::PlayMode and then meet in
 * InstallCheck, which branches on that mode and hands over to GoToIngame. The selected song
 * travels between these steps as a code in GameControl, so OpenSong has to select it before
 * ShowInfo runs.
 */
#include "basic/asset_path_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/preload_control.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "screens/music/select/select_music_scene.h"
#include "shared_ui/headphone_gate.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/touch_lock.h"
#include "state/events/game_event_control.h"
#include "state/events/league_weekly_control.h"
#include "state/music/live_video_control.h"
#include "state/music/music_preview.h"
#include "state/music/music_ranking_control.h"
#include "state/stage/stage_control.h"
#include "state/store/inven_expansions.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

// The part of SelectMusicScene that shows the selected song's details and starts the song.

namespace velmorine {

using Presenter = PresenterFactory::Type;

static constexpr int songLockedTextId = 7031;

// A null or locked song ends here with the state unchanged. The selection is made before the lock
// check, so a locked song still becomes the selected one.
host::Routine SelectMusicScene::OpenSong(int16_t songCode) {
    const Song* song = MusicDataWrapper::GetData(songCode);
    if (!TrySelectSong(song)) co_return;
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
    if (SelectMusicControl::isLock(*song, selectDiffcult)) {
        co_await ViewControl::OpenNotice1BtnPopup(songLockedTextId);
        co_return OpenHelp(TutorialHelpControl::STATE::SelectMusic);
    }
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    // The music stops before the request, so the failure path has to start it again. The state
    // changes only after the ranking has arrived.
    BgmPlayer::StopAll();
    if (co_await StageControl::GetRankTopNMe(songCode, selectDiffcult) != ResponseCode::OK)
        co_return PlayBackgroundMusic();
    SetState(StateType::Info);
    // A song without album data skips the card textures. Otherwise they are awaited, so ShowInfo
    // runs only after the preload has finished.
    if (const auto album = SelectMusicControl::GetAlbumData(songCode)) {
        album->Preload("CardPhoto");
        co_await PreloadControl::PreloadTexture("CardPhoto");
    }
    ShowInfo();
}

static std::optional<SelectMusicUnitCellView::Param> GetUnitPage(int index) {
    const auto& units = InventoryControl::DisplayUnitList;
    // The cast turns a negative index into a huge one, so -1 is rejected by the same comparison as
    // an index past the end.
    if (size_t(index) >= units.size()) return std::nullopt;
    // The lambda keeps a reference into DisplayUnitList, so it must not be called after that list
    // is rebuilt. An empty slot returns a param whose cardParam stays at its default.
    const auto getCardParam = [&unit = units[index]](int slot) {
        SelectMusicCardView::Param param;
        if (const CardRef card = unit.cards[slot]) param.cardParam = GetCardSmallParam(*card);
        return param;
    };
    return SelectMusicUnitCellView::Param{Unit::unitCount, getCardParam};
}

void SelectMusicScene::ShowInfo() {
    constexpr int titleTextId = 30100014;
    // Relies on OpenSong having selected an existing song. The album, video, record and top entry
    // can each be missing and get fallback values below.
    const Song* song = SelectedSong();
    const AlbumInfo* album = song->Album();
    const int16_t songCode = song->Code();
    const auto videos = song->LiveVideoDatas();
    const LiveVideo* video = LiveVideoDataWrapper::GetData(LiveVideoControl::SelectedVideoCode());
    const auto* record = network::Storage<int16_t, network::Record>::TryFind(songCode);
    const RankingUserInfo* topEntry = SelectMusicControl::GetSelectMusicTopInfo();
    // Without a top entry this passes song code -1, score 0 and an empty name instead of the data
    // of a song viewed earlier.
    MusicRankingControl::SetPlayMusicTopRank(topEntry ? songCode : -1, topEntry ? topEntry->score : 0,
                                             topEntry ? topEntry->nickname : "");

    using League = LeagueWeeklyControl;
    SelectMusicInfoView& infoView = view().SelectMusicInfo();
    view().SetHeadline(LocaleControl::GetString(titleTextId));
    view().SelectMusicMain().Inactive(), infoView.Active();
    infoView.Refresh({.albumImage = covers_.LargeCover(album),
                      .code = songCode,
                      .name = song->MusicName(),
                      .albumName = album ? album->Name() : "",
                      .musicAttribute = song->data.attribute,
                      .difficult = selectDiffcult,
                      .star = record ? GetStarCount(*record, selectDiffcult) : 0,
                      .topRecordParam = RecordView::MakeParam(topEntry),
                      .myRecordParam = RecordView::MakeParam(SelectMusicControl::GetSelectMusicMyInfo()),
                      .isLock = SelectMusicControl::isLock(*song, selectDiffcult),
                      .isAppointMusic = songCode == League::AppointMusicID() && League::IsAppointMusicLimitTheme(),
                      .liveVideoCount = int(videos.size()),
                      .liveVideoTitle = video ? video->VideoName() : "",
                      .liveBackgroundValue = SelectMusicControl::GetMusicGameMode(songCode),
                      .isHeadphoneEvent = SelectMusicControl::IsHeadphoneEvent(selectDiffcult),
                      .closeTime = GameEventControl::GetEventCloseTime(GameEventType::DISCOUNT_HEADPHONE)});
    infoView.SetSlot(InventoryControl::UnitCount(), &GetUnitPage);
    // SelectUnitPage ignores a jump to the unit that is already selected, so opening the details
    // neither plays the scroll sound nor changes the selection.
    infoView.JumpToDataIndex(InventoryControl::SelectedUnitIndex(), false);
    infoView.SetToggleTarget(InventoryControl::SelectedUnitIndex());
    view().Light().FadeTo(covers_.BlurredCover(album));
    // The callback set below holds a pointer to this scene and looks up the selected song each
    // time it runs. StopPreview and GoToIngame empty it.
    preview_.PlayPreview(song);
    // Lets other code restart the preview, for example after the game was suspended.
    MusicPreview::playPreview = [this] { preview_.PlayPreview(SelectedSong()); };
    OpenHelp(TutorialHelpControl::STATE::DetailInfo);
}

void SelectMusicScene::SelectUnitPage(int page) {
    if (page == InventoryControl::SelectedUnitIndex()) return;
    SoundFx::Play(AssetPathControl::SOUND_SLIDE_SCROLL);
    InventoryControl::SelectUnitIndex(page);
    view().SelectMusicInfo().SetToggleTarget(page);
}

void SelectMusicScene::EditUnits() {
    PlaySound(PopupSoundType::Select);
    InventoryControl::SelectAlbumCode(selectAlbumCode);
    InventoryControl::SetInventoryStateType(InventoryState::Unit);
    LoadingIndicator::Active();
    SceneControl::OpenScene(SCENE_TYPE::Inventory);
}

host::Routine SelectMusicScene::ShowRanking() {
    PlaySound(PopupSoundType::Select);
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        const int responseCode =
            co_await MusicRankingControl::GetRankTopHundred(GameControl::SelectedMusicCode, selectDiffcult);
        if (responseCode != ResponseCode::OK) co_return;
    }
    PresenterFactory::Open(Presenter::MusicRanking, MusicRankingParam{selectDiffcult});
}

// The functions below start the selected song or its live video.

host::Async<bool> SelectMusicScene::CheckStartConditions() {
    // The checks run in a fixed order and the first that fails shows its own popup or offer: song,
    // unit, headphones, then room for cards. Every failure returns false, even if the player fixes
    // the cause in the popup, so they have to press start again.
    constexpr int emptyUnitTextId = 7000;
    const Song* song = SelectedSong();
    if (!song || SelectMusicControl::isLock(*song, selectDiffcult))
        co_return co_await ViewControl::OpenNotice1BtnPopup(songLockedTextId), false;
    // Until the tutorial is completed the remaining checks are skipped, so neither a unit nor
    // headphones are needed.
    if (!TutorialControl::IsCompleted()) co_return true;
    const Unit* unit = InventoryControl::SelectedUnit();
    if (!unit || unit->Health < 1) {
        co_await ViewControl::OpenNotice1BtnPopup(emptyUnitTextId);
        co_return OpenHelp(TutorialHelpControl::STATE::SelectMusic), false;
    }
    if (!HeadphonePayment::HasEnoughHeadphones()) co_return co_await HeadphonePayment::OfferStore(), false;
    // Room for at least one more card is required: with a maximum of 100, 99 cards pass and 100
    // open the expansion popup.
    if (InventoryControl::CardCount() < UserControl::CardInvenMaxCount()) co_return true;
    const InventoryExpandParam expandParam{InventoryExpandParam::StateType::GameStart};
    if ((co_await PresenterFactory::Run(Presenter::InventoryExpand, expandParam)).isOk)
        ViewControl::OpenStore(StoreTab::Diamond);
    co_return false;
}

host::Routine SelectMusicScene::StartSong() {
    PlaySound(PopupSoundType::Select);
    // Set again here because an earlier StartLiveVideo may have left the mode at MoviePlayer, and
    // InstallCheck branches on it.
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
    GameControl::SelectedMusicLiveMode = SelectMusicControl::GetMusicGameMode(GameControl::SelectedMusicCode);
    if (co_await CheckStartConditions()) co_await InstallCheck();
}

host::Routine SelectMusicScene::StartLiveVideo() {
    // Owning exactly the required number is enough: with a cost of 3, 3 items pass and 2 end the
    // routine without a message. Nothing is deducted here.
    if (UserControl::VideoWatchItem() < SelectMusicControl::GetVideoWatchItemCount(GameControl::SelectedMusicCode))
        co_return;
    GameControl::PlayMode = PLAYMODE_TYPE::MoviePlayer;
    co_await InstallCheck();
}

host::Routine SelectMusicScene::WatchLive() {
    if (!TrySelectHighlightedSong()) co_return;
    PlaySound(PopupSoundType::Select);
    if (!(co_await PresenterFactory::Run(Presenter::WatchLiveVideo)).isOk) co_return;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        const int responseCode = co_await StageControl::GetRankTopNMe(GameControl::SelectedMusicCode, selectDiffcult);
        if (responseCode != ResponseCode::OK) co_return;
    }
    co_await StartLiveVideo();
}

// Blocks touches and the back key while starting the song or video. The player is only charged once the files have
// loaded.
host::Routine SelectMusicScene::InstallCheck() {
    const TouchLock lock;
    SetState(StateType::InstallCheck);
    if (GameControl::PlayMode == PLAYMODE_TYPE::MoviePlayer) SoundFx::Play(AssetPathControl::SOUND_START_MUSICSELECT);
    else co_await HeadphonePayment::ShowPayment();
    co_await GoToIngame();
}

host::Routine SelectMusicScene::GoToIngame() {
    SetState(StateType::GoToIngame);
    GameControl::SelectedLiveVideoCode = LiveVideoControl::SelectedVideoCode();
    // Emptied before the fade, so that a resume during the fade can't restart the preview.
    MusicPreview::playPreview = {};
    preview_.StopPreviewWithFadeOut(0.7f);
    // Answer turns the fade's callback into something the routine can await, so the next scene
    // opens only once the fade has finished.
    Answer<bool> fadedOut;
    Fade::Out({0, 0, 0, 1}, 0.5f, [setDone = fadedOut.MakeCallback()] { setDone(true); });
    co_await fadedOut;
    GameControl::SelectedAlbumCode = selectAlbumCode;
    SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
}

}
