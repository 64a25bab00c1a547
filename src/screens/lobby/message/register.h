#pragma once

namespace velmorine {

void RegisterMessages();  // also notices, memberships and mileage

}
