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

// The song selection screen: the song list, or a song's details.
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
        Difficult,  // carries the selected difficulty
        Inventory,
        LeagueWeekly,
        LiveVideo
    };

    SelectMusicMainView& SelectMusicMain() const { return *selectMusicMain; }
    SelectMusicInfoView& SelectMusicInfo() const { return *selectMusicInfo; }
    LeagueWeeklyButtonView& LeagueButtonView() const { return *leagueButtonView; }
    LightView& Light() const { return *light; }

    void SetHeadline(const std::string& text) { headlineView->SetHeadline(text, 0), headlineView->SetSubTitle({}); }
    void RefreshDifficult(Difficult difficult);  // selects this difficulty's tab and updates the frame and glow
    void RefreshDifficultFrame(Difficult difficult);
    void SetColor(Difficult difficult) const;    // sets the colour of the moving background pattern
    void ResetAnimNormalizedTime();              // rewinds the star shimmer; song rows follow when refreshed
    float StarEffectAnimNormalizedTime() const;  // progress of the star shimmer, from 0 to 1

    void OnShowLayout() override;
    void OnHideLayout() override;
    static void VisitFields(auto& visit) {
        using Self = SelectMusicView;
        SceneView::VisitFields(visit), visit("headlineView", &Self::headlineView),
            visit("selectMusicMain", &Self::selectMusicMain);
        visit("selectMusicInfo", &Self::selectMusicInfo), visit("leagueButtonView", &Self::leagueButtonView);
        visit("light", &Self::light), visit("difficultEffect", &Self::difficultEffect), visit("mask", &Self::mask);
        visit("difficlutColor", &Self::difficlutColor), visit("starLightEffectAnim", &Self::starLightEffectAnim);
        visit("OnValueChanged", &Self::OnValueChanged), visit("OnStart", &Self::RaiseEvent<EVENT::Start>);
        visit("OnVideoWatchStart", &Self::RaiseEvent<EVENT::VideoWatchStart>);
        visit("OnMusicRanking", &Self::RaiseEvent<EVENT::Ranking>);
        visit("OnInventory", &Self::RaiseEvent<EVENT::Inventory>);
        visit("OnLeagueWeekly", &Self::RaiseEvent<EVENT::LeagueWeekly>);
        visit("OnLiveVideo", &Self::RaiseEvent<EVENT::LiveVideo>), visit("OnUnlock", &Self::RaiseEvent<EVENT::Unlock>);
    }

private:
    template <EVENT event> void RaiseEvent() { DoEvent(event); }
    void OnValueChanged(host::Toggle& toggle) {
        if (toggle.isOn() && isInit) DoEvent(EVENT::Difficult, {.number = double(toggle.object().tag)});
    }

    Ref<HeadlineView> headlineView;
    Ref<SelectMusicMainView> selectMusicMain;
    Ref<SelectMusicInfoView> selectMusicInfo;
    Ref<LeagueWeeklyButtonView> leagueButtonView;
    Ref<LightView> light;
    std::vector<Ref<host::SceneObject>> difficultEffect;  // indexed by difficulty
    std::vector<Ref<host::Graphic>> mask;                 // the moving background pattern
    std::vector<host::Color> difficlutColor;              // pattern colours, indexed by difficulty
    Ref<host::Clips> starLightEffectAnim;
    bool isInit = false;  // false while code switches the tabs, so that this doesn't count as a click
};

}
