/*
 * Puts prepared texts and images into the widgets of the loading screen. The general and the
 * calibration layout exclude each other: showing one deactivates the other. Both gauges start
 * hidden and appear through their own methods; the loading gauge only moves forward between
 * starts, while the download gauge shows each value as given.
 */
#include "screens/stage/loading_view.h"

#include "basic/asset_path_control.h"
#include "engine_ext/remote/www_managed.h"
#include "foundation/text/plain_text.h"
#include "shared_ui/view_control.h"
#include "shell/popup/popup_sound.h"
#include "shell/text_format.h"

namespace velmorine {

void IngameLoadingView::OnStarted() {
    loadingGauge->fill = 0, HideProgress(), HideDownloadProgress();
    tip->Setup(0, ViewControl::LoadingTipTerm(), &ViewControl::GetLoadingTip);
}

static void ShowImage(host::RawImage* image, const WWWFile::DownloadPath& path) {
    if (path) WWWManaged::SetCdnTexture(image, path);  // without a path, keeps the current image
}

// `recordIndex` selects the same row in all three record lists, so each list needs an entry for
// it.
void IngameLoadingView::ShowRecord(size_t recordIndex, const Record& record) {
    ShowImage(recordIcons[recordIndex], record.smallFaceImagePath);
    recordNicknames[recordIndex]->text = ToPlainText(record.nickname), recordScores[recordIndex]->text = record.score;
}

// Fills both record rows even when a live video hides their panel, so the record lists need two
// entries in that case too.
void IngameLoadingView::ShowGeneralLayout(const Param& param) {
    generalBase->SetActive(true), syncBase->SetActive(false);
    ShowImage(albumBackground, param.backgroundPath), ShowImage(album, param.albumPath);
    // Hides the plate behind the album name if there is no name to put on it.
    albumNameBackground->SetActive(!param.albumName.empty());
    albumName->text = param.albumName, musicName->text = param.musicName, loadingText->text = param.loadingText;

    static constexpr const char* difficultyNames[] = {"EASY", "NORMAL", "HARD"};
    difficult->object().SetActive(!param.isLiveVideo), recordPanel->SetActive(!param.isLiveVideo);
    difficult->SetSprite(difficult->object().Get<SpritesComponent>()->GetSprite(param.difficultIndex));
    // Clamped so that an index outside the table still gives a name: 5 becomes 2, "HARD".
    difficultName->text = difficultyNames[std::clamp(param.difficultIndex, 0, 2)];
    ShowRecord(0, param.worldRecord), ShowRecord(1, param.myRecord);
    // With five slots and three cards, slots 3 and 4 are hidden. Cards beyond the last slot are
    // ignored.
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->object().SetActive(i < param.cards.size());
        if (i < param.cards.size()) cards[i]->Refresh(param.cards[i]);
    }
}

void IngameLoadingView::ShowSyncLayout(std::optional<std::string> title, std::optional<std::string> message) {
    generalBase->SetActive(false), syncBase->SetActive(true);
    if (title) syncTitle->text = *std::move(title);
    if (message) syncMessage->text = *std::move(message);
}

// Disables the button after the first click. Nothing sets the flag back to false.
void IngameLoadingView::OnClicSyncButton() {
    isClickSyncButton_ = true;
    syncButton->SetUsable(false);
    PlaySound(PopupSoundType::Select);
}

// Empties the gauge first, because UpdateProgress can't lower a value left from an earlier run.
void IngameLoadingView::StartProgress() {
    loadingGauge->fill = 0;
    loadingGauge->object().parent()->SetActive(true);
}
// After 0.6, a report of 0.4 leaves the gauge at 0.6, and a report of 1.3 fills it to 1.
void IngameLoadingView::UpdateProgress(float progress) {
    loadingGauge->fill = std::max(loadingGauge->fill, std::clamp(progress, 0.f, 1.f));
}

void IngameLoadingView::ShowDownloadProgress(float progress, double totalMegabytes) {
    constexpr float gaugeLength = 348;
    resourceProgressGroup->SetActive(true);
    // The percentage is cut off, not rounded: 0.999 shows as 99%.
    resourceProgressText->text = FormatText("{0}% {1:f1}MB", {int(progress * 100), totalMegabytes});
    resourceProgressGauge->fill = progress;
    // The gauge is centred on x = 0, so progress 0 puts the marker at -174, 0.5 at 0 and 1 at 174.
    resourceProgressGaugeValue->box.pos.x = progress * gaugeLength - gaugeLength / 2;
}

}
