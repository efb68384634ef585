// Checks the sheets: sheet-check CONTENT RESULT. Prints the mistakes, or writes the file RESULT if there are none.
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "tools/sheets/SheetCheck.h"

int main(int, char** arguments) {
    ContentFolders::Set({arguments[1]});
    auto faults = CheckSheets();
    for (auto& fault : faults) std::printf("content/sheets: error: %s\n", fault.c_str());
    if (faults.empty()) WriteFile(arguments[2], "");
}
