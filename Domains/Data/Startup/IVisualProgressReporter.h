#pragma once

// Shows progress to the player.
class IVisualProgressReporter {
public:
    virtual ~IVisualProgressReporter() = default;
    virtual void ReportProgress(float progress, const std::string& message, bool useProgressInLabel) = 0; // 0 to 1
};

class IStartupVisualReporter : public IVisualProgressReporter {
public:
    virtual void HandleStartupSequenceFinished() = 0; // called when the first scene may open
};
