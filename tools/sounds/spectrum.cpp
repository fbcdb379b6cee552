/*
 * Measures how strong the tones are in a short stretch of a wave. A bell-shaped window is cut out,
 * transformed in place and its lower half kept as powers, which can then be summed over a band of
 * frequencies. The window's length must be a power of two.
 */
#include "spectrum.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>
#include <numeric>

static void transform(std::vector<std::complex<float>>& x) {
    const size_t n = x.size();
    for (size_t i = 1, j = 0; i < n; ++i) {
        // Counts in mirrored bits: for n = 8, j runs 4, 2, 6 and so on. Swapping only when i < j
        // keeps a pair from being swapped back.
        for (size_t bit = n / 2; (j ^= bit) < bit; bit /= 2) {}
        if (i < j) std::swap(x[i], x[j]);
    }
    for (size_t half = 1; half < n; half *= 2) {
        const auto turn = std::polar(1.f, -std::numbers::pi_v<float> / float(half));
        for (size_t start = 0; start < n; start += 2 * half) {
            std::complex<float> w = 1;
            for (size_t i = start; i < start + half; ++i, w *= turn) {
                const auto a = x[i], b = x[i + half] * w;
                x[i] = a + b, x[i + half] = a - b;
            }
        }
    }
}

std::vector<float> spectrum(std::span<const float> wave, size_t middle, size_t window) {
    std::vector<std::complex<float>> tones(window);
    for (size_t i = 0; i < window; ++i) {
        const size_t at = middle + i - window / 2;  // wraps far beyond the end when it would be negative
        const float bell = 0.5f - 0.5f * std::cos(2 * std::numbers::pi_v<float> * float(i) / float(window));
        if (at < wave.size()) tones[i] = wave[at] * bell;
    }
    transform(tones);
    std::vector<float> powers(window / 2);
    for (size_t i = 0; i < powers.size(); ++i) powers[i] = std::norm(tones[i] / float(window));
    return powers;
}

float power(const std::vector<float>& spectrum, int rate, float fromHz, float toHz) {
    // With 1024 powers at 44100 Hz, 1000 Hz falls on place 46. The place of toHz is left out of
    // the sum, and toHz may be at most half the rate.
    auto place = [&](float hz) { return long(hz * 2 * float(spectrum.size()) / float(rate)); };
    return std::accumulate(spectrum.begin() + place(fromHz), spectrum.begin() + place(toHz), 0.f);
}
