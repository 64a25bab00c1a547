#pragma once
#include "host/task/routine.h"

#include <string>

namespace velmorine {

std::string GetMailText(int64_t textCode);  // returns the text, with a line break for each literal "\n"

// Opens a new message in the player's mail app. If `recipient` is empty, the player has to fill it in.
host::Routine ComposeMail(std::string recipient, std::string subject, std::string body);

}
