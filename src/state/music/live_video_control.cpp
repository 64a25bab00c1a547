#include "state/music/live_video_control.h"

#include "masterdata/player/ask.h"
#include "network/command/profile.h"
#include "play/loading/game_control.h"
#include "state/music/songs.h"

namespace velmorine {

static std::string SelectedVideoKey(int16_t musicCode) { return "selected_video_" + std::to_string(musicCode); }
static std::string SeenVideoKey(int16_t videoCode) { return "new_video_" + std::to_string(videoCode); }

int16_t LiveVideoControl::SelectedVideoCode() {
    const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode);
    const auto videos = song ? song->LiveVideoDatas() : std::vector<LiveVideo*>();
    return videos.empty() ? -1 : int16_t(Preferences::GetInt(SelectedVideoKey(song->Code()), videos[0]->Code()));
}
void LiveVideoControl::SelectVideoCode(int16_t videoCode) {
    Preferences::SetInt(SelectedVideoKey(GameControl::SelectedMusicCode), videoCode);
}

bool LiveVideoControl::IsNew(int16_t videoCode) { return Preferences::GetInt(SeenVideoKey(videoCode)) == 0; }
void LiveVideoControl::FinishNewChecking(int16_t videoCode) { Preferences::SetInt(SeenVideoKey(videoCode), 1); }

Answer<LiveVideoControl::AvailableVideos> LiveVideoControl::VideoList(int16_t songCode) {
    Answer<AvailableVideos> answer;
    CoroutineTaskManager::AddTask([](int16_t songCode, auto onDone) -> host::Routine {
        auto response = co_await VideoWatchCommand::videoList(songCode);
        onDone({response.isSucceed ? int(ResponseCode::OK) : response.code, std::move(response.result)});
    }(songCode, answer.MakeCallback()));
    return answer;
}

}
