#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// The flow behind a popup, or a chain of them: it asks the server, opens them, and reports to who opened it. A new one
// is a class, and a line that registers it:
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
        virtual ~Result() = default;  // a presenter that tells more has a type of its own
        bool isOk = false;
        Ref<Popup> popup;
    };
    using CompleteCallback = std::function<void(const Result& result)>;

    void Open(Record param, CompleteCallback callback);  // while it is open, this takes the place of the opening before

protected:
    // Either of these. A callback of a popup may outlive the scene, and the factory's hold on the presenter: it
    // captures `Self(this)`. A routine need not care.
    virtual void OnOpen();
    virtual host::Routine Run();
    template <class T> static std::shared_ptr<T> Self(T* presenter) {
        return std::static_pointer_cast<T>(presenter->shared_from_this());
    }

    void Close(bool isOk);  // reports; only the first time in an opening
    void TurnAway();        // the player wants nothing of it: no report, and routines that wait for one end
    template <class P> P& GetParam() { return paramBuffer_.Need<P>(); }  // gone with the next opening: routines copy it
    template <class R = Result> R& GetResult() { return resultBuffer_.Need<R, Result>(); }  // so is this

    Ref<Popup> openPopup;  // goes into the result

private:
    static host::Routine Follow(std::shared_ptr<IPresenter> presenter, int opening);
    Record paramBuffer_, resultBuffer_;
    OneShot<const Result&> completeCallback_;
    int opening_ = 0;
};

}
