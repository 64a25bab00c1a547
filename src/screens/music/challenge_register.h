#pragma once

namespace velmorine {

void RegisterChallenges();  // goals of the songs, their rankings, and the song that the league appoints

}
