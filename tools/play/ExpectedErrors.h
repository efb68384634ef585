#pragma once

// Judges the errors in the game's log: those that the script named belong to the play, any other ends it.
class ExpectedErrors {
public:
    void Expect(std::string text); // part of the line
    void Check() const;            // throws a PlayFault at an error that nobody expected
    void Finish() const;           // and at one that was expected and never came

private:
    std::vector<std::string> _expected;
};
