#pragma once
#include "host/task/routine.h"

#include <string>

namespace velmorine {

std::string MailText(int64_t code);  // one in which "\n" stands for a line break

// A letter in the player's own mail program, for him to send. Without a receiver, he fills that in.
host::Routine OpenMail(std::string receiver, std::string subject, std::string body);

}
