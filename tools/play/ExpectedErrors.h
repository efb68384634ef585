#pragma once

// Checks the errors in the game's log. The script names those that it expects. Any other error ends the play.
class ExpectedErrors {
public:
    void Expect(std::string text); // expects an error whose line contains the text
    void Check() const;            // throws a PlayFault if there was an unexpected error
    void Finish() const;           // also throws one if an expected error is missing

private:
    std::vector<std::string> _expected;
};
