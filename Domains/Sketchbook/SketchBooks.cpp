/*
 * Arranges the flat rows of the sheet into books, pages and sets, plus an index by sketch id, all
 * pointing into _sheet. The sheet is therefore moved into place before the first row is added.
 * Rewards come last, because they attach to books and pages that the sketches have created.
 */
#include "Domains/Sketchbook/SketchBooks.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "engine/core/Log.h"

SketchBooks::SketchBooks(SketchBookConfiguration sheet) : _sheet(std::move(sheet)) {
    // Must be a reference into _sheet: Add keeps the address of the row.
    for (auto& sketch : _sheet.BookSettings)
        if (!Add(sketch)) // players could pay for it and never see it
            LogError(Format("Sketch %d of book %d is left out: the sheet has it twice or in no book",
                            int(sketch.SketchId), int(sketch.BookId)),
                     "Sketchbook");
    AddRewards();
}

bool SketchBooks::Add(const SketchBookSettings& sketch) {
    auto* known = Page(sketch.BookId, sketch.PageId);
    // Checked before anything is inserted, so a refused row leaves no empty book or page behind.
    if (sketch.BookId < 1 || Sketch(sketch.SketchId) || (known && known->PageOptions.contains(sketch.OptionId)))
        return false;
    // An existing book is kept as it is, so its name comes from its first accepted row.
    auto& book =
        _books.try_emplace(sketch.BookId, SketchBookGroupSettings{sketch.BookId, sketch.BookName}).first->second;
    SketchBookPageGroupSettings newPage{sketch.BookId, sketch.PageId, sketch.PageDisplayName};
    auto& page = book.Pages.try_emplace(sketch.PageId, newPage).first->second;
    page.PageOptions[sketch.OptionId] = &sketch;
    // Sets keep the order of the sheet, unlike SketchesOf, which follows the ids.
    book.BookSets[sketch.SetId].push_back(&sketch);
    _sketches[sketch.SketchId] = &sketch;
    return true;
}

// The first row of each book and page counts.
void SketchBooks::AddRewards() {
    for (auto& rewards : _sheet.BookRewards)
        if (auto* book = ValueOf(_books, rewards.BookId); book && !book->BookRewards) book->BookRewards = &rewards;
    // Rows for a page without sketches are skipped silently.
    for (auto& rewards : _sheet.PageRewards)
        if (auto* book = ValueOf(_books, rewards.BookId))
            if (auto* page = ValueOf(book->Pages, rewards.PageId); page && !page->PageRewards)
                page->PageRewards = &rewards;
}

const SketchBookGroupSettings* SketchBooks::Book(int32_t id) const { return ValueOf(_books, id); }

const SketchBookPageGroupSettings* SketchBooks::Page(int32_t bookId, int32_t pageId) const {
    auto* book = Book(bookId);
    return book ? ValueOf(book->Pages, pageId) : nullptr;
}

// Set numbers may have gaps, so nullptr doesn't mean that the book has no later set.
const SketchBooks::Sketches* SketchBooks::Set(int32_t bookId, int32_t setId) const {
    auto* book = Book(bookId);
    return book ? ValueOf(book->BookSets, setId) : nullptr;
}

const SketchBookSettings* SketchBooks::Sketch(int32_t id) const {
    auto* sketch = ValueOf(_sketches, id);
    return sketch ? *sketch : nullptr;
}

SketchBooks::Sketches SketchBooks::SketchesOf(int32_t bookId) const {
    Sketches sketches;
    for (auto& [id, sketch] : _sketches)
        if (sketch->BookId == bookId) sketches.push_back(sketch);
    return sketches;
}
