/*
 * Encodes a generated signal as an Ogg Vorbis file in memory. The three header packets go first,
 * then blocks of samples pass through analysis, bitrate management and Ogg paging, and each
 * finished page is appended to the returned string.
 */
#pragma once
#include <vorbis/vorbisenc.h>

#include <functional>
#include <string>

namespace velmorine {

// Creates an Ogg Vorbis file. `sample` returns the amplitude at a given time, from -1 to 1.
inline std::string WriteVorbis(double seconds, const std::function<float(double second)>& sample, int channels = 2,
                               int frequency = 44100) {
    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state stream;
    ogg_packet packet, comments, codebooks;
    ogg_page page;
    std::string bytes;
    const auto appendPage = [&] {
        bytes.append(reinterpret_cast<char*>(page.header), page.header_len);
        bytes.append(reinterpret_cast<char*>(page.body), page.body_len);
    };
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, channels, frequency, 0.4f);
    vorbis_comment_init(&comment);
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    ogg_stream_init(&stream, 1);
    vorbis_analysis_headerout(&state, &comment, &packet, &comments, &codebooks);
    // Flushing puts the headers on pages of their own, because the format requires audio data to
    // start on a fresh page.
    for (auto* header : {&packet, &comments, &codebooks}) ogg_stream_packetin(&stream, header);
    while (ogg_stream_flush(&stream, &page)) appendPage();
    const int length = static_cast<int>(seconds * frequency);
    // The last round has a count of 0, which tells the encoder that the stream ends and lets the
    // last page out. One second at 44100 Hz takes ten blocks of 4096, one of 3140 and one of 0.
    for (int writtenSamples = 0, count = -1; count != 0; writtenSamples += count) {
        count = std::min(4096, length - writtenSamples);
        float** buffer = vorbis_analysis_buffer(&state, 4096);
        for (int i = 0; i < count; ++i)
            for (int channel = 0; channel < channels; ++channel)
                buffer[channel][i] = sample(static_cast<double>(writtenSamples + i) / frequency);
        vorbis_analysis_wrote(&state, count);
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&state, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page)) appendPage();
            }
        }
    }
    // The block and the state go before the info that they refer to.
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return bytes;
}

}
