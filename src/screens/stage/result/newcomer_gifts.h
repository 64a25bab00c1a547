#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Until there is a lobby to welcome them, newcomers end their tutorial with the first play, and get their gifts there.
host::Routine WelcomeNewcomer();

}
