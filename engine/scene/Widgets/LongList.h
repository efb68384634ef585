#pragma once
#include "engine/scene/Fields.h"
#include "engine/scene/ScrollView.h"

namespace engine {

// A column of equal rows of which only those exist that can be seen: they are filled anew while it scrolls. It stands
// on the content of a ScrollView; a row remembers nothing of its own.
class LongList : public Component {
public:
    using Fill = std::function<void(Object& row, int index)>;
    void Show(int count, Fill fill); // shows the same place as before, as far as there is one
    void Update(float seconds) override;
    DESIGN(Component, _row, _spacing, _padding)

private:
    struct Row {
        Ref<Object> What;
        int Index = -1; // none: it waits to be used again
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
