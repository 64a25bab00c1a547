#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "shell/scene/scene_view.h"
#include "state/events/title_jack_event_control.h"

namespace velmorine {

// A member's place in the race.
class TitleJackEventRankingCellView : public View {
public:
    void Refresh(const TitleJackEventRanking& member, const std::string& points);
    static void Fields(auto& f) {
        using T = TitleJackEventRankingCellView;
        View::Fields(f), f("artistImage", &T::artistImage), f("colorbar", &T::colorbar);
        f("artistRealName", &T::artistRealName), f("artistName", &T::artistName), f("point", &T::point);
        f("favoriteMember", &T::favoriteMember), f("mark", &T::mark), f("markSprites", &T::markSprites);
    }

private:
    Ref<host::RawImage> artistImage;
    Ref<host::Image> colorbar, mark;
    Ref<host::Text> artistName, artistRealName, point;
    Ref<host::SceneObject> favoriteMember;  // shown for the player's favourite member
    Ref<SpritesComponent> markSprites;      // indexed by RankState
};

// The race between the group's members. Players earn points for the member in their profile picture.
class TitleJackEventView : public SceneView {
public:
    enum class EventType { UpdateRanking };
    void Refresh();
    void Update() override;
    static void Fields(auto& f) {
        using T = TitleJackEventView;
        SceneView::Fields(f), f("title", &T::title), f("music", &T::music), f("updateButton", &T::updateButton);
        f("RemainingTimeText", &T::RemainingTimeText), f("updateObject", &T::updateObject);
        f("cellViews", &T::cellViews), f("OnUpdateRanking", &T::OnUpdateRanking);
    }

private:
    void OnUpdateRanking() { DoEvent(EventType::UpdateRanking); }
    Ref<host::Text> title, music, RemainingTimeText;
    Ref<ExpandButton> updateButton;
    Ref<host::SceneObject> updateObject;  // hidden once the secret period has started
    std::vector<Ref<TitleJackEventRankingCellView>> cellViews;
};

}
