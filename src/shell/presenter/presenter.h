#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Controls a sequence of popups and server requests, and returns a result. To add a presenter, write a class and
// register it:
//
//     class MileagePresenter : public IPresenter {
//         host::Routine Run() override {
//             {
//                 const auto loadingIndicator = LoadingIndicator::KeepVisible();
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
        virtual ~Result() = default;  // derive from Result to return more values
        bool isOk = false;
        Ref<Popup> popup;
    };
    using CompleteCallback = std::function<void(const Result& result)>;

    void Open(Record param, CompleteCallback callback);  // if a previous call hasn't finished, its callback is dropped

protected:
    // Override one of these functions. Callbacks that may be called after it has ended must capture `Self(this)`, which
    // keeps the presenter alive.
    virtual void OnOpen();
    virtual host::Routine Run();
    template <class T> static std::shared_ptr<T> Self(T* presenter) {
        return std::static_pointer_cast<T>(presenter->shared_from_this());
    }

    void Close(bool isOk);      // returns the result to the caller
    void CloseWithoutResult();  // drops the caller's callback and cancels coroutines that await the result
    // Don't keep these references across a `co_await`: opening the presenter again replaces the objects.
    template <class P> P& GetParam() { return paramBuffer_.ConvertTo<P>(); }
    template <class R = Result> R& GetResult() { return resultBuffer_.ConvertTo<R, Result>(); }

    Ref<Popup> openPopup;  // the popup that is included in the result

private:
    static host::Routine RunAndClose(std::shared_ptr<IPresenter> presenter, int openCount);
    Record paramBuffer_, resultBuffer_;
    OneShot<const Result&> completeCallback_;
    int openCount_ = 0;
};

}
