#include "engine/sound/SoundFile.h"
#include "engine/core/Files.h"
#include <vorbis/vorbisfile.h>

namespace engine {

struct SoundFile::Decoder : OggVorbis_File {};

SoundFile::SoundFile(const std::filesystem::path& path) : _decoder(std::make_unique<Decoder>()) {
    if (ov_fopen(path.c_str(), _decoder.get())) throw FileError("not an Ogg Vorbis file: " + path.string());
    vorbis_info* info = ov_info(_decoder.get(), -1);
    _channels = info->channels;
    if (info->rate == SoundRate && _channels <= 2) return;
    ov_clear(_decoder.get());
    throw FileError("a sound needs 48 kHz and one or two channels: " + path.string());
}

SoundFile::~SoundFile() { ov_clear(_decoder.get()); }

size_t SoundFile::Read(std::span<float> samples) {
    size_t at = 0;
    while (at < samples.size()) {
        float** sides;
        long count = ov_read_float(_decoder.get(), &sides, int(samples.size() - at) / _channels, nullptr);
        if (count == OV_HOLE) continue;
        if (count <= 0) break;
        for (long i = 0; i < count; i++)
            for (int side = 0; side < _channels; side++) samples[at++] = sides[side][i];
    }
    return at;
}

void SoundFile::Rewind() { ov_pcm_seek(_decoder.get(), 0); }

void SoundClip::DecodeTo(size_t count) {
    size_t before = _samples.size();
    if (!_file || count <= before) return;
    _samples.resize(count);
    _samples.resize(before + _file->Read(std::span(_samples).subspan(before)));
    if (_samples.size() < count) _file.reset();
}

size_t SoundClip::Read(size_t from, std::span<float> stereo) {
    size_t pairs = stereo.size() / 2;
    DecodeTo((from + pairs) * _channels);
    size_t there = std::min(pairs, _samples.size() / _channels - from);
    for (size_t i = 0; i < there; i++) {
        const float* sample = &_samples[(from + i) * _channels];
        stereo[2 * i] = sample[0];
        stereo[2 * i + 1] = sample[_channels - 1];
    }
    return there;
}

} // namespace engine
