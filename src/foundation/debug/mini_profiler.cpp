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
    writing_.timeMs = startMs_;
    writing_.no = lastNo_ = std::max(no, lastNo_ + 1);
}

void MiniProfiler::Check() {
    if (!isWriting_) return;
    writing_.latencyMs += GetTimeMs() - startMs_;
    ++writing_.callCount;
}

void MiniProfiler::Next() {
    isWriting_ = false;
    const Data written = std::exchange(writing_, {});
    if (written.IsDone() && written.latencyMs >= LeastLatencyMs) slices_.Add(written);
}

void MiniProfiler::PrintHeader(std::string& sb) const {
    sb += fmt::format("TAG:{}, COUNT:{}\r\n", Tag, slices_.Count());
}
void MiniProfiler::PrintLine(std::string& sb, int index) const {
    const Data& slice = slices_[index];
    sb += fmt::format("IDX:{}, {}\r\n", index, slice.IsDone() ? slice.ToString() : "null");
}
std::string MiniProfiler::ToString() const {
    std::string text;
    PrintHeader(text);
    for (int i = 0; i < slices_.Count(); ++i) PrintLine(text, i);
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
    int count = 0;
    for (auto& profiler : profilers_) count = std::max(count, profiler.LastNo());
    Timeline timeline(count);  // doesn't include the last step, which may still be running
    for (size_t p = 0; p < profilers_.size(); ++p)
        for (auto& slice : profilers_[p].Slices()) {
            if (slice.no >= count) break;
            auto& row = timeline[slice.no];
            if (!row) row.emplace(profilers_.size());
            (*row)[p] = slice;
        }
    return timeline;
}

std::string MiniProfilerGroup::ToCsv(const Timeline& timeline, bool isEraseEmptyColumns) const {
    if (profilers_.empty()) return "null";
    std::vector<size_t> columns;
    for (size_t p = 0; p < profilers_.size(); ++p)
        if (!isEraseEmptyColumns || std::ranges::any_of(timeline, [&](auto& row) { return row && (*row)[p].IsDone(); }))
            columns.push_back(p);

    std::string text = fmt::format("\"{}_{}\"", groupTag_, startDate_.ToString());
    for (size_t p : columns)
        text += fmt::format(",NO.{},\"{}\",{}", p, profilers_[p].Tag, profilers_[p].Slices().Count());
    text += "\r\n";
    for (size_t i = 0; i < timeline.size(); ++i) {
        text += std::to_string(i);
        for (size_t p : columns) {
            const auto slice = timeline[i] ? (*timeline[i])[p] : MiniProfiler::Data();
            if (slice.IsDone()) text += fmt::format(",{},{},{}", slice.timeMs, slice.latencyMs, slice.callCount);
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
    for (int p = 0; p < static_cast<int>(profilers_.size()); ++p)
        for (int i = 0; i < profilers_[p].Slices().Count(); ++i)
            if (auto& slice = profilers_[p].Slices()[i]; slice.latencyMs > cutLineMs) report.push_back({p, i, slice});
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

void MiniProfilerGroup::PrintHeader(std::string& sb) const {
    sb += fmt::format("GROUPTAG:{}, DATE:{}\r\n", groupTag_, startDate_.ToString());
}
void MiniProfilerGroup::PrintProfiler(std::string& sb, int index) const {
    sb += fmt::format("PROFILER:{}\r\n{}", index, profilers_.at(index).ToString());
}
void MiniProfilerGroup::PrintTail(std::string& sb) const { sb += "END\r\n"; }
std::string MiniProfilerGroup::ToString() const {
    std::string text;
    PrintHeader(text);
    for (int i = 0; i < Count(); ++i) PrintProfiler(text, i);
    PrintTail(text);
    return text;
}

}
