/*
 * Loads each file in the folder of real sheets and checks that it has tables, that none of them is
 * empty, and that no column name occurs twice within a table.
 */
#include "engine/core/Files.h"
#include "engine/core/Sheet.h"

TEST_CASE("every table of the real sheets has rows, and no column name twice") {
    for (auto& file : std::filesystem::directory_iterator(OTTILIE_SOURCE "/content/sheets")) {
        Sheet sheet(file.path().stem().string(), *ReadFile(file));
        CHECK_FALSE(sheet.Sections.empty());
        for (auto& section : sheet.Sections) {
            CAPTURE(section.Sheet);
            CAPTURE(section.Title);
            CHECK_FALSE(section.Lines.empty());
            CHECK(std::set(section.Names.begin(), section.Names.end()).size() == section.Names.size());
        }
    }
}
