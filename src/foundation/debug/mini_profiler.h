#pragma once
#include "foundation/collection/fast_array.h"
#include "foundation/time/date_time.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace velmorine {

// Measures how long a piece of code takes in each step, such as a frame. Call `Ready` before that code, `Check` after
// it, and `Next` at the end of the step. Steps in which it takes less than `LeastLatencyMs` aren't recorded.
class MiniProfiler {
public:
    struct Data {
        int no = 0;              // number of the step
        uint32_t timeMs = 0;     // when the measured code first started in this step
        uint32_t latencyMs = 0;  // total time that the measured code took in this step
        int callCount = 0;
        bool IsDone() const { return callCount > 0; }
        std::string ToString() const;
        friend bool operator==(const Data&, const Data&) = default;
    };

    static std::function<uint64_t()> Clock;  // a clock in milliseconds that never goes backwards
    static void ResetEnvironment();          // makes GetTimeMs() start at 0 again
    static uint32_t GetTimeMs();

    MiniProfiler(std::string tag, int capacity, uint32_t leastLatencyMs)
        : Tag(std::move(tag)), LeastLatencyMs(leastLatencyMs), recordedSteps_(capacity) {}

    void Ready(int no);
    void Check();
    void Next();  // throws an exception if there is no room to record the step

    const FixedValueArray<Data>& RecordedSteps() const { return recordedSteps_; }
    bool IsWriting() const { return isWriting_; }
    bool IsChecked() const { return currentStep_.IsDone(); }  // whether a measurement was completed in this step
    int LastNo() const { return lastNo_; }

    // ToString() returns all results as text; the Print functions append parts of it to `output`.
    std::string ToString() const;
    void PrintHeader(std::string& output) const;
    void PrintLine(std::string& output, int index) const;

    std::string Tag;
    uint32_t LeastLatencyMs;

private:
    FixedValueArray<Data> recordedSteps_;
    Data currentStep_;
    uint32_t startMs_ = 0;
    bool isWriting_ = false;
    int lastNo_ = -1;
};

// Several profilers that measure different parts of the code in the same steps.
class MiniProfilerGroup {
public:
    struct Section {
        std::string tag;
        int capacity;
    };
    struct LatencyReport {
        int profilerIndex, dataIndex;
        MiniProfiler::Data data;
        std::string ToString() const;
    };
    // For each step, the results of all profilers, or std::nullopt if none of them recorded the step.
    using Timeline = std::vector<std::optional<std::vector<MiniProfiler::Data>>>;

    MiniProfilerGroup(std::string groupTag, const std::vector<Section>& sections, uint32_t leastLatencyMs,
                      DateTime startDate);

    void Ready(int index) {
        if (!Pause) profilers_.at(index).Ready(timelineNo_);
    }
    void Check(int index) {
        if (!Pause) profilers_.at(index).Check();
    }
    void Next();

    int FindIndex(std::string_view tag) const;  // returns -1 if there is no profiler with this tag
    const std::string& GroupTag() const { return groupTag_; }
    DateTime StartDate() const { return startDate_; }
    int Count() const { return profilers_.size(); }
    int TimelineNo() const { return timelineNo_; }
    const MiniProfiler& operator[](int index) const { return profilers_.at(index); }
    void SetLeastLatencyAll(uint32_t leastLatencyMs);

    Timeline BuildTimeline() const;
    std::string ToCsv(const Timeline& timeline, bool isEraseEmptyColumns) const;
    // Returns the recorded results above `cutLineMs`, slowest first.
    std::vector<LatencyReport> BuildLatencyReport(uint32_t cutLineMs) const;
    std::string ToLatencyReportText(const std::vector<LatencyReport>& report) const;

    std::string ToString() const;  // returns the results of all profilers
    void PrintHeader(std::string& output) const;
    void PrintProfiler(std::string& output, int index) const;
    void PrintTail(std::string& output) const;

    bool Pause = false;

private:
    std::string groupTag_;
    DateTime startDate_;
    std::vector<MiniProfiler> profilers_;
    int timelineNo_ = 0;
};

}
