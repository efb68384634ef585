/*
 * Sends the lines of the local event logs to the cloud while the player consents. Tick starts a
 * Send at each interval, which queues a job on the account's thread; the job goes through the logs
 * and sends each in pieces from where the last one ended. What was logged under a refusal is left
 * out by length: OnConsentGathered notes how long each log is, and SendLog starts behind that
 * point.
 */
#include "Domains/Cloud/EventUpload.h"
#include "engine/core/Files.h"
#include "platform/analytics/LocalEventLog.h"

#include <fstream>

static constexpr size_t LargestPiece = 500'000; // bytes

static std::filesystem::path WithheldFile() { return DataFolder() / "withheld-events"; }

static std::string NameOf(std::ifstream& log) {
    std::string name;
    std::getline(log, name);
    return name;
}

void EventUpload::Start() { Listen(_consent->OnConsentGathered, &EventUpload::OnConsentGathered); }

void EventUpload::OnConsentGathered() {
    // The exchange returns the previous answer. After a refusal the lengths are written even if
    // the player agrees now, so that everything logged until this moment stays withheld.
    if (!std::exchange(_hasRefused, !_consent->DidConsent())) return;
    Guarded("withheld events", [] {
        Lengths withheld;
        for (auto& file : std::filesystem::directory_iterator(LocalEventLog::Folder())) {
            std::ifstream log(file.path());
            withheld[NameOf(log)] = int64_t(file.file_size());
        }
        WriteFile(WithheldFile(), ToJson(withheld));
    });
}

void EventUpload::Tick(float) {
    if (Clocks::Now(Clock::Real) - _lastTime >= Interval) Send();
}

// Whole lines only: the game may be writing the next one.
static std::string NextPiece(std::ifstream& file, int64_t start) {
    std::string piece(LargestPiece, '\0');
    // The previous read may have hit the end of the file, and seekg fails while that error is set.
    file.clear();
    file.seekg(start);
    file.read(piece.data(), std::streamsize(piece.size()));
    piece.resize(size_t(file.gcount()));
    // Cuts behind the last line break. Without any, rfind returns npos, adding 1 gives 0, and the
    // empty piece ends the loop in SendLog.
    piece.resize(piece.rfind('\n') + 1);
    return piece;
}

bool EventUpload::SendLog(ICloud& cloud, const std::filesystem::path& path, Lengths& sent, const Lengths& withheld) {
    using enum ICloud::Answer;
    std::ifstream file(path);
    auto log = NameOf(file);
    // Here -1 means that the length is unknown, and the cloud is asked for it.
    auto& bytes = sent.try_emplace(log, -1).first->second;
    if (bytes < 0 && cloud.CountEvents(log, bytes) != Done) return false;
    // With 100 bytes sent and 250 withheld, sending goes on at 250.
    if (auto end = withheld.find(log); end != withheld.end()) bytes = std::max(bytes, end->second);
    for (std::string piece; !(piece = NextPiece(file, bytes)).empty(); bytes += int64_t(piece.size()))
        if (cloud.SendEvents(log, bytes, piece) != Done) {
            bytes = -1; // the piece may have arrived and only the answer was lost
            return false;
        }
    return true;
}

void EventUpload::Send() {
    // Set before the consent check, so a refusal waits for the next interval too.
    _lastTime = Clocks::Now(Clock::Real);
    if (!_consent->DidConsent()) return;
    OnConsentGathered(); // players may have agreed in this very frame
    _account->Thread.Add([session = _account->Session, sent = _sent] {
        Guarded("events", [&] {
            auto* cloud = session->SignedIn();
            Lengths withheld;
            ReadLastGood(WithheldFile(), [&](const std::string& text) { withheld = FromSavedJson<Lengths>(text); });
            // With an error code, a missing folder gives an empty loop and no exception.
            std::error_code absent;
            for (auto& file : std::filesystem::directory_iterator(LocalEventLog::Folder(), absent))
                if (!cloud || !SendLog(*cloud, file.path(), *sent, withheld)) return;
        });
    });
}
