#include "tools/play/ExpectedErrors.h"
#include "engine/core/Log.h"
#include "tools/play/Commands.h"

void ExpectedErrors::Expect(std::string text) { _expected.push_back(std::move(text)); }

void ExpectedErrors::Check() const {
    for (auto& error : LoggedErrors())
        if (std::ranges::none_of(_expected, [&](auto& text) { return error.contains(text); }))
            throw PlayFault("the game reported an error");
}

void ExpectedErrors::Finish() const {
    Check();
    auto errors = LoggedErrors();
    for (auto& text : _expected)
        if (std::ranges::none_of(errors, [&](auto& error) { return error.contains(text); }))
            throw PlayFault("there was no error \"" + text + "\"");
}

static PlayQuestion expect("expect", "ERROR: the process will log an error with that text",
                           [](PlayCall& call) { call.Errors.Expect(call.Rest()); });
