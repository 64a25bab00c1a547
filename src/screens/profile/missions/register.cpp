/*
 * Registers the mission popups and views for use in layouts, and the four mission presenters with
 * the factory. Each presenter also gets a showcase entry, which opens it through the factory by
 * its type, just as other code can.
 */
#include "screens/profile/missions/register.h"

#include "host/layout/layout.h"
#include "screens/profile/missions/achievement_presenter.h"
#include "screens/profile/missions/beginner_mission_presenter.h"
#include "screens/profile/missions/schedule_popup.h"
#include "screens/profile/missions/schedule_presenter.h"
#include "screens/profile/missions/user_advancement_popup.h"
#include "screens/profile/missions/user_advancement_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {

// Keeps the two registrations of a presenter together, so both use the same type. The lambda
// captures `type` by value because it runs after this function has returned.
template <class Presenter> static void RegisterWithShowcase(const char* name, PresenterFactory::Type type) {
    PresenterFactory::Register<Presenter>(type);
    Showcase::AddPopup(name, [type] { PresenterFactory::Open(type); });
}

void RegisterMissions() {
    using host::Register;
    using Type = PresenterFactory::Type;
    Register<SchedulePopup>("SchedulePopup"), Register<UserAdvancementPopup>("UserAdvancementPopup");
    Register<UserAdvancementMissionView>("UserAdvancementMissionView");
    Register<UserAdvancementStatusView>("UserAdvancementStatusView");
    RegisterWithShowcase<SchedulePresenter>("Schedule", Type::Schedule);
    RegisterWithShowcase<AchievementPresenter>("Achievement", Type::Achievement);
    RegisterWithShowcase<BeginnerMissionPresenter>("BeginnerMission", Type::BeginnerMission);
    RegisterWithShowcase<UserAdvancementPresenter>("UserAdvancement", Type::UserAdvancement);
}

}
