#pragma once

namespace velmorine {

void RegisterChallenges();  // registers the popups for song goals, song rankings and the song of the week

}
