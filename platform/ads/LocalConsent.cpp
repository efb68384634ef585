#include "platform/ads/LocalConsent.h"
#include "engine/core/Files.h"

static constexpr float UpdateSeconds = 0.2f; // only players who haven't answered yet wait

static std::filesystem::path AnswerPath() { return DataFolder() / "consent.json"; }

void LocalConsent::Update(Done done) {
    auto accept = [this](const std::string& text) {
        if (!FromJson(text, _answer)) throw FormatError("the answer is incomplete");
    };
    // If the file can't be opened, the player is asked again.
    Guarded("the answer about ads", [&] { ReadLastGood(AnswerPath(), accept); });
    if (_answer.WasAsked) return done({});
    After(RealSeconds(UpdateSeconds), [done] { done({}); });
}

void LocalConsent::ShowForm(Done dismissed) {
    _dismissed = std::move(dismissed);
    Asking();
}

void LocalConsent::Reply(bool agrees) {
    _answer = {true, agrees ? ConsentStatus::Obtained : ConsentStatus::Required};
    PutOff();
    WriteFile(AnswerPath(), ToJson(_answer)); // if the disk is full, the player is asked again another day
}

void LocalConsent::PutOff() {
    if (!IsAsking()) return;
    auto dismissed = std::exchange(_dismissed, {});
    Answered();
    dismissed({});
}
