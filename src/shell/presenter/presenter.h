#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// The flow behind one or more popups: it sends requests to the server, opens the popups, and returns a result. To add
// one, write a class and register it:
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
        virtual ~Result() = default;  // derive from this to return more
        bool isOk = false;
        Ref<Popup> popup;
    };
    using CompleteCallback = std::function<void(const Result& result)>;

    void Open(Record param, CompleteCallback callback);  // replaces a previous opening that hasn't ended

protected:
    // Override one of these. A popup's callbacks may outlive the scene and the factory's reference to the presenter, so
    // they must capture `Self(this)`. Routines don't need to.
    virtual void OnOpen();
    virtual host::Routine Run();
    template <class T> static std::shared_ptr<T> Self(T* presenter) {
        return std::static_pointer_cast<T>(presenter->shared_from_this());
    }

    void Close(bool isOk);      // returns the result; only the first call after each opening counts
    void CloseWithoutResult();  // ends without a result, and stops routines that wait for it
    // Routines must copy the Param and the Result, because reopening the presenter replaces them.
    template <class P> P& GetParam() { return paramBuffer_.Ensure<P>(); }
    template <class R = Result> R& GetResult() { return resultBuffer_.Ensure<R, Result>(); }

    Ref<Popup> openPopup;  // returned as part of the result

private:
    static host::Routine RunAndClose(std::shared_ptr<IPresenter> presenter, int openCount);
    Record paramBuffer_, resultBuffer_;
    OneShot<const Result&> completeCallback_;
    int openCount_ = 0;
};

}
