#pragma once
#include "host/task/routine.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

struct Profile;
bool CostsDiamonds(const Profile& profile);

// Changes the player's profile picture, which also determines their favourite member. Shows a message if an ongoing
// member race prevents the change. Returns the response code.
host::Async<int> SetProfilePicture(int64_t profileCode);

// Lets the player buy a profile picture, then offers to use it immediately.
class ProfileBuyPresenter : public IPresenter {
public:
    static constexpr int useNowTextId = 6137;
    struct Param : IPresenter::Param {
        int64_t profileCode = -1;
    };

private:
    host::Routine Run() override;
};

// Explains how to unlock a profile picture.
class ProfileUnavailablePresenter : public IPresenter {
public:
    struct Param : IPresenter::Param {
        int64_t profileCode = -1;
        std::string text;
    };

private:
    host::Routine Run() override;
};

}
