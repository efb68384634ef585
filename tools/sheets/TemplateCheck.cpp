#include "Domains/Data/Canvases/CanvasName.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Errors.h"
#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "tools/sheets/SheetCheck.h"

// Builds the objects of each template, as the game does, and collects what is logged.
std::vector<std::string> CheckTemplates() {
    SetSortLayers({"Default", CanvasName::OverlayUI});
    LogCatcher log;
    for (const char* folder : {"scenes", "templates"}) {
        auto all = ContentFolders::Find(folder);
        for (auto& file : std::filesystem::recursive_directory_iterator(all))
            if (file.path().extension() == ".xml")
                Guarded("template", [&] {
                    Destroy(Ref<Object>(Template::Make(file.path().lexically_relative(all).replace_extension())));
                });
    }
    static constexpr std::string_view error = "error ";
    std::set<std::string> mistakes; // each is logged again for every template that uses this one
    for (auto& line : log.Lines())
        if (line.starts_with(error)) mistakes.insert(line.substr(error.size()));
    return {mistakes.begin(), mistakes.end()};
}
