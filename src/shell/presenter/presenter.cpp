#include "shell/presenter/presenter.h"

#include "engine_ext/coroutine_task_manager.h"
#include "foundation/log.h"
#include "foundation/preferences.h"

namespace velmorine {

void IPresenter::Open(Record param, CompleteCallback callback) {
    CloseWithoutResult();  // the previous caller no longer gets a result
    ++openCount_;
    openPopup = {};
    paramBuffer_ = std::move(param), resultBuffer_ = {};
    completeCallback_ = std::move(callback);
    OnOpen();
}

void IPresenter::Close(bool isOk) {
    Preferences::Save();  // saves the player's settings now, in case the game crashes or is killed
    GetResult().isOk = isOk, GetResult().popup = openPopup;
    const Record result = resultBuffer_;  // keeps the result alive, because the callback may open this presenter again
    completeCallback_(*result.As<Result>());
}

void IPresenter::OnOpen() { CoroutineTaskManager::AddTask(RunAndClose(shared_from_this(), openCount_)); }

void IPresenter::CloseWithoutResult() {
    const CancelDroppedCallbacks guard;
    completeCallback_.Drop();
}

host::Routine IPresenter::Run() { co_return; }

host::Routine IPresenter::RunAndClose(std::shared_ptr<IPresenter> presenter, int openCount) {
    struct CloseAtEnd {  // reports "not done" if the caller is still waiting when Run() ends
        IPresenter& presenter;
        int openCount;
        ~CloseAtEnd() {
            if (CancelDroppedCallbacks::IsActive() || presenter.openCount_ != openCount) return;
            try {
                presenter.Close(false);
            } catch (const std::exception& error) { Log("exception while a presenter was closing: {}", error.what()); }
        }
    } closeAtEnd{*presenter, openCount};
    co_await presenter->Run();
}

}
