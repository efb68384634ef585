#include "engine/draw/DistanceField.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

static constexpr float Far = 1e10f;

// Each pixel of the result covers `fine` rows and columns of the drawn shape. Only the two in its middle are read.
static std::array<int, 2> Middle(int pixel, int fine) {
    int second = pixel * fine + fine / 2;
    return {second - 1, second};
}

namespace {
// A grid of squared distances. At first it holds 0 where the shape is and Far elsewhere. Spread then gives each pixel
// the distance to the nearest one of the shape.
class Distances {
public:
    Distances(int w, int h) : _w(w), _h(h), _values(size_t(w) * size_t(h)) {
        size_t longest = size_t(std::max(w, h)) + 1;
        _before.resize(longest), _border.resize(longest + 1), _nearest.resize(longest);
    }
    float& operator[](size_t pixel) { return _values[pixel]; }
    float& At(int x, int y) { return _values[size_t(y) * size_t(_w) + size_t(x)]; }

    void Spread(int fine) {
        for (int x = 0; x < _w; x++) SpreadLine(&At(x, 0), _h, _w);
        for (int y = 0; y < _h / fine; y++)
            for (int row : Middle(y, fine)) SpreadLine(&At(0, row), _w, 1);
    }

private:
    // Each pixel of a row or column is the foot of a parabola: its own distance, and more to both sides. The result is
    // the lowest parabola at each place. _nearest lists the parabolas that are the lowest somewhere, _border where each
    // begins.
    void SpreadLine(float* values, int count, int step) {
        int last = 0;
        _nearest[0] = 0, _border[0] = -1e20f, _border[1] = 1e20f;
        for (int i = 0; i < count; i++) _before[size_t(i)] = values[i * step];
        for (int i = 1; i < count; i++) {
            float meet;
            while ((meet = Meeting(_nearest[size_t(last)], i)) <= _border[size_t(last)]) last--;
            last++;
            _nearest[size_t(last)] = i, _border[size_t(last)] = meet, _border[size_t(last) + 1] = 1e20f;
        }
        for (int i = 0, at = 0; i < count; i++) {
            while (_border[size_t(at) + 1] < float(i)) at++;
            int foot = _nearest[size_t(at)];
            values[i * step] = float((i - foot) * (i - foot)) + _before[size_t(foot)];
        }
    }
    float Meeting(int a, int b) const { // where the parabolas of these two pixels meet
        return (_before[size_t(b)] - _before[size_t(a)] + float(b * b - a * a)) / float(2 * (b - a));
    }

    int _w, _h;
    std::vector<float> _values;
    std::vector<float> _before, _border;
    std::vector<int> _nearest;
};
} // namespace

std::vector<_Float16> DistanceField(const std::vector<uint8_t>& grey, int w, int h, int fine, float reach) {
    Distances inside(w * fine, h * fine), outside(w * fine, h * fine);
    for (size_t i = 0; i < grey.size(); i++) {
        float cover = float(grey[i]) / 255, in = std::max(0.f, cover - 0.5f), out = std::max(0.f, 0.5f - cover);
        inside[i] = grey[i] == 255 ? Far : in * in;
        outside[i] = grey[i] == 0 ? Far : out * out;
    }
    inside.Spread(fine);
    outside.Spread(fine);
    std::vector<_Float16> field;
    field.reserve(size_t(w) * size_t(h));
    for (int y = 0; y < h; y++)
        for (int x = 0; x < w; x++) {
            float sum = 0;
            for (int row : Middle(y, fine))
                for (int column : Middle(x, fine))
                    sum += std::sqrt(inside.At(column, row)) - std::sqrt(outside.At(column, row));
            field.push_back(_Float16(std::clamp(0.5f + sum / 4 / reach / 2, 0.f, 1.f)));
        }
    return field;
}

} // namespace engine
