#include "foundation/debug/mini_profiler.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <tuple>

namespace velmorine {

static uint64_t resetTimeMs = 0;

std::function<uint64_t()> MiniProfiler::Clock = [] {
    using namespace std::chrono;
    return duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count();
};
void MiniProfiler::ResetEnvironment() { resetTimeMs = Clock(); }
uint32_t MiniProfiler::GetTimeMs() { return Clock() - resetTimeMs; }

std::string MiniProfiler::Data::ToString() const {
    return fmt::format("N:{}, T:{}, L:{}, C:{}{}", no, timeMs, latencyMs, callCount, IsDone() ? "" : ", TEMP");
}

void MiniProfiler::Ready(int no) {
    startMs_ = GetTimeMs();
    if (isWriting_) return;
    isWriting_ = true;
    currentStep_.timeMs = startMs_;
    currentStep_.no = lastNo_ = std::max(no, lastNo_ + 1);
}

void MiniProfiler::Check() {
    if (!isWriting_) return;
    currentStep_.latencyMs += GetTimeMs() - startMs_;
    ++currentStep_.callCount;
}

void MiniProfiler::Next() {
    isWriting_ = false;
    const Data finishedStep = std::exchange(currentStep_, {});
    if (finishedStep.IsDone() && finishedStep.latencyMs >= LeastLatencyMs) recordedSteps_.Add(finishedStep);
}

void MiniProfiler::PrintHeader(std::string& output) const {
    output += fmt::format("TAG:{}, COUNT:{}\r\n", Tag, recordedSteps_.Count());
}
void MiniProfiler::PrintLine(std::string& output, int index) const {
    const Data& step = recordedSteps_[index];
    output += fmt::format("IDX:{}, {}\r\n", index, step.IsDone() ? step.ToString() : "null");
}
std::string MiniProfiler::ToString() const {
    std::string text;
    PrintHeader(text);
    for (int i = 0; i < recordedSteps_.Count(); ++i) PrintLine(text, i);
    return text;
}

MiniProfilerGroup::MiniProfilerGroup(std::string groupTag, const std::vector<Section>& sections,
                                     uint32_t leastLatencyMs, DateTime startDate)
    : groupTag_(std::move(groupTag)), startDate_(startDate) {
    for (auto& [tag, capacity] : sections) profilers_.emplace_back(tag, capacity, leastLatencyMs);
}

void MiniProfilerGroup::Next() {
    if (Pause) return;
    for (auto& profiler : profilers_)
        if (profiler.IsWriting()) profiler.Next();
    ++timelineNo_;
}

int MiniProfilerGroup::FindIndex(std::string_view tag) const {
    auto found = std::ranges::find(profilers_, tag, &MiniProfiler::Tag);
    return found == profilers_.end() ? -1 : found - profilers_.begin();
}

void MiniProfilerGroup::SetLeastLatencyAll(uint32_t leastLatencyMs) {
    for (auto& profiler : profilers_) profiler.LeastLatencyMs = leastLatencyMs;
}

MiniProfilerGroup::Timeline MiniProfilerGroup::BuildTimeline() const {
    int stepCount = 0;
    for (auto& profiler : profilers_) stepCount = std::max(stepCount, profiler.LastNo());
    Timeline timeline(stepCount);  // leaves out the last step, which may still be running
    for (size_t profilerIndex = 0; profilerIndex < profilers_.size(); ++profilerIndex)
        for (auto& step : profilers_[profilerIndex].RecordedSteps()) {
            if (step.no >= stepCount) break;
            auto& row = timeline[step.no];
            if (!row) row.emplace(profilers_.size());
            (*row)[profilerIndex] = step;
        }
    return timeline;
}

std::string MiniProfilerGroup::ToCsv(const Timeline& timeline, bool isEraseEmptyColumns) const {
    if (profilers_.empty()) return "null";
    std::vector<size_t> columns;
    for (size_t profilerIndex = 0; profilerIndex < profilers_.size(); ++profilerIndex)
        if (!isEraseEmptyColumns ||
            std::ranges::any_of(timeline, [&](auto& row) { return row && (*row)[profilerIndex].IsDone(); }))
            columns.push_back(profilerIndex);

    std::string text = fmt::format("\"{}_{}\"", groupTag_, startDate_.ToString());
    for (size_t profilerIndex : columns)
        text += fmt::format(",NO.{},\"{}\",{}", profilerIndex, profilers_[profilerIndex].Tag,
                            profilers_[profilerIndex].RecordedSteps().Count());
    text += "\r\n";
    for (size_t stepIndex = 0; stepIndex < timeline.size(); ++stepIndex) {
        text += std::to_string(stepIndex);
        for (size_t profilerIndex : columns) {
            const auto step = timeline[stepIndex] ? (*timeline[stepIndex])[profilerIndex] : MiniProfiler::Data();
            if (step.IsDone()) text += fmt::format(",{},{},{}", step.timeMs, step.latencyMs, step.callCount);
            else text += ",,,";
        }
        text += "\r\n";
    }
    return text;
}

std::string MiniProfilerGroup::LatencyReport::ToString() const {
    return fmt::format("P:{}, I:{}, {}", profilerIndex, dataIndex, data.ToString());
}

std::vector<MiniProfilerGroup::LatencyReport> MiniProfilerGroup::BuildLatencyReport(uint32_t cutLineMs) const {
    std::vector<LatencyReport> report;
    for (int profilerIndex = 0; profilerIndex < static_cast<int>(profilers_.size()); ++profilerIndex)
        for (int dataIndex = 0; dataIndex < profilers_[profilerIndex].RecordedSteps().Count(); ++dataIndex)
            if (auto& step = profilers_[profilerIndex].RecordedSteps()[dataIndex]; step.latencyMs > cutLineMs)
                report.push_back({profilerIndex, dataIndex, step});
    std::ranges::sort(report, {}, [](auto& entry) {
        return std::tuple(-static_cast<int64_t>(entry.data.latencyMs), entry.data.no, entry.profilerIndex);
    });
    return report;
}

std::string MiniProfilerGroup::ToLatencyReportText(const std::vector<LatencyReport>& report) const {
    std::string text = "LATENCY_REPORT\r\n";
    for (size_t rank = 0; rank < report.size(); ++rank)
        text +=
            fmt::format("RANK:{}, TAG:{}, LATENCY:{}, {{{}}}\r\n", rank, profilers_.at(report[rank].profilerIndex).Tag,
                        report[rank].data.latencyMs, report[rank].ToString());
    return text;
}

void MiniProfilerGroup::PrintHeader(std::string& output) const {
    output += fmt::format("GROUPTAG:{}, DATE:{}\r\n", groupTag_, startDate_.ToString());
}
void MiniProfilerGroup::PrintProfiler(std::string& output, int index) const {
    output += fmt::format("PROFILER:{}\r\n{}", index, profilers_.at(index).ToString());
}
void MiniProfilerGroup::PrintTail(std::string& output) const { output += "END\r\n"; }
std::string MiniProfilerGroup::ToString() const {
    std::string text;
    PrintHeader(text);
    for (int i = 0; i < Count(); ++i) PrintProfiler(text, i);
    PrintTail(text);
    return text;
}

}
