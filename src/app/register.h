#pragma once

namespace velmorine {

void RegisterGame();  // registers all components, scenes and presenters, and sets hooks

}
