#include "state/profile/my_room_control.h"

#include "state/cards/benefits.h"
#include "state/cards/card_book_control.h"
#include "state/profile/achievement_control.h"

namespace velmorine {

bool MyRoomControl::IsNewMark() { return BenefitDataWrapper::IsNewMark || AchievementControl::IsNewMark(); }
void MyRoomControl::CheckNewMark() { CardBookControl::CheckNewMark(), AchievementControl::CheckNewMark(); }

}
