#pragma once
#include "rules.h"

namespace velmorine::server {

// As a player signs in, before `lastLogin` says so: whoever was away for long finds a calendar of his own.
void WelcomeBack(Visit& visit);
bool HasComeBack(Visit& visit);  // and finds that calendar still

}
