#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/text/number_text.h"
#include "masterdata/asset_control.h"
#include "screens/account/title_scene.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/showcase.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "state/account/tutorial_control.h"

// How the title brings the game's data.

namespace velmorine {

using STATE = AssetControl::STATE;

void TitleScene::ShowLoading() {
    constexpr int loading = 103, updating = 104;
    const bool isUpdate = AssetControl::InstalledAssetVersion() != 0 && AssetControl::IsUpdating();
    view->loadingText->text = LocaleControl::GetString(isUpdate ? updating : loading);
    view->Offer(TitleView::Way::None);
    view->ShowLoading();
}

void TitleScene::ListenToLoader() {
    AssetControl::downloadCancelListener = [view = view] {
        if (view) view->HideLoading(), view->Offer(TitleView::Way::RetryDownload);
    };
    AssetControl::readyToDownloadListener = [view = view] {
        if (view) view->ShowGuage();
    };
    AssetControl::downloadListener = [this, view = view] {
        if (view) ShowLoading(), view->ShowGuage();
    };
    stateClose.Add([] { AssetControl::CloseDelegate(); });
}

host::Async<bool> TitleScene::CheckTryDownload() {
    if (!AssetControl::IsRequireTryDownload || !AssetControl::IsDownloading) co_return true;
    const bool isFree = host::Device::Reach() == host::Device::Network::Local || Showcase::goOn;
    if (!isFree && !co_await ViewControl::OpenDownloadByDataWarningPopup_WithSetupWifi()) {
        SystemControl::Quit();
        co_return false;
    }
    AssetControl::TryDownload();
    co_return true;
}

host::Async<bool> TitleScene::LoadData() {
    SetState(StateType::Loading);
    view->ShowUserID(LoginControl::AccountCode);
    view->ShowButtons(LoginControl::IsAccountExists());
    view->StartLoadingGauge();
    ShowLoading();
    view->tip->Setup(0, ViewControl::LoadingTipTerm(), [] { return ViewControl::GetLoadingTip(); });
    if (std::exchange(LoginControl::IsFinishedFirstAutoSync, false) && AssetControl::State == STATE::Done)
        AssetControl::Open2nd();
    else AssetControl::Open(host::Device::Reach() != host::Device::Network::Local);
    ListenToLoader();

    for (STATE seen = STATE::None;; co_await host::NextFrame()) {
        view->UpdateLoadingGauge(0.975f * AssetControl::Progress());
        if (!co_await CheckTryDownload()) co_return false;
        if (Popup* asks = Showcase::goOn ? Popup::Focused() : nullptr; asks && !asks->IsClosing()) asks->Ok();
        const STATE state = AssetControl::State;
        if (state >= STATE::Network && state <= STATE::OpenContents)
            view->prepareText->text = StringExtension::ToPercent(AssetControl::PrepareProgress() * 100);
        if (std::exchange(seen, state) == state) continue;
        switch (state) {
            case STATE::Network: view->ShowPrepare(); break;
            case STATE::NotEnoughDiskSize:
                co_await ViewControl::OpenNotEnoughDiskSize(AssetControl::DownloadFileSize);
                SystemControl::Quit();
                co_return false;
            case STATE::Done:
                view->HideLoading();
                if (IsFirstPlayDue()) TutorialControl::GoAutoSync();
                co_return !IsFirstPlayDue();
            case STATE::Except: {
                const std::error_code fault = io::Storage::Try(Folders::persistent);  // the disk may be full by now
                if (!co_await (fault ? ViewControl::OpenNothingIsSavedPopup(fault)
                                     : ViewControl::OpenDownloadFailedPopup())) {
                    Restart::Open();
                    co_return false;
                }
                LoadingIndicator::Complete();
                co_await AssetControl::SetBasicStorage();
                co_return co_await LoadData();
            }
            case STATE::UpdatedClientVersion: co_await ViewControl::OpenClientUpdatedPopup(); co_return false;
            default: break;
        }
    }
}

}
