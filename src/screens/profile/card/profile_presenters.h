#pragma once
#include "host/task/routine.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

struct Profile;
bool CostsDiamonds(const Profile& profile);

// Changes the player's profile picture, and with it their favourite member. Notifies them if that isn't possible now.
host::Async<int> SetProfilePicture(int64_t profileCode);

// Lets the player buy a profile picture, and offers to use it immediately.
class ProfileBuyPresenter : public IPresenter {
public:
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
