#include "engine_ext/widgets/register.h"

#include "engine_ext/widgets/expand_button.h"
#include "host/layout/layout.h"

namespace velmorine {

void RegisterEngineWidgets() {
    using host::Register;
    Register<SpritesComponent>("SpritesComponent"), Register<ExpandButton>("ExpandButton");
}

}
