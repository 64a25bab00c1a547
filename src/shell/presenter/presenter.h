#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Controls a sequence of popups and server requests, and returns a result. To add a presenter, write a class and
// register it:
//
//     class MileagePresenter : public IPresenter {
//         host::Routine Run() override {
//             {
//                 const auto busy = LoadingIndicator::Hold();
//                 if (co_await UserControl::GetMileage() != ResponseCode::OK) co_return;  // reports "not done"
//             }
//             Close((co_await Show<MessagePopup>("Popup_Notice_1Btn", {}, 7601)).isOk);
//         }
//     };
//     PresenterFactory::Register<MileagePresenter>(PresenterFactory::Type::Mileage);
class IPresenter : public Object, public std::enable_shared_from_this<IPresenter> {
public:
    struct Param {};
    struct Result {
        virtual ~Result() = default;  // derive from Result to return more
        bool isOk = false;
        Ref<Popup> popup;
    };
    using CompleteCallback = std::function<void(const Result& result)>;

    void Open(Record param, CompleteCallback callback);  // replaces a previous call that hasn't finished

protected:
    // Override one of these. Popup callbacks must capture `Self(this)`, because they may outlive both the scene and the
    // factory's reference to the presenter. Routines don't need to.
    virtual void OnOpen();
    virtual host::Routine Run();
    template <class T> static std::shared_ptr<T> Self(T* presenter) {
        return std::static_pointer_cast<T>(presenter->shared_from_this());
    }

    void Close(bool isOk);      // returns the result; further calls are ignored until the next Open
    void CloseWithoutResult();  // ends without a result, and cancels routines waiting for it
    // Routines must copy the Param and Result, because they are replaced when the presenter is reopened.
    template <class P> P& GetParam() { return paramBuffer_.Ensure<P>(); }
    template <class R = Result> R& GetResult() { return resultBuffer_.Ensure<R, Result>(); }

    Ref<Popup> openPopup;  // the popup to include in the result

private:
    static host::Routine RunAndClose(std::shared_ptr<IPresenter> presenter, int openCount);
    Record paramBuffer_, resultBuffer_;
    OneShot<const Result&> completeCallback_;
    int openCount_ = 0;
};

}
