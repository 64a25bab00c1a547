#pragma once

namespace velmorine {

void RegisterMessages();  // with notices, memberships and mileage

}
