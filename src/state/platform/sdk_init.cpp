/*
 * Starts push messages and attribution, and forwards push tokens and messages to the offerwall.
 * Start queues SetFirebaseMessaging as a task and goes on without waiting for it.
 */
#include "state/platform/sdk_init.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/services/offerwall.h"
#include "host/services/reports.h"
#include "state/account/login_control.h"

namespace velmorine {

using host::Service;

void SdkInit::Start() {
    static bool isStarted = false;
    if (std::exchange(isStarted, true)) return;
    CoroutineTaskManager::AddTask(SetFirebaseMessaging());
    Service<host::Attribution>()->Start("velmorine1st");
}

host::Routine SdkInit::SetFirebaseMessaging() {
    auto& pushMessages = *Service<host::PushMessages>();
    // Both handlers are set before Start is awaited, so a token that arrives during the start
    // isn't missed.
    pushMessages.onTokenReceived = [](const std::string& token) {
        Service<host::Offerwall>()->Set("push token", token);
    };
    pushMessages.onMessageReceived = [](auto& message) { Service<host::Offerwall>()->TakePushMessage(message); };
    if (co_await pushMessages.Start()) Service<host::CrashReporter>()->SetUser(LoginControl::AccountCode);
}

}
