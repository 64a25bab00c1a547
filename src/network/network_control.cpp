/*
 * Finds the game server at startup and later keeps the game's clock in step with it. Open starts
 * FindServer, which loads the manifest, takes the endpoint from it and asks for the server's time;
 * the outcome ends up in State, and IsDone is set last. From then on, Update calls CheckTimeSync
 * when the clocks drift apart, which starts SyncTime. Both paths get the time through
 * FetchServerTime. Close cancels the tasks and resets the connection state, so that Open can start
 * over.
 */
#include "network/network_control.h"

#include "basic/tunables/network.h"
#include "basic/version_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "engine_ext/remote/www_file.h"
#include "foundation/log.h"
#include "foundation/preferences.h"
#include "foundation/text/uri.h"
#include "host/device/device.h"
#include "network/api_except_control.h"
#include "network/call.h"
#include "network/command/profile.h"
#include "network/error_ui.h"
#include "network/push.h"
#include "network/select_server_popup.h"
#include "records/entity/rankings.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/scene/scene_control.h"
#include "shell/system_control.h"
#include "shell/time_control.h"

#include <cmath>

namespace velmorine {
namespace {

constexpr double timeoutSeconds = 15;
// Preferences key for the server type that StoreServerType saves and DoesDifferPreviousServerType
// compares.
constexpr const char* PreviousServerType = "733b093a278bf670c4780621b197ea83";

Ref<host::Job> serverSearchTask, timeSyncTask;
std::vector<Subscription> pushSubscriptions;
// TimeControl only reports whether it got a time. DetermineServerState looks here for the reason
// when it didn't.
Client::Handler lastServerTimeRequest;
// A sync is still owed, because the game was busy, nobody was signed in or TimeControl didn't
// accept the time.
bool needsTimeUpdate = false;
bool isServerTimeMissing = false;  // the last time request failed; retried when the scene changes or the game resumes

host::Async<std::optional<int64_t>> FetchServerTime(bool isNetworkTest) {
    auto call = PlatformCommand::getTimestamp(isNetworkTest);
    // During the network test, DetermineServerState turns a failure into a ServerState itself,
    // hence FLAG_IGNORE. A later sync passes no such flag.
    call.setTimer(timeoutSeconds).setExternalOption(isNetworkTest ? ApiExceptControl::FLAG_IGNORE : 0);
    // Has to be stored before waiting, so that the handler is available whichever way the request
    // ends.
    lastServerTimeRequest = call.handler;
    const auto reply = co_await call;
    // A time of 0 or less counts as a failure even if the request succeeded.
    if (!reply.isSucceed || reply.result <= 0) co_return std::nullopt;
    co_return reply.result;
}

host::Routine ReportServerTime(bool isNetworkTest, TimeControl::Reply callback) {
    callback(co_await FetchServerTime(isNetworkTest));
}

// Matches whole addresses only: "1.2.3.4" doesn't match "11.2.3.45".
bool IsAddressPermitted(const std::string& address) {
    const std::string& permitList = NetworkControl::manifest.PermitList;
    auto isAddressCharacter = [&](size_t position) {
        return position < permitList.size() && (std::isalnum(static_cast<unsigned char>(permitList[position])) ||
                                                permitList[position] == '.' || permitList[position] == ':');
    };
    // At position 0 there is no character on the left: position - 1 wraps around to the largest
    // size_t, which the range check in isAddressCharacter turns into false. After a partial match
    // the search moves on by one character, so a whole match further along is still found. An
    // empty address is never permitted.
    for (size_t position = 0; !address.empty() && (position = permitList.find(address, position)) != permitList.npos;
         ++position)
        if (!isAddressCharacter(position - 1) && !isAddressCharacter(position + address.size())) return true;
    return false;
}

host::Async<std::optional<Manifest>> LoadManifest() {
    if (NetworkControl::ManifestAddress.empty()) {
        NetworkControl::ServerAddressCheckError = "no content server in the settings";
        co_return std::nullopt;
    }
    // The time in the query makes the URL differ from earlier ones, so a copy cached under an old
    // URL doesn't match.
    const std::string url =
        fmt::format("{}{}/manifest/{}.json?t={}", NetworkControl::ManifestAddress, VersionControl::ServerCode(),
                    VersionControl::VersionString(), host::Clock::wallTime());
    const auto file = WWWFile::LoadFrom_Location(WWWFile::TYPE::Bytes, WWWFile::Location::CreateNet(url, true), 0,
                                                 WWWFile::ORDER::Foremost);
    co_await host::Until([&] { return file->IsDone; });
    if (!file->IsSucceed) {  // the title screen then shows an error
        NetworkControl::ServerAddressCheckError = file->Error;
        Log("can't load {}: {}", url, file->Error);
        co_return std::nullopt;
    }
    auto manifest = Manifest::Read(file->Utf8(), &NetworkControl::ServerAddressCheckExcept);
    if (manifest && !VersionControl::SetCutlineVersion(manifest->iosVersion, manifest->aosVersion)) {
        NetworkControl::ServerAddressCheckExcept = "\"ios\" or \"aos\" isn't a valid version";
        manifest.reset();
    }
    // "except" means that the file was loaded but its content was rejected;
    // ServerAddressCheckExcept then has the details.
    if (!manifest) NetworkControl::ServerAddressCheckError = "except";
    co_return manifest;
}

host::Async<ServerState> DetermineServerState() {
    const bool isOutdated = VersionControl::IsLessVersion;
    // The address is only requested if there is a list to compare it with. A permitted player has
    // the notice address removed, so the maintenance check below lets them pass.
    if (!NetworkControl::manifest.PermitList.empty()) {
        auto addressReply = co_await PlatformCommand::getClientIP()
                                .setTimer(timeoutSeconds)
                                .setExternalOption(ApiExceptControl::FLAG_IGNORE);
        if (IsAddressPermitted(addressReply.result)) NetworkControl::manifest.NoticeAddress.clear();
    }
    // Answer turns the callback of TimeControl::Open into something that this coroutine can wait
    // for.
    Answer<bool> isSynced;
    TimeControl::Open(isSynced.MakeCallback());
    const bool hasServerTime = co_await isSynced;
    // The order sets the priority: an outdated game has to update even during maintenance, and a
    // maintenance notice counts even if the server answered with its time.
    if (isOutdated) co_return ServerState::Updated;
    if (!NetworkControl::manifest.NoticeAddress.empty()) co_return ServerState::Maintenance;
    if (hasServerTime) co_return ServerState::Online;
    NetworkControl::ServerStateErrCode = lastServerTimeRequest->code();
    switch (lastServerTimeRequest->code()) {
        case ResponseCode::TIMEOUT:
        case ResponseCode::TIMEOUT_AND_DISPOSE: co_return ServerState::TimeOut;
        case ResponseCode::HTTP_ERROR:
            NetworkControl::ServerStateHttpErrorStatus = lastServerTimeRequest->httpErrorStatus;
            co_return ServerState::Failed;
        case ResponseCode::REQUIRED_UPDATE_CLIENT: co_return ServerState::Updated;
        case ResponseCode::MAINTENANCE: co_return ServerState::Maintenance;
        default: co_return ServerState::Error;
    }
}

host::Routine FindServer() {
    if (VersionControl::IsSelectServer && VersionControl::SelectServerType() == ServerType::Unknown) {
        const auto selectedServer = co_await Show<SelectServerPopup>();
        VersionControl::SetSelectedServerType(selectedServer.serverType);
        VersionControl::SetBypassServerAddress(selectedServer.redirectServer);
    }
    if (auto newManifest = co_await LoadManifest()) {
        const std::string bypassAddress = VersionControl::BypassServerAddress();
        // An address chosen in the server popup takes precedence over the manifest's.
        const std::string& endpoint = bypassAddress.empty() ? newManifest->api : bypassAddress;
        // This comes before Client::endpoint is set, so no request goes to a server of another
        // type. IsDone stays false on this path, and closing the popup resets the game.
        if (NetworkControl::DoesDifferPreviousServerType(endpoint)) {
            ErrorUi::show(ServerError::WRONG_SERVER, "", [](bool) { SystemControl::Reset(); });
            co_return;
        }
        Client::endpoint = endpoint;
        Client::isCryption = newManifest->isCryption;
        VersionControl::BuiltInAddress = newManifest->BuiltInAddress;
        // The move must come after the last use of `endpoint`, which can refer to
        // newManifest->api.
        NetworkControl::manifest = std::move(*newManifest);
        NetworkControl::State = co_await DetermineServerState();
    } else {
        const bool isReachable = host::Device::GetNetwork() != host::Device::Network::None;
        NetworkControl::State = isReachable ? ServerState::Failed : ServerState::NotReachable;
        NetworkControl::ServerStateHttpErrorStatus = isReachable ? "failed" : "not reachable";
    }
    NetworkControl::IsDone = true;
}

// Returns false while the server's time is unknown.
bool DoClocksDiffer() {
    const Ticks difference = TimeControl::RealTime() - TimeControl::RealTimeBySystem();
    // The absolute value catches a device clock that is ahead as well as one that is behind.
    return std::abs(std::chrono::duration<double>(difference).count()) > NetworkTunables::TimeSyncCheckRange;
}

// Keeps the old time until the server responds. Without a time, current events would seem not to have started yet.
host::Routine SyncTime() {
    SceneControl::AppSuspend();
    LoadingIndicator::ActiveTwo();
    const auto serverTimeMs = co_await FetchServerTime(/*isNetworkTest=*/false);
    isServerTimeMissing = !serverTimeMs;
    // After a failed request, needsTimeUpdate keeps its value, so a sync that was owed remains
    // owed.
    if (serverTimeMs) needsTimeUpdate = !TimeControl::Set(*serverTimeMs);
    SceneControl::AppResume();
    LoadingIndicator::CompleteTwo();
}

}

void NetworkControl::Open() {
    Close();
    IsOpened = true;
    pushSubscriptions = RegisterPushHandlers();
    ApiExceptControl::Open();
    // Must be in place before FindServer starts, because DetermineServerState opens TimeControl
    // and waits for a time from the server.
    TimeControl::RequestServerTime = [](bool isNetworkTest, TimeControl::Reply callback) {
        CoroutineTaskManager::AddTask(ReportServerTime(isNetworkTest, std::move(callback)));
    };
    serverSearchTask = CoroutineTaskManager::AddTask(FindServer());
}

void NetworkControl::Close() {
    // Clears the flag and tests its old value in one step, so a second Close, or the one in a
    // first Open, does nothing.
    if (!std::exchange(IsOpened, false)) return;
    // The tasks go first; otherwise they could write to the state that is reset below.
    CoroutineTaskManager::RemoveTask(serverSearchTask), CoroutineTaskManager::RemoveTask(timeSyncTask);
    Client::stopAll();
    Client::endpoint.clear();
    TimeControl::Close();
    ApiExceptControl::Close();
    pushSubscriptions.clear();
    IsDone = needsTimeUpdate = isServerTimeMissing = CheckNetworkNotReachable = false;
    State = ServerState::Unknown, ServerStateErrCode = 0, ServerStateHttpErrorStatus.clear();
    ServerAddressCheckError.clear(), ServerAddressCheckExcept.clear();
    manifest = {};
}

void NetworkControl::Update() {
    // After a failed request, isServerTimeMissing keeps this from sending another one on each
    // update. CheckTimeSync itself ignores the flag, so calling it directly still retries.
    if (!isServerTimeMissing && DoClocksDiffer() && host::Device::GetNetwork() != host::Device::Network::None)
        CheckTimeSync();
}

std::string NetworkControl::ContentServerCode() {
    // LoadManifest can't use this choice for its own URL, since the forced code is only known once
    // the manifest has been read.
    return manifest.ForcedServerCode.empty() ? VersionControl::ServerCode() : manifest.ForcedServerCode;
}

bool NetworkControl::CheckTimeSync() {
    // Returns false when closed and true when a sync is already running, so there is never a
    // second one beside it.
    if (!IsOpened || timeSyncTask) return IsOpened;
    if (!DoClocksDiffer() && !needsTimeUpdate) return false;
    const auto scene = SceneControl::CurrentSceneId();
    const bool isBusy =
        scene == SCENE_TYPE::Splash || scene == SCENE_TYPE::IngameLoading || scene == SCENE_TYPE::Ingame;
    // SyncTime suspends the game, which mustn't happen during a song. The request is remembered
    // instead, and a later call carries it out even if the clocks agree by then.
    if (isBusy || !SignedInUser()) {
        needsTimeUpdate = true;
        return false;
    }
    timeSyncTask = CoroutineTaskManager::AddTask(SyncTime());
    return true;
}

void NetworkControl::StoreServerType() {
    // Only the first type is stored. Overwriting it would make the comparison in
    // DoesDifferPreviousServerType pointless.
    if (Preferences::GetText(PreviousServerType).empty())
        Preferences::SetText(PreviousServerType, GetServerType(Client::endpoint));
}

std::string NetworkControl::GetServerType(std::string_view address) {
    if (CheckUri::IsOnThisDevice(address)) return "localhost";
    if (const size_t schemeEnd = address.find("://"); schemeEnd != address.npos) address.remove_prefix(schemeEnd + 3);
    // Keeps the host's first label, without port, path or query.
    address = address.substr(0, address.find_first_of(".:/?"));
    // Takes what follows the last hyphen or underscore: "game-live" gives "live". Without either,
    // find_last_of returns npos, and npos + 1 is 0, so the whole label is the type.
    return std::string(address.substr(address.find_last_of("-_") + 1));
}

bool NetworkControl::DoesDifferPreviousServerType(std::string_view address) {
    const std::string previousType = Preferences::GetText(PreviousServerType);
    // With nothing stored yet, as on a first start, any server is accepted.
    return !previousType.empty() && previousType != GetServerType(address);
}

}
