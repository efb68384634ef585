#pragma once

class Program;

// The processor time of each frame in ms: for the game itself, for drawing, and for the whole process with its threads.
// It doesn't include the time in which the system provides new memory.
class PlayStatistics {
public:
    explicit PlayStatistics(double processStart) : _processStart(processStart) {} // seconds since boot

    void BeginFrame();
    void Stepped();
    void Shown();
    std::string Take(Program& program); // returns the figures as JSON and starts counting again
    // A figure of the last Take, like "cpu.median". Times are converted to those of a quiet machine.
    double Last(const std::string& name) const;
    void Tell(const std::string& name, double figure); // prints a feature's own figure, which Last then returns
    bool Missed = false;                               // some figure missed its limit
    bool Measuring() const { return _measuring; }

private:
    struct Frame {
        double Game = 0, Drawing = 0, Cpu = 0;
    };
    std::vector<Frame> _frames;
    std::map<std::string, double> _last;
    double _processStart, _thread = 0, _process = 0, _firstFrameMs = 0;
    struct {
        double Cpu = 0, Time = 0;
    } _taken;
    int _textures = 0;
    bool _measuring = false; // true after the first call of Take
};
