#pragma once

namespace velmorine {

void RegisterReveal();  // how cards come out of their packs

}
