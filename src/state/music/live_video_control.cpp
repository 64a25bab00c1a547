#include "state/music/live_video_control.h"

#include "masterdata/player/ask.h"
#include "network/command/profile.h"
#include "play/loading/game_control.h"
#include "state/music/songs.h"

namespace velmorine {

static std::string ChoiceOf(int16_t music) { return "selected_video_" + std::to_string(music); }
static std::string SeenMark(int16_t video) { return "new_video_" + std::to_string(video); }

int16_t LiveVideoControl::SelectedVideoCode() {
    const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode);
    const auto videos = song ? song->LiveVideoDatas() : std::vector<LiveVideo*>();
    return videos.empty() ? -1 : int16_t(Preferences::GetInt(ChoiceOf(song->Code()), videos[0]->Code()));
}
void LiveVideoControl::SelectVideoCode(int16_t video) {
    Preferences::SetInt(ChoiceOf(GameControl::SelectedMusicCode), video);
}

bool LiveVideoControl::IsNew(int16_t video) { return Preferences::GetInt(SeenMark(video)) == 0; }
void LiveVideoControl::FinishNewChecking(int16_t video) { Preferences::SetInt(SeenMark(video), 1); }

Answer<LiveVideoControl::Opened> LiveVideoControl::VideoList(int16_t music) {
    Answer<Opened> answer;
    CoroutineTaskManager::AddTask([](int16_t music, auto take) -> host::Routine {
        auto reply = co_await VideoWatchCommand::videoList(music);
        take({reply.isSucceed ? int(ResponseCode::OK) : reply.code, std::move(reply.result)});
    }(music, answer.Taker()));
    return answer;
}

}
