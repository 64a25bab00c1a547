#include "shell/presenter/presenter.h"

#include "engine_ext/coroutine_task_manager.h"
#include "foundation/log.h"
#include "foundation/preferences.h"

namespace velmorine {

void IPresenter::Open(Record param, CompleteCallback callback) {
    CloseWithoutResult();  // drops the callback of the previous call
    ++openCount_;
    openPopup = {};
    paramBuffer_ = std::move(param), resultBuffer_ = {};
    completeCallback_ = std::move(callback);
    OnOpen();
}

void IPresenter::Close(bool isOk) {
    Preferences::Save();  // keeps the player's changes even after a logout or power failure
    GetResult().isOk = isOk, GetResult().popup = openPopup;
    const Record result = resultBuffer_;  // keeps the result alive: the callback may reopen this presenter
    completeCallback_(*result.As<Result>());
}

void IPresenter::OnOpen() { CoroutineTaskManager::AddTask(RunAndClose(shared_from_this(), openCount_)); }

void IPresenter::CloseWithoutResult() {
    const Silence silence;
    completeCallback_.Drop();
}

host::Routine IPresenter::Run() { co_return; }

host::Routine IPresenter::RunAndClose(std::shared_ptr<IPresenter> presenter, int openCount) {
    struct CloseAtEnd {  // reports "not done" if Run ends without a result or throws
        IPresenter& presenter;
        int openCount;
        ~CloseAtEnd() {
            if (Silence::IsActive() || presenter.openCount_ != openCount) return;
            try {
                presenter.Close(false);
            } catch (const std::exception& error) { Log("exception while a presenter was closing: {}", error.what()); }
        }
    } closeAtEnd{*presenter, openCount};
    co_await presenter->Run();
}

}
