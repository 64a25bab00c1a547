#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Downloads files and movies while showing the progress. Closing the popup cancels the download.
class ResourceDownloadPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Resource_Download";
    struct Param : MessagePopup::Param {
        std::vector<WWWFile::DownloadPath> files;
        std::vector<std::string> movies;  // labels of the movies to download
    };
    struct Result : Popup::Result {
        std::optional<bool> isComplete;  // whether everything was downloaded; std::nullopt if cancelled
    };
    static void VisitFields(auto& visit) {
        using Self = ResourceDownloadPopup;
        MessagePopup::VisitFields(visit), visit("countProgressText", &Self::countProgressText),
            visit("loadingGauge", &Self::loadingGauge);
        visit("gaugeValue", &Self::gaugeValue), visit("downloadPercentText", &Self::downloadPercentText);
        visit("widthValue", &Self::widthValue);
    }

private:
    void OnPopupDidStart() override;
    host::Routine Download();
    host::Async<bool> DownloadFiles();
    void UpdateProgressbar(size_t doneCount);

    Ref<host::Text> countProgressText, downloadPercentText;
    Ref<host::Image> loadingGauge;
    Ref<host::SceneObject> gaugeValue;  // moves with the end of the gauge
    float widthValue = 348;             // distance that gaugeValue moves between 0 and 100%
};

// Lets the player download movies and the charts and background images of all songs in advance. Otherwise, these are
// downloaded when they are needed.
class ResourceDownloadPresenter : public IPresenter {
public:
    // Returns the songs' charts and background images that aren't on the device yet. Set by the music feature.
    static inline std::function<std::vector<WWWFile::DownloadPath>()> GetNeedDownloadMusicData;

private:
    host::Routine Run() override;
};

}
