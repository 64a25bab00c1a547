/*
 * Loads a chart from a file or from memory and answers lookups in it. Both sources end in
 * ReadChart(), which parses the bytes first and only then takes an id from the shared pool;
 * Close() gives that id back. Outside of opening, `chart_` is set only while `id_` is valid, so
 * the getters just check `chart_`.
 */
#include "native/chart/seq_context.h"

#include "foundation/log.h"
#include "native/chart/chart.h"
#include "native/chart/seq.h"
#include "native/read_uri.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace velmorine {

static constexpr size_t maxChartBytes = 16 << 20;

bool SeqContext::OpenFromUri(const std::string& uri) { return OpenFile(uri, "uri"); }
bool SeqContext::Open(const std::string& path) { return OpenFile(path, "file"); }

bool SeqContext::OpenFile(const std::string& uri, const char* sourceType) {
    // Gives back the old id before a new one is taken, so that reopening works even when the pool
    // is full.
    Close();
    const auto bytes = ReadUri(uri, maxChartBytes);
    std::string error = "the file can't be read";
    id_ = bytes ? ReadChart(*bytes, uri, error) : seq::SEQ_ERROR_STREAM_CANNOT_OPEN;
    if (!IsOpened()) Log("seq.seq_context_open_from_{}({}, {}) = {}: {}", sourceType, uri.size() + 1, uri, id_, error);
    return IsOpened();
}

bool SeqContext::OpenFromMemory(std::string_view bytes) {
    Close();
    std::string error;
    id_ = ReadChart(bytes, "", error);
    if (!IsOpened()) Log("seq.seq_context_open_advanced({} bytes) = {}: {}", bytes.size(), id_, error);
    return IsOpened();
}

int SeqContext::ReadChart(std::string_view bytes, const std::string& path, std::string& error) {
    chart_ = Chart::Read(bytes, path, error);
    if (!chart_) return seq::SEQ_ERROR_DATA_BAD_FILE;
    const int id = seq::contexts.Acquire();
    // Drops the parsed chart, so that a context without an id never keeps one.
    if (seq::seq_is_error(id)) chart_ = nullptr, error = "too many charts are open";
    return id;
}

void SeqContext::Close() {
    // After a failed open, `id_` is an error code, which must not reach Release() as a shift
    // count.
    if (IsOpened()) seq::contexts.Release(id_);
    id_ = -1;
    chart_ = nullptr;
}

template <class Record> static const Record* RecordOrNull(const std::vector<Record>& records, int id) {
    return id >= 0 && id < std::ssize(records) ? &records[id] : nullptr;
}

const SEQInfo* SeqContext::Info() const { return chart_ ? &chart_->info : nullptr; }
const SEQTempo* SeqContext::GetTempo(int id) const { return chart_ ? RecordOrNull(chart_->tempos, id) : nullptr; }
const SEQChannel* SeqContext::GetChannel(int id) const { return chart_ ? RecordOrNull(chart_->channels, id) : nullptr; }
const SEQEvent* SeqContext::GetEvent(int id) const { return chart_ ? RecordOrNull(chart_->events, id) : nullptr; }
const SEQMeasure* SeqContext::GetMeasure(int id) const { return chart_ ? RecordOrNull(chart_->measures, id) : nullptr; }

const SEQObject* SeqContext::GetObject(int id) const {
    // Searches by `objectId`, since an object's id isn't used as its index, unlike with the other
    // records.
    if (chart_)
        for (auto& object : chart_->objects)
            if (object.objectId == id) return &object;
    return nullptr;
}

const SEQEvent* SeqContext::GetEventFromChannel(int channelId, int indexInChannel) const {
    const auto* channel = GetChannel(channelId);
    return channel && indexInChannel >= 0 && indexInChannel < channel->eventCount ? channel->events[indexInChannel]
                                                                                  : nullptr;
}

float SeqContext::TickToSec(int tick) const { return chart_ ? static_cast<float>(chart_->TickToSec(tick)) : 0; }

int SeqContext::SecToTick(float sec) const {
    // The negated comparison is also true for NaN, which therefore returns -1 as well.
    if (!chart_ || !(sec >= 0)) return -1;
    constexpr double maxTick = std::numeric_limits<int>::max();
    // Limits the value before the cast, because converting a double beyond the int range is
    // undefined.
    return static_cast<int>(std::min(std::round(chart_->SecToTick(sec)), maxTick));
}

}
