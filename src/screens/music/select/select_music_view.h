#pragma once
#include "engine_ext/widgets/effect/panning_mask_component.h"
#include "host/clips/clips.h"
#include "screens/music/select/light_view.h"
#include "screens/music/select/select_music_info_view.h"
#include "screens/music/select/select_music_main_view.h"
#include "shared_ui/events/league_weekly_button_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The screen of the song selection: the list of songs, or the details of one.
class SelectMusicView : public SceneView {
public:
    enum class EVENT {
        Left,
        Right,
        Ranking,
        Info,
        Start,
        VideoWatchStart,
        Unlock,
        Difficult,  // event value: the difficulty
        Inventory,
        LeagueWeekly,
        LiveVideo
    };

    SelectMusicMainView& SelectMusicMain() const { return *selectMusicMain; }
    SelectMusicInfoView& SelectMusicInfo() const { return *selectMusicInfo; }
    LeagueWeeklyButtonView& LeagueButtonView() const { return *leagueButtonView; }
    LightView& Light() const { return *light; }

    void SetHeadline(const std::string& text) { headlineView->SetHeadline(text, 0), headlineView->SetSubTitle({}); }
    void RefreshDifficult(Difficult difficult);  // selects the tab, frame and effects
    void RefreshDifficultFrame(Difficult difficult);
    void SetColor(Difficult difficult) const;    // colours the pattern behind the list
    void ResetAnimNormalizedTime();              // restarts the shimmer on the stars
    float StarEffectAnimNormalizedTime() const;  // progress of that shimmer, from 0 to 1

    void OnShowLayout() override;
    void OnHideLayout() override;
    static void Fields(auto& f) {
        using T = SelectMusicView;
        SceneView::Fields(f), f("headlineView", &T::headlineView), f("selectMusicMain", &T::selectMusicMain);
        f("selectMusicInfo", &T::selectMusicInfo), f("leagueButtonView", &T::leagueButtonView);
        f("light", &T::light), f("difficultEffect", &T::difficultEffect);
        f("mask", &T::mask), f("difficlutColor", &T::difficlutColor);
        f("starLightEffectAnim", &T::starLightEffectAnim), f("OnValueChanged", &T::OnValueChanged);
        f("OnStart", &T::RaiseEvent<EVENT::Start>), f("OnVideoWatchStart", &T::RaiseEvent<EVENT::VideoWatchStart>);
        f("OnMusicRanking", &T::RaiseEvent<EVENT::Ranking>), f("OnInventory", &T::RaiseEvent<EVENT::Inventory>);
        f("OnLeagueWeekly", &T::RaiseEvent<EVENT::LeagueWeekly>), f("OnLiveVideo", &T::RaiseEvent<EVENT::LiveVideo>);
        f("OnUnlock", &T::RaiseEvent<EVENT::Unlock>);
    }

private:
    template <EVENT event> void RaiseEvent() { DoEvent(event); }
    void OnValueChanged(host::Toggle& toggle) {
        if (toggle.on() && isInit) DoEvent(EVENT::Difficult, {.number = double(toggle.object().tag)});
    }

    Ref<HeadlineView> headlineView;
    Ref<SelectMusicMainView> selectMusicMain;
    Ref<SelectMusicInfoView> selectMusicInfo;
    Ref<LeagueWeeklyButtonView> leagueButtonView;
    Ref<LightView> light;
    std::vector<Ref<host::SceneObject>> difficultEffect;  // by difficulty
    std::vector<Ref<host::Graphic>> mask;                 // the moving pattern behind the list
    std::vector<host::Color> difficlutColor;              // of that pattern, by difficulty
    Ref<host::Clips> starLightEffectAnim;
    bool isInit = false;  // false while the code changes the tabs, which must not count as a click
};

}
