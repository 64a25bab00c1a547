#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Downloads, and shows how far it is. Closing it breaks off.
class ResourceDownloadPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Resource_Download";
    struct Param : MessagePopup::Param {
        std::vector<WWWFile::DownloadPath> files;
        std::vector<std::string> movies;  // labels
    };
    struct Result : Popup::Result {
        std::optional<bool> isWhole;  // none: broken off
    };
    static void Fields(auto& f) {
        using T = ResourceDownloadPopup;
        MessagePopup::Fields(f), f("countProgressText", &T::countProgressText), f("loadingGauge", &T::loadingGauge);
        f("gaugeValue", &T::gaugeValue), f("downloadPercentText", &T::downloadPercentText);
        f("widthValue", &T::widthValue);
    }

private:
    void OnPopupDidStart() override;
    host::Routine Download();
    host::Async<bool> DownloadFiles();
    void UpdateProgressbar(size_t done);

    Ref<host::Text> countProgressText, downloadPercentText;
    Ref<host::Image> loadingGauge;
    Ref<host::SceneObject> gaugeValue;  // rides on the gauge
    float widthValue = 348;             // how far
};

// Has the player download at once what would else come when it is wanted: songs and movies.
class ResourceDownloadPresenter : public IPresenter {
public:
    // Of the songs, the files that are not on the device. Who knows the songs fills it in.
    static inline std::function<std::vector<WWWFile::DownloadPath>()> GetNeedDownloadMusicData;

private:
    host::Routine Run() override;
};

}
