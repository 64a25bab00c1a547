#pragma once
#include "engine_ext/remote/download_path.h"
#include "shell/overlay/tip_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Asks whether to download a song, then shows the download progress.
class GaugePopup : public Popup {
public:
    enum class TouchEvent { Download };
    // Returns the download's progress, from 0 to 1.
    using ProgressCallback = std::function<float(GaugePopup& popup)>;
    struct Param : Popup::Param {
        ProgressCallback progressCallback;
        // Delay before the first tip, and display time of each tip, in seconds.
        float delayTime = 0, displayTerm = 0;
        std::string downloadText;
        std::function<std::string()> tip;
        WWWFile::DownloadPath albumPath;
        std::string albumTitle, musicTitle;
    };
    struct Result : Popup::Result {
        bool isComplete = false;
    };

    void SetPercent(const std::string& text) { percent->text = text; }
    void Complete();
    void OnDownload();

    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("gauge", &GaugePopup::gauge), visit("percent", &GaugePopup::percent);
        visit("tip", &GaugePopup::tip), visit("albumTitle", &GaugePopup::albumTitle);
        visit("musicTitle", &GaugePopup::musicTitle), visit("albumImage", &GaugePopup::albumImage);
        visit("gaugeValue", &GaugePopup::gaugeValue), visit("gauges", &GaugePopup::gauges);
        visit("downloadBtn", &GaugePopup::downloadBtn), visit("widthValue", &GaugePopup::widthValue);
        visit("OnDownload", &GaugePopup::OnDownload);
    }

private:
    void OnPopupDidStart() override;
    void OnClose() override { tip->Stop(); }
    static host::Routine ShowProgress(Ref<GaugePopup> popup);

    Ref<host::Image> gauge;
    Ref<host::Text> percent, albumTitle, musicTitle;
    Ref<TipView> tip;
    Ref<host::RawImage> albumImage;
    Ref<host::SceneObject> gaugeValue, gauges;  // `gaugeValue` moves along the progress bar
    Ref<ExpandButton> downloadBtn;
    float widthValue = 560;  // how far `gaugeValue` moves during the download
};

}
