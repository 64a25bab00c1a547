#pragma once
#include "foundation/event/broadcast_tunnel.h"
#include "screens/profile/room/my_room_view.h"
#include "shell/popup/popup.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The player's room, and the ways that lead out of it.
class MyRoomScene : public Scene {
public:
    enum class StateType { Main };

private:
    void OnOpen() override;
    void OnLayout() override;
    void OnBack() override;
    void OnClose() override { subscriptions_.clear(); }
    MyRoomView& view() const { return static_cast<MyRoomView&>(*SceneViewComponent); }
    void BindView();
    void SetStateMain();

    void RefreshProfileCard(int64_t profileCode);
    void OnUpdateNewMark(const Areas& args);
    void OnUpdateLeagueWeekly();

    void Go(SCENE_TYPE scene);
    host::Routine EditNickname(), EditComment();
    host::Routine OpenSelectFavoritePopup();
    host::Routine SelectFavorite(Ref<Popup> popup);

    int64_t SelectedProfileCode = -1;  // whom the player has touched last, also in a popup that was closed since
    std::vector<Subscription> subscriptions_;
};

}
