#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/group.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "records/asset/enums.h"
#include "shell/view.h"

namespace velmorine {

// A bonus for several consecutive days of attendance.
class ConsecutionItemView : public View {
public:
    enum class STATE { Normal, Checked };
    struct Param {
        float position = 0;
        STATE state = STATE::Normal;
        int day = 0;
        IconType iconType = IconType::Normal;
        WWWFile::DownloadPath iconDownloadPath;
        int iconQuantity = 0;
        host::Color productTextColor;
    };

    void Refresh(const Param& param);
    void RefreshState(STATE state);
    void PlayCheckEffect();
    STATE State() const { return state; }
    int DayValue() const { return dayValue; }
    host::Clips& Anim() const { return *anim; }
    static void Fields(auto& field) {
        using T = ConsecutionItemView;
        View::Fields(field), field("anim", &T::anim), field("day", &T::day), field("reward", &T::reward);
        field("rewardCanvasGroup", &T::rewardCanvasGroup), field("rewardImage", &T::rewardImage);
        field("rewardText", &T::rewardText), field("check", &T::check), field("rewardAlpha", &T::rewardAlpha);
    }

private:
    Ref<host::Clips> anim;
    Ref<host::Text> day, rewardText;
    Ref<host::SceneObject> reward, check;
    Ref<host::Group> rewardCanvasGroup;
    Ref<host::RawImage> rewardImage;
    float rewardAlpha = 1;  // opacity of a reward that has been reached
    STATE state{};
    int dayValue = 0;
};

}
