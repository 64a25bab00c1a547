#include "state/profile/profile_control.h"

#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/player/user_control.h"
#include "state/music/music_ranking_control.h"
#include "wire/response_code.h"

#include <algorithm>

namespace velmorine {

void ProfileControl::Open() {
    statisticsList.clear();
    IsOpened = true;
}

void ProfileControl::Close() {
    statisticsList.clear();
    IsOpened = false, picturesOf_ = -1;
}

Answer<int> ProfileControl::GetStatistics(int64_t user) {
    Answer<int> answer;
    CoroutineTaskManager::AddTask([](int64_t user, auto take) -> host::Routine {
        auto told = co_await MusicRankingControl::GetStatistics(user);
        if (told.code == ResponseCode::OK) statisticsList = std::move(told.result);
        take(told.code);
    }(user, answer.Taker()));
    return answer;
}

Answer<int> ProfileControl::GetBoughtPictures() {
    if (picturesOf_ == UserControl::ObjectId()) return AtOnce(int(ResponseCode::OK));
    Answer<int> answer;
    CoroutineTaskManager::AddTask([](int64_t owner, auto take) -> host::Routine {
        const int code = co_await UserControl::GetBuyProfile();
        if (code == ResponseCode::OK) picturesOf_ = owner;
        take(code);
    }(UserControl::ObjectId(), answer.Taker()));
    return answer;
}

bool ProfileControl::GetProfileIsNew() {
    return std::ranges::any_of(ProfileDataWrapper::DisplayList(), &Profile::IsNew);
}

}
