/*
 * Measures how loud a stereo sound seems, by sending each channel through two filters and
 * gathering the squared results in short hops. Four neighbouring hops make one window, so windows
 * overlap by three quarters. A short sound gets the level of its loudest window, music a mean of
 * window powers that leaves out the quiet ones.
 */
#include "loudness.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

struct Biquad {
    double b0, b1, b2, a1, a2, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    double operator()(double x) {
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = x1, x1 = x, y2 = y1, y1 = y;
        return y;
    }
};

// The ear's curve after ITU-R BS.1770, for any rate: the head lifts what is high, and what is very low counts less.
Biquad headShelf(int rate) {
    const double k = std::tan(std::numbers::pi * 1681.974450955533 / rate), q = 0.7071752369554196;
    const double gain = std::pow(10, 3.999843853973347 / 20), mid = std::pow(gain, 0.4996667741545416);
    const double a0 = 1 + k / q + k * k;
    return {(gain + mid * k / q + k * k) / a0, 2 * (k * k - gain) / a0, (gain - mid * k / q + k * k) / a0,
            2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}
Biquad lowCut(int rate) {
    const double k = std::tan(std::numbers::pi * 38.13547087602444 / rate), q = 0.5003270373238773;
    const double a0 = 1 + k / q + k * k;
    return {1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}

double level(double power) { return -0.691 + 10 * std::log10(power + 1e-12); }

}  // namespace

float loudness(const std::vector<float>& left, const std::vector<float>& right, int rate, bool whole) {
    const size_t window = size_t(rate) * (whole ? 2 : 1) / 5, hop = window / 4;
    // The left channel alone sizes the hops, so the right one must not be longer. The extra hop
    // takes the remainder.
    std::vector<double> hops(left.size() / hop + 1);
    for (const std::vector<float>* channel : {&left, &right}) {
        Biquad shelf = headShelf(rate), cut = lowCut(rate);
        for (size_t i = 0; i < channel->size(); ++i) {
            const double heard = cut(shelf((*channel)[i]));
            hops[i / hop] += heard * heard / double(window);
        }
    }
    std::vector<double> windows;
    // Fewer than four hops still give one window, so the maximum below has something to find.
    for (size_t i = 0; i + 3 < std::max<size_t>(hops.size(), 4); ++i) {
        double power = 0;
        for (size_t j = i; j < std::min(i + 4, hops.size()); ++j) power += hops[j];
        windows.push_back(power);
    }
    if (!whole) return float(level(*std::ranges::max_element(windows)));
    auto mean = [&](double floor) {
        double sum = 0;
        int count = 0;
        for (double power : windows)
            if (level(power) > floor) sum += power, ++count;
        return level(count ? sum / count : 0);
    };
    // The inner mean skips windows up to -70, the outer one those 10 or more below its result:
    // after -20 the floor is -30.
    return float(mean(mean(-70) - 10));
}
