/*
 * Collects what the loading screen shows and passes it to the view. OnPreload queues the cover,
 * background and card images under the key "Album", then lets the screen continue when they are
 * loaded or the wait has lasted too long. ShowLayout reads the same selection of song and unit,
 * adds the records, and fills one Param for the view; calibration gets two explanatory texts
 * instead.
 */
#include "engine_ext/remote/cache_file.h"
#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "screens/stage/loading_scene.h"
#include "state/cards/inventory_control.h"
#include "state/music/select_music_control.h"

// What the loading screen shows.

namespace velmorine {

// Can be null, so both callers check the result before they use it.
static const Song* Chosen() { return MusicDataWrapper::GetData(GameControl::SelectedMusicCode); }

// Advances the texture job once per frame until it finishes or the clock reaches `end`. The
// callback runs in both cases, so slow images delay the screen but can't block it. The job belongs
// to the loop, so after a timeout it is destroyed before the callback runs.
static host::Routine Preload(double end, std::function<void()> callback) {
    for (host::Job load(PreloadControl::PreloadTexture("Album")); load.Advance() && host::Clock::now < end;)
        co_await host::NextFrame();
    callback();
}

void IngameLoadingScene::OnPreload(std::function<void()> callback) {
    constexpr double patience = 5;  // seconds to wait for images
    patienceEnds_ = host::Clock::now + patience;
    const Song* song = Chosen();
    // The other modes, and a song that can't be found, have no images to wait for here, so the
    // callback runs at once.
    if (!IsMode(PLAYMODE_TYPE::Game) || !song) return callback();
    if (const AlbumInfo* album = song->Album()) PreloadControl::AddDownloadPath("Album", album->ImageLargePath());
    const auto background = song->BackgroundImagePath();
    if (WWWFile::DownloadPathExists(background)) PreloadControl::AddDownloadPath("Album", background);
    if (const Unit* unit = InventoryControl::SelectedUnit())
        for (const CardRef& card : unit->cards)
            if (card) card->Preload("Album", false);
    // The paths have to be queued before this, because the job is given only their common key.
    Start(velmorine::Preload(patienceEnds_, std::move(callback)));
}

// Without an entry, the row gets a no-record text as its name and "-" as its score. An entry
// without a known profile keeps its name and score but has no icon path.
static IngameLoadingView::Record ToRecord(const RankingUserInfo* entry) {
    constexpr int noRecord = 30100017;
    if (!entry) return {{}, LocaleControl::GetString(noRecord), "-"};
    const Profile* face = entry->profileCode ? ProfileDataWrapper::GetData(*entry->profileCode) : nullptr;
    return {face ? face->SmallFaceImagePath() : WWWFile::DownloadPath(), entry->nickname,
            StringExtension::ToCommaSeparatedStringI(entry->score)};
}

void IngameLoadingScene::ShowLayout() {
    if (IsMode(PLAYMODE_TYPE::AutoSync)) {
        constexpr int title = 20102065, message = 39990010;
        View().ShowSyncLayout(LocaleControl::GetString(title), LocaleControl::GetString(message));
        return View().ShowSyncButton(false);
    }
    IngameLoadingView::Param param{.loadingText = "Now Loading...",
                                   .difficultIndex = int(Difficult(GameControl::SelectedDifficult)),
                                   .isLiveVideo = IsMode(PLAYMODE_TYPE::MoviePlayer),
                                   .worldRecord = ToRecord(SelectMusicControl::GetSelectMusicTopInfo()),
                                   .myRecord = ToRecord(SelectMusicControl::GetSelectMusicMyInfo())};
    // The player's own row shows the current nickname, not the one stored with the ranking entry.
    // Without an entry, the no-record text stays.
    if (SelectMusicControl::GetSelectMusicMyInfo()) param.myRecord.nickname = UserControl::Nickname();
    if (const Song* song = Chosen()) {
        param.musicName = song->MusicName(), param.backgroundPath = song->BackgroundImagePath();
        if (const AlbumInfo* album = song->Album())
            param.albumPath = album->ImageLargePath(), param.albumName = album->Name();
    }
    // A live video shows no cards, so `cards` stays empty and the view hides its slots.
    const Unit* unit = param.isLiveVideo ? nullptr : InventoryControl::SelectedUnit();
    // Empty places in the unit are skipped, so cards in places 0 and 2 end up in the view's slots
    // 0 and 1.
    if (unit)
        for (const CardRef& card : unit->cards)
            if (card) param.cards.push_back(GetCardSmallParam(*card));
    View().ShowGeneralLayout(param);
}

}
