/*
 * Registers the inbox, news, mileage and membership popups with their presenters, and adds
 * showcase entries that open them directly. RegisterMessages() does all the registration, and the
 * functions above it serve as showcase callbacks. Some entries only open a presenter, while others
 * first prepare shared control state or drive the inbox from a coroutine until a notice is open.
 */
#include "screens/lobby/message/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/lobby/membership/membership_check_presenter.h"
#include "screens/lobby/membership/membership_reward_popup.h"
#include "screens/lobby/message/message_contents_popup.h"
#include "screens/lobby/message/message_list_popup.h"
#include "screens/lobby/message/message_presenter.h"
#include "screens/lobby/mileage/mileage_popup.h"
#include "screens/lobby/notice/notice_popup.h"
#include "screens/lobby/notice/notice_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"
#include "shell/time_control.h"
#include "state/lobby/membership_control.h"
#include "state/lobby/notice_control.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

// A sample membership, on day 12 of 30. Used by the command-line option `--popup`.
static const Membership sampleMembership{{.code = 12, .productGroup = 1, .totalCount = 30}};

static void OpenMembershipCheck() {
    MembershipControl::IsValid(TimeControl::CurrentTime());
    // The presenter gets an empty param below, so the sample membership is passed through this
    // shared state. It has to be in place before the presenter opens.
    MembershipControl::IsReceipt = false, MembershipControl::MembershipList = {sampleMembership};
    PresenterFactory::Open(Presenter::MembershipCheck, MembershipCheckParam());
}

// Opens the inbox and then its first notice. Used by the command-line option `--popup`.
static host::Routine OpenFirstNotice() {
    PresenterFactory::Open(Presenter::Message);
    Ref<MessageListPopup> listPopup;
    // The condition both assigns and tests `listPopup`. The cast gives null while another popup
    // has the focus, so the wait goes on until the inbox itself is focused.
    co_await host::Until([&] { return bool(listPopup = dynamic_cast<MessageListPopup*>(Popup::Focused())); });
    co_await host::Seconds(0.3);
    // The inbox may have been closed during the pause, so the reference is tested again before its
    // param is read.
    if (!listPopup) co_return;
    const auto& param = listPopup->GetParam<MessageListPopup::Param>();
    // Calls the list's own click handler for the first notice and stops there. Without a notice in
    // the list, the inbox simply stays open.
    for (auto& item : param.itemParamsArray)
        if (item.type == MessageType::NOTICE)
            co_return param.onClickedItem(*listPopup, item.objectId, MessageItem::BUTTON_TYPE::Detail);
}

void RegisterMessages() {
    using host::Register;
    Register<ItemView>("ItemView"), Register<MessageItem>("MessageItem");
    Register<MessageListPopup>("MessageListPopup"), Register<MessageContentsPopup>("MessageContentsPopup");
    Register<NoticePopup>("NoticePopup"), Register<MileagePopup>("MileagePopup");
    Register<MembershipRewardPopup>("MembershipRewardPopup");

    // The presenter types that the showcase callbacks open are all registered here.
    PresenterFactory::Register<MessagePresenter>(Presenter::Message);
    PresenterFactory::Register<NoticePresenter>(Presenter::Notice);
    PresenterFactory::Register<MileagePresenter>(Presenter::Mileage);
    PresenterFactory::Register<MembershipCheckPresenter>(Presenter::MembershipCheck);
    PresenterFactory::Register<MembershipRewardPresenter>(Presenter::MembershipReward);

    Showcase::AddPopup("Message", [] { PresenterFactory::Open(Presenter::Message); });
    // The lambda is not a coroutine and can't wait for the inbox, so the routine is handed to the
    // task manager.
    Showcase::AddPopup("MessageContents", [] { CoroutineTaskManager::AddTask(OpenFirstNotice()); });
    Showcase::AddPopup("Notice", [] {
        NoticeControl::CloseWebNoticeForToday();  // skips the web page, which would wait for user input
        PresenterFactory::Open(Presenter::Notice);
    });
    Showcase::AddPopup("Mileage", [] { PresenterFactory::Open(Presenter::Mileage); });
    Showcase::AddPopup("MembershipCheck", &OpenMembershipCheck);
    Showcase::AddPopup("MembershipReward", [] {
        PresenterFactory::Open(Presenter::MembershipReward, MembershipRewardParam{sampleMembership});
    });
}

}
