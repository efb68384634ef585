#pragma once
#include <cstddef>
#include <vector>

constexpr int sampleRate = 48000;

// Samples for left and right, from -1 to 1.
struct Sound {
    std::vector<float> Left, Right;
    explicit Sound(size_t samples = 0) : Left(samples), Right(samples) {}
    size_t Size() const { return Left.size(); }
    double Seconds() const { return double(Size()) / sampleRate; }
    void Scale(double gain);
    void Add(const Sound& other); // both sounds have the same length
    double Peak() const;
    void SoftenPeaks(double ceiling); // lowers each peak together with the few ms around it
};

double FromDecibel(double decibel);
double ToDecibel(double gain);
