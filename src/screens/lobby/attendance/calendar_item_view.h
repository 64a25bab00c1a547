#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/clips/clips.h"
#include "records/asset/enums.h"
#include "shell/view.h"

namespace velmorine {

// A cell in an attendance calendar, which shows a day and its reward.
class CalendarItemView : public View {
public:
    enum class EVENT { Receipt };
    // Disable: an unused cell after the last day. Enable: a day. Reward: a reward without a date.
    enum class STATE { Disable, Enable, Reward };
    enum class MASK { None, Today, Check, Changed };
    struct Param {
        // `isReward`: the reward is shown as claimed. `isPast`: the day is before today.
        bool isReward = false, isPast = false;
        STATE state = STATE::Disable;
        MASK mask = MASK::None;
        int day = 0;
        IconType iconType = IconType::Normal;
        WWWFile::DownloadPath iconDownloadPath;
        int iconQuantity = 0;
        std::string productText;                      // shown instead of the quantity, for example for packages
        std::optional<host::Color> productTextColor;  // defaults to the layout's colour
    };

    void Refresh(const Param& param, int index = -1);  // if `index` is given, packages can't be clicked
    void PlayCheckEffect() { PlayClip("check"); }
    void PlayChangeEffect() { PlayClip("change"); }
    host::Clips& Anim() const { return *anim; }
    void OnCreated() override;
    void OnClick() { DoEvent(EVENT::Receipt, {.number = double(object().tag)}); }
    static void VisitFields(auto& visit) {
        using Self = CalendarItemView;
        View::VisitFields(visit), visit("button", &Self::button), visit("anim", &Self::anim),
            visit("background", &Self::background);
        visit("backgroundSprites", &Self::backgroundSprites), visit("day", &Self::day), visit("reward", &Self::reward);
        visit("rewardImage", &Self::rewardImage), visit("rewardText", &Self::rewardText), visit("check", &Self::check);
        visit("pastBox", &Self::pastBox), visit("OnClick", &Self::OnClick);
    }

private:
    void ShowReward(const Param& param);
    void PlayClip(const char* clipName);

    Ref<host::Button> button;
    Ref<host::Clips> anim;
    Ref<host::Image> background;
    std::vector<std::string> backgroundSprites;  // first for used cells, second for unused ones
    Ref<host::Text> day, rewardText;
    Ref<host::RawImage> rewardImage;
    Ref<host::SceneObject> reward, check, pastBox;
    host::Color textColor_;  // original colour of `rewardText`, from the layout
};

}
