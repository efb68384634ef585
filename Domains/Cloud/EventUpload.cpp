#include "Domains/Cloud/EventUpload.h"
#include "platform/analytics/LocalEventLog.h"

#include <fstream>

static constexpr size_t LargestPiece = 500'000; // bytes

void EventUpload::Tick(float) {
    if (Clocks::Now(Clock::Real) - _lastTime >= Interval) Send();
}

// Whole lines only: the game may be writing the next one.
static std::string NextPiece(std::ifstream& file, int64_t start) {
    std::string piece(LargestPiece, '\0');
    file.clear();
    file.seekg(start);
    file.read(piece.data(), std::streamsize(piece.size()));
    piece.resize(size_t(file.gcount()));
    piece.resize(piece.rfind('\n') + 1);
    return piece;
}

bool EventUpload::SendLog(ICloud& cloud, const std::filesystem::path& path, Sent& sent) {
    using enum ICloud::Answer;
    std::ifstream file(path);
    std::string log;
    std::getline(file, log);
    auto& bytes = sent.try_emplace(log, -1).first->second;
    if (bytes < 0 && cloud.CountEvents(log, bytes) != Done) return false;
    for (std::string piece; !(piece = NextPiece(file, bytes)).empty(); bytes += int64_t(piece.size()))
        if (cloud.SendEvents(log, bytes, piece) != Done) {
            bytes = -1; // the piece may have arrived and only the answer was lost
            return false;
        }
    return true;
}

void EventUpload::Send() {
    _lastTime = Clocks::Now(Clock::Real);
    if (!_consent->DidConsent()) return;
    _account->Thread.Add([session = _account->Session, sent = _sent] {
        Guarded("events", [&] {
            auto* cloud = session->SignedIn();
            std::error_code absent;
            for (auto& file : std::filesystem::directory_iterator(LocalEventLog::Folder(), absent))
                if (!cloud || !SendLog(*cloud, file.path(), *sent)) return;
        });
    });
}
