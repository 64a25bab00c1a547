/*
 * Keeps the statistics that were fetched last and remembers for which user the purchased profiles
 * were loaded. Each request starts a coroutine as a task and returns an Answer, which the
 * coroutine completes through a callback.
 */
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
    IsOpened = false, profilesOwnerId_ = -1;
}

Answer<int> ProfileControl::GetStatistics(int64_t userId) {
    Answer<int> answer;
    // The values are passed as parameters because a coroutine keeps its own copies of these.
    // Captures would be lost with the temporary lambda at the first suspension.
    CoroutineTaskManager::AddTask([](int64_t userId, auto onDone) -> host::Routine {
        auto response = co_await MusicRankingControl::GetStatistics(userId);
        if (response.code == ResponseCode::OK) statisticsList = std::move(response.result);
        onDone(response.code);
    }(userId, answer.MakeCallback()));
    return answer;
}

Answer<int> ProfileControl::GetPurchasedProfiles() {
    // After a change of user the ids differ, so the profiles are loaded again.
    if (profilesOwnerId_ == UserControl::ObjectId()) return ReadyAnswer(int(ResponseCode::OK));
    Answer<int> answer;
    CoroutineTaskManager::AddTask([](int64_t ownerId, auto onDone) -> host::Routine {
        const int code = co_await UserControl::GetBuyProfile();
        // The id was taken when the request started, so a change of user in the meantime can't
        // mark the wrong one as loaded.
        if (code == ResponseCode::OK) profilesOwnerId_ = ownerId;
        onDone(code);
    }(UserControl::ObjectId(), answer.MakeCallback()));
    return answer;
}

bool ProfileControl::GetProfileIsNew() {
    return std::ranges::any_of(ProfileDataWrapper::DisplayList(), &Profile::IsNew);
}

}
