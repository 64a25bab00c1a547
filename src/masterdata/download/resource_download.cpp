/*
 * Lets the player fetch missing song files and movies in one go. The presenter collects what is
 * missing, adds up the sizes, checks the disk and asks for confirmation, then hands the lists to
 * the popup. The popup downloads all files first and then the movies one after another, and
 * reports the outcome through its Result, which the presenter turns into a closing notice.
 */
#include "masterdata/download/resource_download.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "masterdata/download/download_group.h"
#include "masterdata/download/free_space.h"
#include "masterdata/download/movie_loader.h"
#include "records/asset/card_book.h"
#include "records/asset/cards.h"
#include "records/asset/music.h"
#include "records/storage/storage.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/common_popup.h"

#include <fmt/format.h>

#include <algorithm>

namespace velmorine {
namespace {

using network::Storage;

constexpr int alreadyCompleteTextId = 6103, confirmDownloadTextId = 6104, downloadingTextId = 6105;
constexpr int downloadCompleteTextId = 6106, unknownSizeTextId = 6107, downloadFailedTextId = 6110;

// Lists each label only once, because several rows can use the same movie.
std::vector<std::string> ListMovieLabels() {
    std::vector<std::string> labels;
    const auto addLabel = [&](const std::string& label) {
        if (!label.empty() && !std::ranges::count(labels, label)) labels.push_back(label);
    };
    for (auto& video : Storage<int16_t, LiveVideoData>::Values()) addLabel(video.videoLabel);
    for (auto& benefit : Storage<int16_t, BenefitData>::Values())
        if (benefit.benefitType == BenefitType::MOVIE) addLabel(benefit.contentImageURL);
    for (auto& card : Storage<int16_t, CardData>::Values()) addLabel(card.cardMovieFull), addLabel(card.cardMovieLarge);
    return labels;
}

Answer<bool> ShowNotice(int textId) { return CommonPopup{"Popup_Notice_1Btn", textId}(); }

}

void ResourceDownloadPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    // Must be reset before the call below, because UpdateProgressbar() never lowers the current
    // fill.
    loadingGauge->fill = 0;
    UpdateProgressbar(0);
    Start(Download());
}

// Stops at the first failure: if the files fail, no movie is started, and a failed movie ends the
// loop before the next one.
host::Routine ResourceDownloadPopup::Download() {
    // The movies continue the count where the files end. With 10 files and 2 movies, the first
    // finished movie shows (11/12).
    size_t doneCount = GetParam<Param>().files.size();
    bool isComplete = co_await DownloadFiles();
    for (auto& label : GetParam<Param>().movies) {
        if (!isComplete) break;
        isComplete = !(co_await MovieLoader::Load(label)).empty();
        UpdateProgressbar(doneCount += isComplete);
    }
    // The result is only set here, so it remains std::nullopt if the popup is closed earlier.
    GetResult<Result>().isComplete = isComplete;
    Close();
}

// The first failed file ends the loop. Returning then destroys the group, which cancels the
// remaining downloads.
host::Async<bool> ResourceDownloadPopup::DownloadFiles() {
    const DownloadGroup downloads(new WWWFileWaiting);
    bool isComplete = true;
    for (auto& file : GetParam<Param>().files)
        downloads->Add(WWWFile::LoadFrom_File_or_Location(
            file, WWWFile::OPTION_SAVE_ONLY | WWWFile::OPTION_AUTO_DELETE, WWWFile::ORDER::Default,
            [&](const WWWFile::Result& download) { isComplete &= download->IsSucceed; }));
    for (downloads->Start(); downloads->IsUpdating() && isComplete; co_await host::NextFrame())
        UpdateProgressbar(downloads->DoneCount());
    co_return isComplete;
}

void ResourceDownloadPopup::UpdateProgressbar(size_t doneCount) {
    const auto& param = GetParam<Param>();
    const size_t totalCount = param.files.size() + param.movies.size();
    countProgressText->text = fmt::format("({}/{})", doneCount, totalCount);
    // The progress bar never moves backwards.
    const float progress = std::max(loadingGauge->fill, totalCount ? float(doneCount) / totalCount : 0);
    loadingGauge->fill = progress;
    // With the default width of 348, 3 of 12 downloads give a progress of 0.25 and a position of
    // 87.
    gaugeValue->box.pos.x = widthValue * progress;
    downloadPercentText->text = StringExtension::ToPercentStringF(progress);
}

host::Routine ResourceDownloadPresenter::Run() {
    ResourceDownloadPopup::Param param;
    if (GetNeedDownloadMusicData) param.files = GetNeedDownloadMusicData();
    int64_t totalBytes = URLsControl::GetFileSize(param.files);
    // Stays visible while the sizes are being requested. It is optional so that it can be removed
    // before a popup appears, not only when the coroutine ends.
    auto loadingIndicator = std::make_optional(LoadingIndicator::KeepVisible());
    for (auto& label : ListMovieLabels()) {
        const auto movieSize = co_await MovieLoader::DownloadSize(label);
        if (!movieSize) co_return loadingIndicator.reset(), void(co_await ShowNotice(unknownSizeTextId));
        // A size of 0 means that the movie is on the device or not in the list, so neither case
        // adds to the download.
        if (*movieSize > 0) param.movies.push_back(label), totalBytes += *movieSize;
    }
    loadingIndicator.reset();

    // For example, 8000000 bytes are about 7.63 megabytes.
    const double megabytes = totalBytes / 1024. / 1024;
    const std::string sizeText = FormatText("{0:f1}", {megabytes});
    // Must come before the disk check: on a full disk, an empty download would otherwise satisfy 0
    // >= 0 and be reported as lacking space.
    if (param.files.empty() && param.movies.empty()) co_return void(co_await ShowNotice(alreadyCompleteTextId));
    if (megabytes >= FreeMegabytes())
        co_return void(co_await CommonPopup{"Popup_Exception_1Btn", noSpaceTextId, CommonPopup::Urgent}.OpenWithValues(
            {sizeText}));
    if (!co_await CommonPopup{"Popup_Notice_2Btn", confirmDownloadTextId}.OpenWithValues({sizeText})) co_return;
    const auto result = co_await Show<ResourceDownloadPopup>(param, downloadingTextId);
    // Without a value, the player cancelled, so there is neither a notice nor a call to Close().
    if (!result.isComplete) co_return;
    co_await ShowNotice(*result.isComplete ? downloadCompleteTextId : downloadFailedTextId);
    Close(*result.isComplete);
}

}
