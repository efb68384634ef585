#include "platform/ads/LocalConsent.h"
#include "engine/core/Files.h"

static constexpr float UpdateSeconds = 0.2f; // whoever has answered already needn't wait

static std::filesystem::path AnswerPath() { return DataFolder() / "consent.json"; }

void LocalConsent::Update(Done done) {
    ReadLastGood(AnswerPath(), [this](const std::string& text) {
        std::vector<std::string> faults;
        if (!FromJson(text, _answer, &faults) || !faults.empty()) throw std::runtime_error("a torn answer");
    });
    if (_answer.WasAsked) return done({});
    After(RealSeconds(UpdateSeconds), [this, done] {
        _answer.Status = ConsentStatus::Required;
        done({});
    });
}

void LocalConsent::ShowFormIfRequired(Done dismissed) {
    if (_answer.WasAsked) return dismissed({});
    _dismissed = std::move(dismissed);
    Asking();
}

void LocalConsent::Reply(bool agrees) {
    if (!IsAsking()) return;
    _answer = {true, agrees ? ConsentStatus::Obtained : ConsentStatus::Required};
    WriteFile(AnswerPath(), ToJson(_answer));
    End();
}

void LocalConsent::PutOff() {
    if (IsAsking()) End();
}

void LocalConsent::End() {
    auto dismissed = std::exchange(_dismissed, {});
    Answered();
    dismissed({});
}

void LocalConsent::Forget() {
    _answer = {};
    WriteFile(AnswerPath(), ToJson(_answer));
}
