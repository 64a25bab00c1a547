#pragma once
#include "host/task/routine.h"

#include <string>

namespace velmorine {

std::string MailText(int64_t code);  // with "\n" replaced by line breaks

// Opens a new message in the player's mail program. If `receiver` is empty, the player has to enter one.
host::Routine OpenMail(std::string receiver, std::string subject, std::string body);

}
