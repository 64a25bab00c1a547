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
    void Refresh(const TitleJackEventRanking& ranking, const std::string& pointText);
    static void VisitFields(auto& visit) {
        using Self = TitleJackEventRankingCellView;
        View::VisitFields(visit), visit("artistImage", &Self::artistImage), visit("colorbar", &Self::colorbar);
        visit("artistRealName", &Self::artistRealName), visit("artistName", &Self::artistName);
        visit("point", &Self::point), visit("favoriteMember", &Self::favoriteMember), visit("mark", &Self::mark);
        visit("markSprites", &Self::markSprites);
    }

private:
    Ref<host::RawImage> artistImage;
    Ref<host::Image> colorbar, mark;
    Ref<host::Text> artistName, artistRealName, point;
    Ref<host::SceneObject> favoriteMember;  // marks the member on the player's profile picture
    Ref<SpritesComponent> markSprites;      // indexed by RankState
};

// Shows the member race, in which players earn points for the group member on their profile picture.
class TitleJackEventView : public SceneView {
public:
    enum class EventType { UpdateRanking };
    void Refresh();
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = TitleJackEventView;
        SceneView::VisitFields(visit), visit("title", &Self::title), visit("music", &Self::music),
            visit("updateButton", &Self::updateButton);
        visit("RemainingTimeText", &Self::RemainingTimeText), visit("updateObject", &Self::updateObject);
        visit("cellViews", &Self::cellViews), visit("OnUpdateRanking", &Self::OnUpdateRanking);
    }

private:
    void OnUpdateRanking() { DoEvent(EventType::UpdateRanking); }
    Ref<host::Text> title, music, RemainingTimeText;
    Ref<ExpandButton> updateButton;
    Ref<host::SceneObject> updateObject;  // update button and countdown; hidden once the points are secret
    std::vector<Ref<TitleJackEventRankingCellView>> cellViews;
};

}
