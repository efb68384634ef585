#pragma once
#include "engine/scene/Fields.h"
#include "engine/scene/ScrollView.h"

namespace engine {

// A column of equal rows. Only the visible rows exist. They get new content while the list scrolls, so a row can't
// remember anything. Put this component on the content of a ScrollView.
class LongList : public Component {
public:
    using Fill = std::function<void(Object& row, int index)>;
    void Show(int count, Fill fill); // stays at the same place, if the new list is long enough
    void Update(float seconds) override;
    DESIGN(Component, _row, _spacing, _padding)

private:
    struct Row {
        Ref<Object> What;
        int Index = -1; // -1: free to be used again
    };
    float Step() const { return _height + _spacing; }
    Row& Free();
    void Place(Row& row, int index);

    std::string _row; // a template
    float _spacing = 0;
    float _padding = 0; // before the first and behind the last row
    float _height = 0;
    int _count = 0;
    Fill _fill;
    std::vector<Row> _rows;
};

} // namespace engine
