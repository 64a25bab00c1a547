#include "masterdata/download/resource_download.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "masterdata/download/free_space.h"
#include "masterdata/download/labelled_content.h"
#include "masterdata/download/loads.h"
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

// Returns each movie only once, since several rows can use the same one.
std::vector<std::string> AllMovies() {
    std::vector<std::string> labels;
    const auto add = [&](const std::string& label) {
        if (!label.empty() && !std::ranges::count(labels, label)) labels.push_back(label);
    };
    for (auto& video : Storage<int16_t, LiveVideoData>::Values()) add(video.videoLabel);
    for (auto& benefit : Storage<int16_t, BenefitData>::Values())
        if (benefit.benefitType == BenefitType::MOVIE) add(benefit.contentImageURL);
    for (auto& card : Storage<int16_t, CardData>::Values()) add(card.cardMovieFull), add(card.cardMovieLarge);
    return labels;
}

Answer<bool> Notice(int text) { return CommonPopup{"Popup_Notice_1Btn", text}(); }

}

void ResourceDownloadPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    loadingGauge->fill = 0;
    UpdateProgressbar(0);
    Start(Download());
}

host::Routine ResourceDownloadPopup::Download() {
    size_t done = GetParam<Param>().files.size();
    bool isWhole = co_await DownloadFiles();
    for (auto& label : GetParam<Param>().movies) {
        if (!isWhole) break;
        isWhole = !(co_await LabelledContent::Load(label)).empty();
        UpdateProgressbar(done += isWhole);
    }
    GetResult<Result>().isWhole = isWhole;
    Close();
}

host::Async<bool> ResourceDownloadPopup::DownloadFiles() {
    const Loads loads(new WWWFileWaiting);
    bool isWhole = true;
    for (auto& file : GetParam<Param>().files)
        loads->Add(WWWFile::LoadFrom_File_or_Location(
            file, WWWFile::OPTION_SAVE_ONLY | WWWFile::OPTION_AUTO_DELETE, WWWFile::ORDER::Default,
            [&](const WWWFile::Result& load) { isWhole &= load->IsSucceed; }));
    for (loads->Start(); loads->IsUpdating() && isWhole; co_await host::NextFrame())
        UpdateProgressbar(loads->DoneCount());
    co_return isWhole;
}

void ResourceDownloadPopup::UpdateProgressbar(size_t done) {
    const auto& param = GetParam<Param>();
    const size_t count = param.files.size() + param.movies.size();
    countProgressText->text = fmt::format("({}/{})", done, count);
    const float rate = std::max(loadingGauge->fill, count ? float(done) / count : 0);  // never moves backwards
    loadingGauge->fill = rate;
    gaugeValue->box.pos.x = widthValue * rate;
    downloadPercentText->text = StringExtension::ToPercentStringF(rate);
}

host::Routine ResourceDownloadPresenter::Run() {
    ResourceDownloadPopup::Param param;
    if (GetNeedDownloadMusicData) param.files = GetNeedDownloadMusicData();
    int64_t bytes = URLsControl::GetFileSize(param.files);
    auto busy = std::make_optional(LoadingIndicator::Hold());
    for (auto& label : AllMovies()) {
        const auto size = co_await LabelledContent::DownloadSize(label);
        if (!size) co_return busy.reset(), void(co_await Notice(6107));
        if (*size > 0) param.movies.push_back(label), bytes += *size;
    }
    busy.reset();

    const double megabytes = bytes / 1024. / 1024;
    const std::string size = FormatText("{0:f1}", {megabytes});
    if (param.files.empty() && param.movies.empty()) co_return void(co_await Notice(6103));
    if (megabytes >= FreeMegabytes())
        co_return void(co_await CommonPopup{"Popup_Exception_1Btn", 6109, CommonPopup::Urgent}.With({size}));
    if (!co_await CommonPopup{"Popup_Notice_2Btn", 6104}.With({size})) co_return;
    const auto result = co_await Show<ResourceDownloadPopup>(param, 6105);
    if (!result.isWhole) co_return;
    co_await Notice(*result.isWhole ? 6106 : 6110);
    Close(*result.isWhole);
}

}
