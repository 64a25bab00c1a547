/*
 * Declares the view for one streak bonus, drawn as a reward with a stamp. Refresh supplies the day
 * and state that DayValue and State return. After that, RefreshState switches between normal and
 * stamped, and PlayCheckEffect animates the stamp without changing the state.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/group.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "records/asset/enums.h"
#include "shell/view.h"

namespace velmorine {

// A bonus for attending several days in a row.
class ConsecutionItemView : public View {
public:
    enum class STATE { Normal, Checked };
    struct Param {
        // Horizontal position in the parent; Refresh leaves the vertical one alone.
        float position = 0;
        STATE state = STATE::Normal;
        int day = 0;
        IconType iconType = IconType::Normal;
        WWWFile::DownloadPath iconDownloadPath;
        int iconQuantity = 0;
        // Applied on each refresh, with no fallback to the layout's colour.
        host::Color productTextColor;
    };

    void Refresh(const Param& param);
    void RefreshState(STATE newState);
    void PlayCheckEffect();
    STATE State() const { return state; }
    int DayValue() const { return dayValue; }
    // Lets a caller check whether the stamp clip is still playing.
    host::Clips& Anim() const { return *anim; }
    static void VisitFields(auto& visit) {
        using Self = ConsecutionItemView;
        View::VisitFields(visit), visit("anim", &Self::anim), visit("day", &Self::day), visit("reward", &Self::reward);
        visit("rewardCanvasGroup", &Self::rewardCanvasGroup), visit("rewardImage", &Self::rewardImage);
        visit("rewardText", &Self::rewardText), visit("check", &Self::check), visit("rewardAlpha", &Self::rewardAlpha);
    }

private:
    Ref<host::Clips> anim;
    Ref<host::Text> day, rewardText;
    Ref<host::SceneObject> reward, check;
    Ref<host::Group> rewardCanvasGroup;
    Ref<host::RawImage> rewardImage;
    float rewardAlpha = 1;  // opacity of a bonus that has been earned
    STATE state{};
    int dayValue = 0;
};

}
