#pragma once
#include "host/task/routine.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

struct Profile;
bool IsForDiamonds(const Profile& profile);

// Makes it the face of the account. Who may not leave his favourite member just now is told so.
host::Async<int> UsePicture(int64_t code);

// Sells a profile picture, and offers to use it at once. Done if it was bought.
class ProfileBuyPresenter : public IPresenter {
public:
    struct Param : IPresenter::Param {
        int64_t profileCode = -1;
    };

private:
    host::Routine Run() override;
};

// How a picture that is still locked can be had.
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
