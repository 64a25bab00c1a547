/*
 * A passive panel that is driven entirely through Init(). It does no formatting or event checks
 * itself, and calling Init() again replaces what is shown. ResultScene uses this to hide the panel
 * when the screen opens and to fill it in later.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// Shows the event items earned in the last song. In the collect event, players spend them on boxes with rewards.
class ResultCollectEventView : public View {
public:
    struct Param {
        bool isShow = false;
        WWWFile::DownloadPath itemIconPath;
        // Finished display texts, shown exactly as given, so a sign such as "+ " must already be
        // included.
        std::string itemCount, itemCountIncludeBonus;
        // Only decides whether the bonus part is visible, which needs a value above 0. The number
        // shown comes from `itemCountIncludeBonus`.
        int includeBonusQuantity = 0;
    };
    void Init(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = ResultCollectEventView;
        View::VisitFields(visit), visit("collectEventItemIcon", &Self::collectEventItemIcon);
        visit("collectEventItemGetCount", &Self::collectEventItemGetCount), visit("includeBonus", &Self::includeBonus);
        visit("collectEventItemGetIncludeBonusCount", &Self::collectEventItemGetIncludeBonusCount);
    }

private:
    Ref<host::RawImage> collectEventItemIcon;
    Ref<host::Text> collectEventItemGetCount, collectEventItemGetIncludeBonusCount;
    Ref<host::SceneObject> includeBonus;
};

}
