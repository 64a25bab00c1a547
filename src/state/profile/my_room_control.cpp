/*
 * Merges the "new" marks of the card book and the achievements, and passes a recheck on to both.
 */
#include "state/profile/my_room_control.h"

#include "state/cards/card_book_control.h"
#include "state/profile/achievement_control.h"

namespace velmorine {

bool MyRoomControl::IsNewMark() { return CardBookControl::HasNewMark() || AchievementControl::IsNewMark(); }
void MyRoomControl::CheckNewMark() { CardBookControl::CheckNewMark(), AchievementControl::CheckNewMark(); }

}
