// What a wave is made of, for whoever judges a recording.
#pragma once
#include <span>
#include <vector>

constexpr size_t spectrumWindow = 2048;

// The power of each tone around a place, from 0 Hz to half the rate.
std::vector<float> spectrum(std::span<const float> wave, size_t middle, size_t window = spectrumWindow);
float power(const std::vector<float>& spectrum, int rate, float fromHz, float toHz);
