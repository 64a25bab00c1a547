#pragma once
#include <cstddef>
#include <cstdint>

namespace velmorine {

// The records that make up a chart. Most times are stored both in ticks and in seconds. Unnamed fields are unused.

struct SEQInfo {
    int32_t layout;  // version of the record format
    int32_t tickLength;
    double secLength;
    int32_t tickPerBeat;
    int32_t : 32;
    double beatPerTick;
    int32_t tempoCount, objectCount, channelCount, eventCount, measureCount, beatCount;
    int32_t type;  // number of lanes: 104 for 4, 107 for 7, and 113 for 13
    int32_t : 32;
    int32_t pathLen;
    int32_t : 32;
    const char* path;
};

struct SEQTempo {  // a section of the chart with a constant tempo and time signature
    int32_t tick, tickEnd;
    float sec, secEnd;
    double beatPerMinute;
    int32_t beatPerMeasure;
    int32_t : 32;
    double measurePerBeat, measurePerTick;
    int32_t tickPerMeasure;
    int32_t : 32;
    double beatPerSec, secPerBeat, tickPerSec, secPerTick, measurePerSec, secPerMeasure;
    int32_t measureStart, measureCount;  // id of the first measure in this section, and number of measures
    int32_t tempoId;
    int32_t : 32;
};

struct SEQObject {  // a text that events refer to, such as the name of a sound file
    int32_t property, dataLen;
    const char* data;  // null-terminated
    int32_t : 32;
    int32_t objectId;
    int32_t : 32;
};

struct SEQEvent {  // a note, or another event, such as the start of the music
    int32_t tick, duration;
    int32_t channelId;  // the lane of a note, from 0 to 12
    int32_t objectId;
    int32_t property;  // type of note, such as the start of a long note
    int32_t : 32;
    int32_t eventId, tickEnd;
    float sec, secEnd;
    int32_t indexInChannel;
    int32_t : 32;
};

struct SEQChannel {
    int32_t eventCount, property, channelId;
    int32_t : 32;
    const SEQEvent* const* events;
    int32_t : 32;
};

struct SEQMeasure {
    int32_t measureId, tempoId, tick, eventStartId, eventCount;
    int32_t : 32;
};

static_assert(sizeof(SEQInfo) == 80 && offsetof(SEQInfo, type) == 56 && offsetof(SEQInfo, path) == 72);
static_assert(sizeof(SEQTempo) == 120 && offsetof(SEQTempo, tempoId) == 112);
static_assert(sizeof(SEQObject) == 32 && offsetof(SEQObject, objectId) == 20);
static_assert(sizeof(SEQEvent) == 48 && offsetof(SEQEvent, sec) == 32 && offsetof(SEQEvent, indexInChannel) == 40);
static_assert(sizeof(SEQChannel) == 32 && offsetof(SEQChannel, events) == 16 && sizeof(SEQMeasure) == 24);

}
