/*
 * Makes the room's views, presenters and scene known to the factories under their names or types,
 * and adds the scene and its popups to the showcase. Registration itself opens no popup: the
 * showcase gets functions that open them when called.
 */
#include "screens/profile/room/register.h"

#include "host/layout/layout.h"
#include "masterdata/player/user_control.h"
#include "screens/profile/room/change_condition_presenter.h"
#include "screens/profile/room/change_nickname_presenter.h"
#include "screens/profile/room/my_room_scene.h"
#include "screens/profile/room/statistics_popup.h"
#include "screens/profile/room/statistics_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {

// The presenter reads the current nickname from its Param and puts it in the input field, so the
// Param is filled here first.
static void OpenNicknamePopup() {
    ChangeNicknamePresenter::Param param;
    param.nickname = UserControl::Nickname();
    PresenterFactory::Open(PresenterFactory::Type::ChangeNickname, param);
}

static void OpenNicknameConfirmation() {
    MessagePopup::Param param;
    param.SetTexts(ChangeNicknamePresenter::confirmChangeTextId);
    // The entries follow the order used in OpenConfirmPopup(): text, nickname, price. The last two
    // are samples. SetTexts() comes first because param.message is read here.
    param.messages = {param.message, "Stella", "50"};
    Popup::Open("Popup_Change_Nickname_Confirm", param);
}

void RegisterMyRoom() {
    using host::Register;
    using Type = PresenterFactory::Type;
    Register<MyRoomView>("MyRoomView"), Register<MyRoomChatView>("MyRoomChatView");
    Register<MyRoomChatCellView>("MyRoomChatCellView");
    Register<StatisticsPopup>("StatisticsPopup"), Register<StatisticsCellView>("StatisticsCellView");
    // Open() and Run() pick a presenter by its Type, so the type registered here must match the
    // one the callers pass.
    PresenterFactory::Register<StatisticsPresenter>(Type::Statistics);
    PresenterFactory::Register<ChangeNicknamePresenter>(Type::ChangeNickname);
    PresenterFactory::Register<ChangeConditionPresenter>(Type::ChangeCondition);
    SceneControl::Register<MyRoomScene>(SCENE_TYPE::MyRoom);
    Showcase::AddScene(SCENE_TYPE::MyRoom);
    Showcase::AddPopup("Statistics", [] { PresenterFactory::Open(Type::Statistics); });
    Showcase::AddPopup("ChangeNickname", &OpenNicknamePopup);
    Showcase::AddPopup("ChangeNicknameConfirm", &OpenNicknameConfirmation);
    Showcase::AddPopup("ChangeCondition", [] { PresenterFactory::Open(Type::ChangeCondition); });
}

}
