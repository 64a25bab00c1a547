#pragma once
#include "foundation/event/broadcast_tunnel.h"
#include "screens/profile/room/my_room_view.h"
#include "shell/popup/popup.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The player's room, with links to their profile, card book and achievements.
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
    void OnUpdateNewMark(const MenuNames& menuNames);
    void OnUpdateLeagueWeekly();

    void GoToScene(SCENE_TYPE scene);
    host::Routine EditNickname(), EditComment();
    host::Routine OpenSelectFavoritePopup();
    host::Routine SelectFavorite(Ref<Popup> popup);

    // Code of the picture last selected in the popup for choosing a favourite member, whether or not the player
    // confirmed the selection. Initially -1.
    int64_t SelectedProfileCode = -1;
    std::vector<Subscription> subscriptions_;
};

}
