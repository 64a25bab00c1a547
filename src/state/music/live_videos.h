#pragma once
#include "basic/locale_control.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/music.h"

namespace velmorine {

// A stage performance, shown behind the notes or watched on its own.
struct LiveVideo {
    explicit LiveVideo(const LiveVideoData& data) : data(data) {}
    const LiveVideoData& data;
    int16_t Code() const { return data.code; }
    int16_t OrderIndex() const { return data.orderIndex; }
    const std::string& VideoName() const { return LocaleControl::GetString(data.videoName); }
    const std::string& ConditionText() const { return LocaleControl::GetString(data.conditionText); }
    const std::string& VideoLabel() const { return data.videoLabel; }  // see LabelledContent
};

class LiveVideoDataWrapper : public TableView<LiveVideoData, LiveVideo> {};

}
