#include "native/chart/seq_context.h"

#include "foundation/log.h"
#include "native/chart/chart.h"
#include "native/chart/seq.h"
#include "native/read_uri.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace velmorine {

static constexpr size_t mostBytes = 16 << 20;

bool SeqContext::OpenFromUri(const std::string& uri) { return OpenFile(uri, "uri"); }
bool SeqContext::Open(const std::string& path) { return OpenFile(path, "file"); }

bool SeqContext::OpenFile(const std::string& uri, const char* means) {
    Close();
    const auto bytes = ReadUri(uri, mostBytes);
    std::string fault = "the file can't be read";
    id_ = bytes ? Read(*bytes, uri, fault) : seq::SEQ_ERROR_STREAM_CANNOT_OPEN;
    if (!IsOpened()) Log("seq.seq_context_open_from_{}({}, {}) = {}: {}", means, uri.size() + 1, uri, id_, fault);
    return IsOpened();
}

bool SeqContext::OpenFromMemory(std::string_view bytes) {
    Close();
    std::string fault;
    id_ = Read(bytes, "", fault);
    if (!IsOpened()) Log("seq.seq_context_open_advanced({} bytes) = {}: {}", bytes.size(), id_, fault);
    return IsOpened();
}

int SeqContext::Read(std::string_view bytes, const std::string& path, std::string& fault) {
    chart_ = Chart::Read(bytes, path, fault);
    if (!chart_) return seq::SEQ_ERROR_DATA_BAD_FILE;
    const int id = seq::contexts.Take();
    if (seq::seq_is_error(id)) chart_ = nullptr, fault = "too many charts are open";
    return id;
}

void SeqContext::Close() {
    if (IsOpened()) seq::contexts.GiveBack(id_);
    id_ = -1;
    chart_ = nullptr;
}

template <class Record> static const Record* Get(const std::vector<Record>& all, int id) {
    return id >= 0 && id < std::ssize(all) ? &all[id] : nullptr;
}

const SEQInfo* SeqContext::Info() const { return chart_ ? &chart_->info : nullptr; }
const SEQTempo* SeqContext::GetTempo(int id) const { return chart_ ? Get(chart_->tempos, id) : nullptr; }
const SEQChannel* SeqContext::GetChannel(int id) const { return chart_ ? Get(chart_->channels, id) : nullptr; }
const SEQEvent* SeqContext::GetEvent(int id) const { return chart_ ? Get(chart_->events, id) : nullptr; }
const SEQMeasure* SeqContext::GetMeasure(int id) const { return chart_ ? Get(chart_->measures, id) : nullptr; }

const SEQObject* SeqContext::GetObject(int id) const {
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
    if (!chart_ || !(sec >= 0)) return -1;
    constexpr double most = std::numeric_limits<int>::max();
    return static_cast<int>(std::min(std::round(chart_->SecToTick(sec)), most));
}

}
