/*
 * Encodes a stereo sound as an Ogg Vorbis file held in a string. Samples pass through the Vorbis
 * analysis state and come out as blocks, then packets, then Ogg pages, which are appended to the
 * result. Each guard follows the setup of its object, so on return or exception the objects are
 * cleared in reverse order, the info last.
 */
#include "sound.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace velmorine::content {

std::string EncodeOgg(const Sound& sound, double quality) {
    vorbis_info info;
    vorbis_info_init(&info);
    std::unique_ptr<vorbis_info, decltype(&vorbis_info_clear)> infoGuard(&info, vorbis_info_clear);
    if (vorbis_encode_init_vbr(&info, 2, sampleRate, float(quality)) != 0)
        throw std::runtime_error("invalid sound quality");

    vorbis_comment comment;
    vorbis_comment_init(&comment);
    std::unique_ptr<vorbis_comment, decltype(&vorbis_comment_clear)> commentGuard(&comment, vorbis_comment_clear);
    vorbis_dsp_state state;
    vorbis_analysis_init(&state, &info);
    std::unique_ptr<vorbis_dsp_state, decltype(&vorbis_dsp_clear)> stateGuard(&state, vorbis_dsp_clear);
    vorbis_block block;
    vorbis_block_init(&state, &block);
    std::unique_ptr<vorbis_block, decltype(&vorbis_block_clear)> blockGuard(&block, vorbis_block_clear);
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);  // a fixed serial number makes the file reproducible
    std::unique_ptr<ogg_stream_state, decltype(&ogg_stream_clear)> streamGuard(&stream, ogg_stream_clear);

    std::string bytes;
    // `nextPage` is `ogg_stream_pageout`, which waits until a page is full enough, or
    // `ogg_stream_flush`, which also emits a partly filled one.
    const auto writePages = [&](auto nextPage) {
        for (ogg_page page; nextPage(&stream, &page) != 0;) {
            bytes.append(reinterpret_cast<char*>(page.header), size_t(page.header_len));
            bytes.append(reinterpret_cast<char*>(page.body), size_t(page.body_len));
        }
    };
    ogg_packet headers[3], packet;
    vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
    for (auto& header : headers) ogg_stream_packetin(&stream, &header);
    // Vorbis requires the audio to begin on a new page after the headers.
    writePages(ogg_stream_flush);

    constexpr size_t blockSize = 4096;
    // `<=` gives an extra pass with a count of 0 when the size is a multiple of 4096, including 0,
    // so the end is marked exactly once: 8192 samples take three passes, 5000 take two.
    for (size_t begin = 0; begin <= sound.Size(); begin += blockSize) {
        const size_t count = std::min(blockSize, sound.Size() - begin);
        if (count > 0) {
            float** buffer = vorbis_analysis_buffer(&state, int(count));
            std::copy_n(&sound.left[begin], count, buffer[0]);
            std::copy_n(&sound.right[begin], count, buffer[1]);
            vorbis_analysis_wrote(&state, int(count));
        }
        if (count < blockSize) vorbis_analysis_wrote(&state, 0);  // marks the end of the sound
        // The encoder looks ahead, so the last blocks come out only after the end is marked.
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&state, &packet))
                ogg_stream_packetin(&stream, &packet), writePages(ogg_stream_pageout);
        }
    }
    writePages(ogg_stream_flush);
    return bytes;
}

}
