#pragma once
#include "basic/locale_control.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/music.h"

namespace velmorine {

// A concert recording that can be shown behind the notes of its song or watched on its own.
struct LiveVideo {
    explicit LiveVideo(const LiveVideoData& data) : data(data) {}
    const LiveVideoData& data;
    int16_t Code() const { return data.code; }
    int16_t OrderIndex() const { return data.orderIndex; }
    const std::string& VideoName() const { return LocaleControl::GetString(data.videoName); }
    const std::string& ConditionText() const { return LocaleControl::GetString(data.conditionText); }
    // Identifies the movie on the content server (see MovieLoader).
    const std::string& VideoLabel() const { return data.videoLabel; }
};

class LiveVideoDataWrapper : public TableView<LiveVideoData, LiveVideo> {};

}
