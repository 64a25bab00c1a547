#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "shell/scene/scene_view.h"
#include "state/events/title_jack_event_control.h"

namespace velmorine {

// A group member's place in the member race, an event in which the members compete for points.
class TitleJackEventRankingCellView : public View {
public:
    void Refresh(const TitleJackEventRanking& member, const std::string& points);
    static void Fields(auto& field) {
        using T = TitleJackEventRankingCellView;
        View::Fields(field), field("artistImage", &T::artistImage), field("colorbar", &T::colorbar);
        field("artistRealName", &T::artistRealName), field("artistName", &T::artistName), field("point", &T::point);
        field("favoriteMember", &T::favoriteMember), field("mark", &T::mark), field("markSprites", &T::markSprites);
    }

private:
    Ref<host::RawImage> artistImage;
    Ref<host::Image> colorbar, mark;
    Ref<host::Text> artistName, artistRealName, point;
    Ref<host::SceneObject> favoriteMember;  // shown for the player's favourite member
    Ref<SpritesComponent> markSprites;      // indexed by RankState
};

// Shows the member race: players earn points for the group member in their profile picture.
class TitleJackEventView : public SceneView {
public:
    enum class EventType { UpdateRanking };
    void Refresh();
    void Update() override;
    static void Fields(auto& field) {
        using T = TitleJackEventView;
        SceneView::Fields(field), field("title", &T::title), field("music", &T::music),
            field("updateButton", &T::updateButton);
        field("RemainingTimeText", &T::RemainingTimeText), field("updateObject", &T::updateObject);
        field("cellViews", &T::cellViews), field("OnUpdateRanking", &T::OnUpdateRanking);
    }

private:
    void OnUpdateRanking() { DoEvent(EventType::UpdateRanking); }
    Ref<host::Text> title, music, RemainingTimeText;
    Ref<ExpandButton> updateButton;
    Ref<host::SceneObject> updateObject;  // hidden once the race keeps its points secret
    std::vector<Ref<TitleJackEventRankingCellView>> cellViews;
};

}
