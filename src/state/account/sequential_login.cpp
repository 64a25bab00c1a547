/*
 * Constructs a queue place and overwrites the stored queue id, with 0 if there is no queue.
 */
#include "state/account/sequential_login.h"

#include "state/account/login_control.h"

namespace velmorine {

SequentialLogin::SequentialLogin(std::optional<SequentialLoginEntity> entity) : raw(std::move(entity)) {
    LoginControl::SequentialLoginID = Id();
}

}
