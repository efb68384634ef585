#pragma once
#include <filesystem>
#include <memory>
#include <span>
#include <vector>

namespace engine {

constexpr int SoundRate = 48000; // samples a second, of all files and of the device

// An Ogg Vorbis file, decoded piece by piece as it is read.
class SoundFile {
public:
    explicit SoundFile(const std::filesystem::path& path); // throws a FileError
    ~SoundFile();
    SoundFile(const SoundFile&) = delete;

    int Channels() const { return _channels; }
    size_t Read(std::span<float> samples); // reads samples of all channels by turns. Returns how many: fewer only at
                                           // the end of the file
    void Rewind();

private:
    struct Decoder;
    std::unique_ptr<Decoder> _decoder;
    int _channels;
};

// An effect that stays in memory once it has played. It's decoded only as far as it was played, never all at once.
class SoundClip {
public:
    explicit SoundClip(const std::filesystem::path& path) : _file(std::make_unique<SoundFile>(path)) {}
    size_t Read(size_t from, std::span<float> stereo); // returns the number of pairs

private:
    void DecodeTo(size_t count);
    std::unique_ptr<SoundFile> _file; // null once everything is decoded
    std::vector<float> _samples;
    int _channels = _file->Channels();
};

} // namespace engine
