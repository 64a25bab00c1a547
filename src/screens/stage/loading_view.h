/*
 * Displays the loading screen in one of two layouts, depending on whether ShowGeneralLayout or
 * ShowSyncLayout was called last. The caller supplies finished texts and image paths, so the view
 * looks up no song or record itself. Progress is pushed in through separate calls, while a click
 * on the start button is kept as a flag for the caller to poll.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/expand_button.h"
#include "shared_ui/cards/card_small_view.h"
#include "shell/overlay/tip_view.h"
#include "shell/scene/scene_view.h"

#include <optional>

namespace velmorine {

// The loading screen. Shows the selected song or, before calibration, an explanation and a start button.
class IngameLoadingView : public SceneView {
public:
    // One row of the record panel, ready for display. Without a path, the row keeps the icon it
    // has.
    struct Record {
        WWWFile::DownloadPath smallFaceImagePath;
        // The score is text, so that a missing record can show "-".
        std::string nickname, score;
    };
    // Everything ShowGeneralLayout needs. An empty text clears its widget, but an empty image path
    // leaves the old image in place.
    struct Param {
        WWWFile::DownloadPath albumPath, backgroundPath;
        std::string albumName, musicName, loadingText;
        // 0 to 2 for EASY, NORMAL and HARD; it also selects the sprite.
        int difficultIndex = 0;
        bool isLiveVideo = false;  // hides difficulty and records
        Record worldRecord, myRecord;
        std::vector<CardSmallView::Param> cards;
    };
    void ShowGeneralLayout(const Param& param);
    // Shows the explanation before calibration. If a text is std::nullopt, the layout's own text stays.
    void ShowSyncLayout(std::optional<std::string> title, std::optional<std::string> message);
    // ShowSyncLayout doesn't change the button's own visibility, so set it with this method.
    void ShowSyncButton(bool isShown) { syncButton->object().SetActive(isShown); }
    // Stays true after the first click, so polling once per frame can't miss it.
    bool IsClickSyncButton() const { return isClickSyncButton_; }

    // Call this before UpdateProgress, which neither shows the gauge nor empties it.
    void StartProgress();
    // Hides the gauge's parent, so whatever else sits under that parent disappears too.
    // StartProgress shows it again.
    void HideProgress() { loadingGauge->object().parent()->SetActive(false); }
    void UpdateProgress(float progress);  // never lowers the displayed progress
    void HideLoadingText() { loadingText->object().SetActive(false); }

    // Shows a live video's download progress, from 0 to 1, and its total size.
    void ShowDownloadProgress(float progress, double totalMegabytes);
    // The next ShowDownloadProgress call shows the group again by itself.
    void HideDownloadProgress() { resourceProgressGroup->SetActive(false); }

    // Hides both gauges until a progress method shows them, and sets up the tips.
    void OnStarted() override;
    bool IsDone() const override { return album->enabled; }  // false while the cover is loading, or if that fails
    // Pairs each member with a name for the visitor, after the base class has done the same. The
    // names equal the members' names except for "records", which stands for `recordPanel`.
    static void VisitFields(auto& visit) {
        using Self = IngameLoadingView;
        SceneView::VisitFields(visit), visit("generalBase", &Self::generalBase), visit("album", &Self::album);
        visit("albumBackground", &Self::albumBackground), visit("albumNameBackground", &Self::albumNameBackground);
        visit("albumName", &Self::albumName), visit("musicName", &Self::musicName);
        visit("difficult", &Self::difficult), visit("difficultName", &Self::difficultName);
        visit("loadingText", &Self::loadingText), visit("resourceProgressGroup", &Self::resourceProgressGroup);
        visit("resourceProgressText", &Self::resourceProgressText);
        visit("resourceProgressGauge", &Self::resourceProgressGauge);
        visit("resourceProgressGaugeValue", &Self::resourceProgressGaugeValue), visit("syncBase", &Self::syncBase);
        visit("syncTitle", &Self::syncTitle), visit("syncMessage", &Self::syncMessage);
        visit("syncButton", &Self::syncButton), visit("loadingGauge", &Self::loadingGauge);
        visit("records", &Self::recordPanel), visit("recordIcons", &Self::recordIcons);
        visit("recordNicknames", &Self::recordNicknames), visit("recordScores", &Self::recordScores);
        // Nothing in this class calls OnClicSyncButton directly; it is made available here by
        // name, like the fields.
        visit("cards", &Self::cards), visit("tip", &Self::tip), visit("OnClicSyncButton", &Self::OnClicSyncButton);
    }

private:
    void OnClicSyncButton();
    void ShowRecord(size_t index, const Record& record);

    Ref<host::SceneObject> generalBase, albumNameBackground, recordPanel, syncBase;
    Ref<host::SceneObject> resourceProgressGroup, resourceProgressGaugeValue;
    // The enabled flag of `album` also tells IsDone whether the cover is there.
    Ref<host::RawImage> album, albumBackground;
    Ref<host::Text> albumName, musicName, difficultName, loadingText, resourceProgressText, syncTitle, syncMessage;
    Ref<host::Image> difficult, loadingGauge, resourceProgressGauge;
    Ref<ExpandButton> syncButton;
    std::vector<Ref<host::RawImage>> recordIcons;  // [0]: the top player's icon; [1]: this player's icon
    // In the same order as `recordIcons`.
    std::vector<Ref<host::Text>> recordNicknames, recordScores;
    // A fixed set of slots; ShowGeneralLayout activates as many as there are cards.
    std::vector<Ref<CardSmallView>> cards;
    Ref<TipView> tip;
    bool isClickSyncButton_ = false;
};

}
