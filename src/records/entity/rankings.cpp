/*
 * Tells whether a user record belongs to the signed-in player.
 */
#include "records/entity/rankings.h"

namespace velmorine {

bool isMe(const UserEntity& user) {
    const UserEntity* me = SignedInUser();
    return me && me->objectId == user.objectId && me->nickname == user.nickname;
}

}
