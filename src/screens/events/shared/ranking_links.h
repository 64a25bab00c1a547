#pragma once
#include "shell/popup/popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "state/profile/name_card.h"

namespace velmorine {

// What an event's ranking leads to. Meanwhile there is no button to share its picture.
host::Routine ShowPlayer(Ref<Popup> ranking, User player, bool isSigned = false);
void OpenRewardInfo(PresenterFactory::Type rewards);

void LeaveFor(SCENE_TYPE scene, Popup* ranking);  // it closes once the scene is there
void GoHome(Popup* ranking);

}
