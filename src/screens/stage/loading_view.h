#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/expand_button.h"
#include "shared_ui/cards/card_small_view.h"
#include "shell/overlay/tip_view.h"
#include "shell/scene/scene_view.h"

#include <optional>

namespace velmorine {

// Shows the song and the player's cards while the song is loading. Before calibration, shows an explanation and a start
// button.
class IngameLoadingView : public SceneView {
public:
    struct Record {
        WWWFile::DownloadPath smallFaceImagePath;
        std::string nickname, score;
    };
    struct Param {
        WWWFile::DownloadPath albumPath, backgroundPath;
        std::string albumName, musicName, loadingText;
        int difficultIndex = 0;
        bool isLiveVideo = false;  // hides difficulty and records
        Record worldRecord, myRecord;
        std::vector<CardSmallView::Param> cards;
    };
    void ShowGeneralLayout(const Param& param);
    void ShowSyncLayout(std::optional<std::string> title,
                        std::optional<std::string> message);  // std::nullopt keeps the message from the layout
    void ShowSyncButton(bool isShown) { syncButton->object().SetActive(isShown); }
    bool IsClickSyncButton() const { return isClickSyncButton_; }

    void StartProgress();
    void HideProgress() { loadingGauge->object().parent()->SetActive(false); }
    void UpdateProgress(float progress);  // the displayed progress never moves backwards
    void HideLoadingText() { loadingText->object().SetActive(false); }

    // Shows a live video's download progress, from 0 to 1, and its total size.
    void ShowDownload(float progress, double megabytes);
    void HideDownload() { resourceProgressGroup->SetActive(false); }

    void Started() override;
    bool IsDone() const override { return album->enabled; }  // true once the album cover has loaded
    static void Fields(auto& field) {
        using T = IngameLoadingView;
        SceneView::Fields(field), field("generalBase", &T::generalBase), field("album", &T::album);
        field("albumBackground", &T::albumBackground), field("albumNameBackground", &T::albumNameBackground);
        field("albumName", &T::albumName), field("musicName", &T::musicName), field("difficult", &T::difficult);
        field("difficultName", &T::difficultName), field("loadingText", &T::loadingText),
            field("resourceProgressGroup", &T::resourceProgressGroup);
        field("resourceProgressText", &T::resourceProgressText),
            field("resourceProgressGauge", &T::resourceProgressGauge);
        field("resourceProgressGaugeValue", &T::resourceProgressGaugeValue), field("syncBase", &T::syncBase);
        field("syncTitle", &T::syncTitle), field("syncMessage", &T::syncMessage), field("syncButton", &T::syncButton);
        field("loadingGauge", &T::loadingGauge), field("records", &T::records), field("recordIcons", &T::recordIcons);
        field("recordNicknames", &T::recordNicknames), field("recordScores", &T::recordScores),
            field("cards", &T::cards);
        field("tip", &T::tip), field("OnClicSyncButton", &T::OnClicSyncButton);
    }

private:
    void OnClicSyncButton();
    void ShowRecord(size_t index, const Record& record);

    Ref<host::SceneObject> generalBase, albumNameBackground, records, syncBase;
    Ref<host::SceneObject> resourceProgressGroup, resourceProgressGaugeValue;
    Ref<host::RawImage> album, albumBackground;
    Ref<host::Text> albumName, musicName, difficultName, loadingText, resourceProgressText, syncTitle, syncMessage;
    Ref<host::Image> difficult, loadingGauge, resourceProgressGauge;
    Ref<ExpandButton> syncButton;
    std::vector<Ref<host::RawImage>> recordIcons;  // first the top player's, then this player's
    std::vector<Ref<host::Text>> recordNicknames, recordScores;
    std::vector<Ref<CardSmallView>> cards;
    Ref<TipView> tip;
    bool isClickSyncButton_ = false;
};

}
