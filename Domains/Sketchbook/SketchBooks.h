#pragma once
#include "Domains/Data/Sketchbook/Configs/SketchBookConfiguration.h"

// The books as the sheet describes them, the same for all players. SketchBookDataProvider knows how far the player is
// in them. nullptr: the sheet has no such thing.
class SketchBooks {
public:
    using Sketches = std::vector<const SketchBookSettings*>;
    explicit SketchBooks(SketchBookConfiguration sheet = {});
    SketchBooks(SketchBooks&&) = default; // a copy would point into the old sheet
    SketchBooks& operator=(SketchBooks&&) = default;

    const SketchBookGroups& All() const { return _books; }
    const SketchBookGroupSettings* Book(int32_t id) const;
    const SketchBookPageGroupSettings* Page(int32_t bookId, int32_t pageId) const;
    const Sketches* Set(int32_t bookId, int32_t setId) const;
    const SketchBookSettings* Sketch(int32_t id) const;
    Sketches SketchesOf(int32_t bookId) const; // returns the book's sketches, by their ids

private:
    bool Add(const SketchBookSettings& sketch); // false if it is a duplicate or has no book
    void AddRewards();

    SketchBookConfiguration _sheet; // the other members point into it
    SketchBookGroups _books;
    std::map<int32_t, const SketchBookSettings*> _sketches;
};
