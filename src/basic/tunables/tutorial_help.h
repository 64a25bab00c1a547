#pragma once

namespace velmorine {

struct TutorialHelpTunables {
    static inline int LobbyVersion = 0;
    static inline int InvenVersion = 1;
};

}
