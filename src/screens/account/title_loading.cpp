/*
 * Opens the game's data while the title screen shows how far it has got. LoadData() starts
 * AssetControl and then looks at AssetControl::State once a frame. Each pass ends the routine,
 * starts it over after a failure, or draws the progress with ShowLoading() and lets
 * CheckTryDownload() hold a waiting download until the player agrees. AssetControl's static state
 * links the loader to the screen, so nothing drawn here feeds back into the load.
 */
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/text/number_text.h"
#include "masterdata/asset_control.h"
#include "records/asset/texts.h"
#include "records/storage/storage.h"
#include "screens/account/title_scene.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/showcase.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "state/account/tutorial_control.h"

// The part of TitleScene that loads the game's data.

namespace velmorine {

using STATE = AssetControl::STATE;

// Shows the loading progress or, if the player has declined the download, a button to retry.
void TitleScene::ShowLoading() {
    constexpr int preparingTextId = 101, loadingTextId = 103, updatingTextId = 104;
    // LoadData() keeps polling in this state, so once State moves on to a loading state, the code
    // below hides the button and brings the progress back.
    if (AssetControl::State == STATE::CancelConfirmDownload) {
        view->HideLoading();
        return view->ShowStartButton(TitleView::StartButton::RetryDownload);
    }
    // This relies on the order of STATE's enumerators: whatever stands up to and including
    // OpenContents counts as preparing.
    const bool isPreparing = AssetControl::State <= STATE::OpenContents;
    const bool isUpdate = AssetControl::State == STATE::Download && AssetControl::InstalledAssetVersion() != 0;
    const int downloadTextId = isUpdate ? updatingTextId : loadingTextId;
    view->loadingText->text = LocaleControl::GetString(isPreparing ? preparingTextId : downloadTextId);
    view->prepareText->text = StringExtension::ToPercent(AssetControl::PrepareProgress() * 100);
    constexpr float maxGaugeFill = 0.975f;  // how full the progress bar is once everything is loaded
    // The percentage label is drawn from the scaled value too. At a Progress() of 0.5 the bar gets
    // 0.975 * 0.5 = 0.4875.
    view->UpdateLoadingGauge(maxGaugeFill * AssetControl::Progress());
    isPreparing ? view->ShowPrepare() : view->ShowGuage();
    view->ShowStartButton(TitleView::StartButton::None);
    view->ShowLoading();
    view->tip->Setup(0, ViewControl::LoadingTipTerm(), [] { return ViewControl::GetLoadingTip(); });
}

host::Async<bool> TitleScene::CheckTryDownload() {
    // Both flags must be set for a download to be waiting for consent; otherwise the loading loop
    // simply carries on.
    if (!AssetControl::IsRequireTryDownload || !AssetControl::IsDownloading) co_return true;
    const bool canSkipWarning = host::Device::GetNetwork() == host::Device::Network::Local || Showcase::onTitleReady;
    if (!canSkipWarning && !co_await ViewControl::OpenDownloadByDataWarningPopup_WithSetupWifi()) {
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
    // The exchange runs before State is tested, so the flag is used up even if the data isn't
    // Done. A later LoadData() then takes the Open() path unless the flag has been set again.
    if (std::exchange(LoginControl::IsFinishedFirstAutoSync, false) && AssetControl::State == STATE::Done)
        AssetControl::Open2nd();
    else AssetControl::Open(host::Device::GetNetwork() != host::Device::Network::Local);
    stateCloseListeners.Add([] { AssetControl::CloseDelegate(); });
    constexpr auto areTextsOpen = &network::Storage<int64_t, LocaleData>::IsOpened;
    if (!areTextsOpen()) {  // AssetControl::Open() may have unloaded the texts, so load the basic ones again
        const auto openingJob = Start([]() -> host::Routine { co_await AssetControl::SetBasicStorage(); }());
        // Waiting for the job as well keeps this from hanging if the job ends without opening the
        // texts.
        co_await host::Until([openingJob] { return !openingJob || areTextsOpen(); });
    }

    for (;; co_await host::NextFrame()) {
        switch (AssetControl::State) {
            case STATE::NotEnoughDiskSize:
                co_await ViewControl::OpenNotEnoughDiskSize(AssetControl::DownloadFileSize);
                SystemControl::Quit();
                co_return false;
            case STATE::Done:
                view->HideLoading();
                // A new player leaves for the calibration here, and returning false keeps
                // RunTitleSequence() from going on to LoadingDone().
                if (IsCalibrationDue()) TutorialControl::GoAutoSync();
                co_return !IsCalibrationDue();
            case STATE::Except: {
                const std::error_code error =
                    io::Storage::CheckAllWritable(Folders::persistent);  // a full disk may have stopped the download
                if (!co_await (error ? ViewControl::OpenFolderNotWritablePopup(error)
                                     : ViewControl::OpenDownloadFailedPopup())) {
                    Restart::Open();
                    co_return false;
                }
                LoadingIndicator::Complete();
                // Starting over resets the progress bar, which otherwise refuses to go back, and
                // opens the assets again.
                co_return co_await LoadData();
            }
            case STATE::UpdatedClientVersion: co_await ViewControl::OpenClientUpdatedPopup(); co_return false;
            default: ShowLoading();
        }
        // Only states handled by the default case get here, since the other cases return.
        if (!co_await CheckTryDownload()) co_return false;
        // A showcase run has nobody to press buttons, so popups opened by other code are confirmed
        // here. One that is already closing is left alone.
        if (Popup* popup = Showcase::onTitleReady ? Popup::Focused() : nullptr; popup && !popup->IsClosing())
            popup->Ok();
    }
}

}
