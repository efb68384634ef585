/*
 * Writes sounds as Ogg Vorbis and reads them back. WriteOgg feeds an OggWriter piece by piece:
 * Buffer lends memory, the caller fills it, and Encode turns it into blocks, packets and finally
 * pages in the file. Finish must come last, as it marks the end and writes the remaining pages.
 */
#include "tools/sound/Ogg.h"
#include "tools/sound/Text.h"
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <vorbis/vorbisenc.h>
#include <vorbis/vorbisfile.h>

namespace {

class OggWriter {
public:
    OggWriter(const std::string& path, int channels, float quality) : _file(path, std::ios::binary) {
        vorbis_info_init(&_info);
        if (vorbis_encode_init_vbr(&_info, channels, sampleRate, quality))
            Fail("the encoder refuses these settings", "");
        vorbis_comment_init(&_comment);
        vorbis_analysis_init(&_analysis, &_info);
        vorbis_block_init(&_analysis, &_block);
        ogg_stream_init(&_stream, 1); // with a fixed number, equal sounds give equal bytes
        WriteHead();
    }
    // The states of libvorbis own memory and point at each other, so a copy would clear the same
    // memory twice.
    OggWriter(const OggWriter&) = delete;
    ~OggWriter() {
        ogg_stream_clear(&_stream);
        vorbis_block_clear(&_block);
        vorbis_dsp_clear(&_analysis);
        vorbis_comment_clear(&_comment);
        vorbis_info_clear(&_info);
    }

    float** Buffer(size_t samples) { return vorbis_analysis_buffer(&_analysis, int(samples)); }

    void Encode(size_t samples) { // 0 samples mark the end
        vorbis_analysis_wrote(&_analysis, int(samples));
        while (vorbis_analysis_blockout(&_analysis, &_block) == 1) {
            vorbis_analysis(&_block, nullptr);
            vorbis_bitrate_addblock(&_block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&_analysis, &packet);) {
                ogg_stream_packetin(&_stream, &packet);
                while (ogg_stream_pageout(&_stream, &_page)) WritePage();
            }
        }
    }

    bool Finish() {
        Encode(0);
        while (ogg_stream_flush(&_stream, &_page)) WritePage();
        // A stream remembers a failure, so this one test also covers the earlier writes.
        return bool(_file.flush());
    }

private:
    // Vorbis wants its sound to begin on a new page after the three headers, hence the flush;
    // pageout would wait for more data.
    void WriteHead() {
        ogg_packet head[3];
        vorbis_analysis_headerout(&_analysis, &_comment, &head[0], &head[1], &head[2]);
        for (auto& packet : head) ogg_stream_packetin(&_stream, &packet);
        while (ogg_stream_flush(&_stream, &_page)) WritePage();
    }
    void WritePage() {
        _file.write(reinterpret_cast<char*>(_page.header), _page.header_len);
        _file.write(reinterpret_cast<char*>(_page.body), _page.body_len);
    }

    std::ofstream _file;
    vorbis_info _info;
    vorbis_comment _comment;
    vorbis_dsp_state _analysis;
    vorbis_block _block;
    ogg_stream_state _stream;
    ogg_page _page;
};

} // namespace

void WriteOgg(const std::string& path, const Sound& sound, int channels, float quality) {
    // The file gets its real name only when it is complete, so a failed write leaves an earlier
    // file as it was.
    std::string aside = path + ".new";
    OggWriter writer(aside, channels, quality);
    for (size_t at = 0; at < sound.Size();) {
        // 2500 samples go as 1024, 1024 and 452. The count is never 0 here, which would mark the
        // end too early.
        size_t count = std::min<size_t>(1024, sound.Size() - at);
        float** buffer = writer.Buffer(1024);
        std::copy_n(&sound.Left[at], count, buffer[0]);
        if (channels == 2) std::copy_n(&sound.Right[at], count, buffer[1]);
        writer.Encode(count);
        at += count;
    }
    if (!writer.Finish())
        throw std::runtime_error("cannot write " + aside + "; make room on the disk or check the folder's rights");
    std::filesystem::rename(aside, path);
}

Sound ReadOgg(const std::string& path) {
    OggVorbis_File file;
    if (ov_fopen(path.c_str(), &file)) throw std::runtime_error("cannot read back " + path + "; build again");
    Sound sound;
    float** samples;
    // The library owns `samples`, so each piece is copied before the next read. The end gives 0
    // and an error a negative count, and both stop the loop.
    for (long count; (count = ov_read_float(&file, &samples, 4096, nullptr)) > 0;) {
        sound.Left.insert(sound.Left.end(), samples[0], samples[0] + count);
        // With one channel this is the left side again, so both sides are filled in either case.
        float* right = samples[ov_info(&file, -1)->channels - 1];
        sound.Right.insert(sound.Right.end(), right, right + count);
    }
    ov_clear(&file);
    return sound;
}
