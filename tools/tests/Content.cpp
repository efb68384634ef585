// Tests the content build with a small project of its own, and checks that the game's own content has no mistakes.
#include "engine/draw/Pictures.h"
#include <filesystem>
#include <fstream>
#include <iterator>

namespace fs = std::filesystem;

namespace {

// A file that can't be opened gives an empty text. Checks that something is absent would then
// pass, so they need another check that the file is there.
std::string Read(const fs::path& file) {
    std::ifstream in(file);
    return {std::istreambuf_iterator<char>(in), {}};
}

// A small content folder in the temporary directory, with its own cache and results. The process
// number in its name keeps test programs that run at the same time apart. Test cases of one
// process share the name, so the destructor has to clear the folder before the next case starts.
struct Project {
    fs::path Folder = fs::temp_directory_path() / ("ottilie-content-" + std::to_string(getpid()));

    Project() {
        // The sheet ranks items 7 and 9 of one collection, but only big-hats-1 is drawn below. So
        // item 7 gets a picture, and big-hats-2 is reported as not drawn.
        Write("sheets/AllCollectionsNew.csv", "ITEMS,,\ncoll_id,item_id,item_rank\nBigHats,7,1\nBigHats,9,2\n");
        Write("pictures/items/shared.svg", R"(<svg><defs><filter id="item"><feOffset/></filter></defs></svg>)");
        Write("pictures/items/big-hats.svg", R"(<svg><g id="big-hats-1"><circle cx="20" cy="50" r="20"/></g></svg>)");
    }
    ~Project() { fs::remove_all(Folder); }
    // Replaces a file that exists, which is how the tests change content between two builds.
    void Write(const std::string& name, const std::string& text) const {
        fs::create_directories((Folder / "content" / name).parent_path());
        std::ofstream(Folder / "content" / name) << text;
    }
    // Runs the real program in a process of its own and captures its standard output. It must
    // return 0 even when the content has mistakes, because several tests build faulty content on
    // purpose. Calling it again builds on top of the earlier results and cache.
    std::string Build() const { // returns what the program prints
        std::string folder = Folder;
        std::string command =
            "OTTILIE_CACHE=" + folder + "/cache " CONTENT_BUILD " " + folder + " > " + folder + "/said";
        CHECK(std::system(command.c_str()) == 0);
        return Read(Folder / "said");
    }
    std::string Index() const { return Read(Folder / "build/content/pictures/index.txt"); }
    // Maps each path to its contents, so comparing two of these finds files that were added, lost
    // or changed. The cache isn't included.
    std::map<std::string, std::string> Built() const { // what the game finds
        std::map<std::string, std::string> files;
        for (const char* folder : {"build/content", "build/installed"})
            for (auto& file : Below(folder)) files[file] = Read(file);
        return files;
    }
    void Spoil(const char* folder) const { // cuts all files in half, as a full disk might
        for (auto& file : Below(folder)) fs::resize_file(file, fs::file_size(file) / 2);
    }

private:
    std::vector<fs::path> Below(const char* folder) const {
        std::vector<fs::path> files;
        // Without this option the search would not enter folders that are links.
        auto links = fs::directory_options::follow_directory_symlink;
        for (auto& entry : fs::recursive_directory_iterator(Folder / folder, links))
            if (entry.is_regular_file()) files.push_back(entry.path());
        return files;
    }
};

} // namespace

TEST_CASE("drawings become pictures, each form for every colour") {
    Project project;
    // The lists are walked in step: red goes with #F00 and blue with #00F, which gives dot-red and
    // dot-blue.
    project.Write("pictures/kit/dots.svg", R"(<svg>
        <define name="dot" r="10" c="#000"><circle r="{r}" fill="{light(c,.5)}"/></define>
        <each name="red blue" c="#F00 #00F"><picture name="dot-{name}" w="20" centred="yes"><dot c="{c}"/></picture></each>
        <picture name="wide" w="40" h="8" slices="4 0" room="0"><rect width="40" height="8" fill="#FF8000"/></picture>
    </svg>)");
    CHECK(project.Build().contains("not drawn yet: big-hats-2"));
    std::string index = project.Index();
    CHECK(index.contains("picture dot-blue "));
    CHECK(index.contains("picture dot-red "));
    CHECK(index.contains("40 8 40 8 0 0 0 0 4 0 4 0 1\n")); // a complete picture without transparent pixels
    CHECK(index.contains("picture item_7 "));

    // The second build must drop the pictures that are no longer drawn and keep those that come
    // from other files.
    project.Write("pictures/kit/dots.svg", "<svg/>");
    project.Build();
    CHECK(!project.Index().contains("dot-red"));
    CHECK(project.Index().contains("picture item_7 "));
}

TEST_CASE("a content server's list names every page, and a small installation contains the pages with its label") {
    Project project;
    // The text starts with the UTF-8 byte order mark, which must not become part of the first
    // label. The kit folder has two labels and the story folder one.
    project.Write("labels.txt", "\xEF\xBB\xBFInstalled kit\nCommon kit\nStory story\n");
    project.Write("pictures/kit/a.svg",
                  R"(<svg><picture name="dot" w="9"><circle r="4" cx="4" cy="4"/></picture></svg>)");
    project.Write("pictures/story/a.svg",
                  R"(<svg><picture name="po/7/hat" w="9"><circle r="4" cx="4" cy="4"/></picture></svg>)");
    project.Build();
    std::string index = project.Index();
    CHECK(index.contains(" Installed,Common\n"));
    CHECK(index.contains(" Story\n"));
    LoadPictures(project.Folder / "build/content/pictures");
    // The labels are expected in alphabetical order, although the index lists Installed first.
    CHECK(LabelsOf(*FindPicture("dot")) == std::vector<std::string>{"Common", "Installed"}); // found on its own page
    CHECK(LabelsOf(*FindPicture("po/7/hat")) == std::vector<std::string>{"Story"});
    LoadPictures(OTTILIE_SOURCE "/build/content/pictures");
    size_t installed = 0;
    for (auto& file : fs::directory_iterator(project.Folder / "build/installed/pictures")) {
        CHECK(fs::exists(file)); // the link isn't broken
        // Adds 1 for each half-size page of the kit. Exactly one is expected, and no page of the
        // story folder may appear beside it.
        installed += file.path().extension() == ".half" && file.path().string().contains("kit-");
        CHECK(!file.path().string().contains("story-"));
    }
    CHECK(installed == 1);
    // A zip archive stores the names of its files uncompressed, so a plain search in its bytes
    // finds them.
    CHECK(Read(project.Folder / "build/content/bundles/po_bundle_7.zip").contains("hat.png"));
    LoadPictures(project.Folder / "build/content/pictures");
    // The game knows which page belongs to which group.
    CHECK(FindPicture("dot")->Page != FindPicture("po/7/hat")->Page);
    // The loaded pictures are shared by the whole process, so the game's own are put back before
    // the test ends.
    LoadPictures(OTTILIE_SOURCE "/build/content/pictures");
}

TEST_CASE("files that are missing or damaged are built again") {
    Project project;
    project.Write("pictures/kit/a.svg",
                  R"(<svg><picture name="po/7/hat" w="9"><circle r="4" cx="4" cy="4"/></picture></svg>)");
    project.Build();
    auto whole = project.Built();
    // Makes sure that the comparisons below don't succeed on two nearly empty results.
    CHECK(whole.size() > 6);
    // Each folder is removed on its own while the rest stays. Without "build" the results must
    // come back from the cache, and without "cache" the results must survive its loss. Either way
    // the files have to match byte for byte, so a build may not depend on the time or on chance.
    for (const char* gone : {"build", "build/installed", "build/content/bundles", "build/content/sheets", "cache"}) {
        CAPTURE(gone);
        fs::remove_all(project.Folder / gone);
        project.Build();
        CHECK(project.Built() == whole);
    }
    // The damaged files still exist under their names, so it isn't enough for the build to see
    // that a file is there.
    project.Spoil("build/content");
    project.Build();
    CHECK(project.Built() == whole);
    // With the results gone the build turns to the cache, and must notice that the entries there
    // are cut off.
    project.Spoil("cache");
    fs::remove_all(project.Folder / "build");
    project.Build();
    CHECK(project.Built() == whole);
}

TEST_CASE("after a picture has changed, other pages keep their names and an open game finds the old page") {
    Project project;
    // Picture a stays red in every call and only b changes its colour, so the page of a should
    // keep its name. Returns the page files that lie in the folder after the build.
    auto draw = [&](const char* colour) { // two pictures that need a page each
        std::string square = R"(" w="900"><rect width="900" height="900" fill=")";
        project.Write("pictures/kit/a.svg", "<svg><picture name=\"a" + square + "red\"/></picture><picture name=\"b" +
                                                square + colour + "\"/></picture></svg>");
        project.Build();
        std::set<fs::path> pages;
        for (auto& file : fs::directory_iterator(project.Folder / "build/content/pictures"))
            if (file.path().string().contains("kit-")) pages.insert(file.path());
        return pages;
    };
    auto first = draw("blue"), second = draw("green");
    CHECK(first.size() == 4); // each page has two sizes
    // The red page stays, the green one is added, and the blue one is kept for a game that is
    // still open: three pages in two sizes.
    CHECK(second.size() == 6);
    // Both ranges must be sorted for this, which a std::set guarantees.
    CHECK(std::ranges::includes(second, first));
    // Makes the first pages look two days old. The next build then removes the blue page, which
    // nothing uses any more, but keeps the red one despite its age. That leaves two pages in two
    // sizes.
    for (auto& page : first) fs::last_write_time(page, fs::file_time_type::clock::now() - std::chrono::days(2));
    CHECK(draw("green").size() == 4);
}

TEST_CASE("a mistake in the content is reported with its place, and everything else is built") {
    Project project;
    // One good picture stands among four mistakes: an unknown name, a repeated picture, a wrong
    // call of pick and a range without a number. Each stands on a line of its own, so the expected
    // messages can tell them apart by line number.
    project.Write("pictures/kit/a.svg", R"(<svg>
        <picture name="good"><circle r="9"/></picture>
        <picture name="bad"><circle r="{size}"/></picture>
        <picture name="good"><circle r="5"/></picture>
        <picture name="none"><circle r="{pick(0,'')}"/></picture>
        <each i="1..many"/>
    </svg>)");
    // The second row lacks the expected coll_id. The fourth cell of the third row is allowed as a
    // note, but the unquoted comma in the last row makes a fifth cell.
    project.Write("sheets/AllCollectionsNew.csv",
                  "ITEMS,,,NOTES\ncollection,item_id,item_rank\nBigHats,7,1,large\nBigHats,8,2,large, too\n");
    project.Write("values/values.json", "{\n  \"Slots\": 5,,\n}");
    project.Write("templates/shop.xml", "<object>\n  <Image>\n</object>");
    std::string said = project.Build();
    for (const char* part :
         {"a.svg:3: error: picture 'bad': nothing is called 'size'", "a.svg:4: error: there is another picture 'good'",
          "a.svg:5: error: picture 'none': pick needs", "a.svg:6: error: 'many' is not a number",
          "AllCollectionsNew.csv:2: error: a column is missing", "AllCollectionsNew.csv:4: error: 5 cells",
          "values.json: error: ", "shop.xml:3: error: "})
        CHECK_MESSAGE(said.contains(part), part, " in ", said);
    CHECK(!said.contains("AllCollectionsNew.csv:3")); // a note
    CHECK(project.Index().contains("picture good "));
    // Nothing has changed since the first build, so a build that skipped finished work without
    // keeping its messages would fail here.
    CHECK(project.Build() == said); // mistakes are reported until they are corrected
}

TEST_CASE("parts that SVG would silently leave out are reported") {
    Project project;
    // The raw string needs a delimiter of its own, because url(#glass) is followed by a quote,
    // which would end a plain one. Pictures a to g each hold a valid circle beside one faulty
    // part, so they would still show something. The last picture is correct but written tersely:
    // in "0118" the arc flags 0 and 1 run straight into the number 18.
    project.Write("pictures/kit/a.svg", R"svg(<svg>
        <picture name="a"><circle r="9"/><pathh d="M0 0H9V9Z"/></picture>
        <picture name="b"><circle r="9"/><use href="#bow"/></picture>
        <picture name="c"><circle r="9" fill="url(#glass)"/></picture>
        <picture name="d"><circle r="9" fill="#GGHHII"/></picture>
        <picture name="e"><circle r="9"/><rect width="-5" height="5"/></picture>
        <picture name="f"><circle r="9"/><path d="MQ!13 27"/></picture>
        <picture name="g"><circle r="9"/><path d="M0 0L5 5 6"/></picture>
        <picture name="whole"><path id="p" d="m-9-9 18,0a9 9 0 0118 1.5e1z" fill="#abc"/><use href="#p"/></picture>
    </svg>)svg");
    std::string said = project.Build();
    for (const char* part :
         {"a.svg:2: error: picture 'a': there is no <pathh>", "nothing has the id bow", "nothing has the id glass",
          "\"#GGHHII\">: not a colour", "width=\"-5\">: below 0", "after M", "after L"})
        CHECK_MESSAGE(said.contains(part), part, " in ", said);
    // The correct picture must not be mentioned at all, which guards against a check that is too
    // strict.
    CHECK(!said.contains("whole"));
}

TEST_CASE("what nobody has drawn is named where a sheet, a look or a template shows it") {
    Project project;
    project.Write("pictures/kit/a.svg", R"(<svg>
        <each name="place-1 person-1-1 chat-1-1 close button-mint-98 pack-coins-1 3_1-over"><picture name="{name}" w="9">
            <circle r="4" cx="4" cy="4"/></picture></each></svg>)");
    // Everything in the first data row is drawn. The second needs place-77, person-1-2 and
    // chat-1-2, which are not.
    project.Write("sheets/StorylineNew.csv", "STORY DIALOGUES,,\ncharacter_id,char_option_id,bg_id\n1,1,1\n1,2,77\n");
    project.Write("sheets/SketchbookNew.csv",
                  "SKETCHBOOK DESIGN TASKS,,\noutfit_id,sketch_id,square_ids\n1,3,\"dots,gold\"\n1,4,dots\n");
    // Sketch 3 is worn with a layer "on", while the one that is drawn is called "over", so both
    // sides of the mismatch are reported. No sheet has the sketch 5 that ends this look, and
    // sketch 4 of the sheet is worn nowhere.
    project.Write("values/looks.json", R"({"1": [{"sketch": 3, "layers": ["on"], "hand": "closed", "until": [5]}]})");
    project.Write("templates/shop.xml", R"(<object><PictureButton look="close"/><PictureButton look="button-mint"/>
        <Packs picture="pack-coins-"/><PictureButton look="button-teal"/><Image picture="hat"/></object>)");
    std::string said = project.Build();
    for (const char* part : {"StorylineNew.csv:4: error: there is no picture \"place-77\"", "\"person-1-2\"",
                             "\"chat-1-2\"", "SketchbookNew.csv:3: error: there is no picture \"3\"", "\"3_2\"",
                             "\"gold\"", "looks.json: error: there is no picture \"3_1-on\"", "\"model-1-arms-closed\"",
                             "sketch 3 is worn without its layer \"over\"", "sketch 3 is worn until 5",
                             "the model of outfit 1 doesn't wear sketch 4",
                             "shop.xml:2: error: there is no picture for look=\"button-teal\"", "picture=\"hat\""})
        CHECK_MESSAGE(said.contains(part), part, " in ", said);
    // A look or picture may also be the beginning of drawn names: button-mint is satisfied by
    // button-mint-98, and pack-coins- by pack-coins-1.
    for (const char* drawn : {"\"place-1\"", "\"close\"", "\"button-mint\"", "\"pack-coins-\""})
        CHECK(!said.contains(drawn));

    // A misspelt key has to be reported, since ignoring it would quietly lose the setting.
    project.Write("values/looks.json", R"({"1": [{"sketch": 3, "layers": ["on"], "hnad": "closed"}]})");
    CHECK(project.Build().contains("looks.json: error: LookPiece has no hnad"));
}

TEST_CASE("a text that can't be read leaves the last good one in use") {
    Project project;
    project.Write("values/values.json", "{\"Slots\": 5}");
    project.Build();
    // The missing colon makes the text unreadable. The build must then leave the earlier text in
    // place and also keep a copy of it under last-good.
    project.Write("values/values.json", "{\"Slots\" 6}");
    CHECK(project.Build().contains("values.json: error: "));
    for (const char* copy : {"values/values.json", "last-good/values/values.json"})
        CHECK(Read(project.Folder / "build/content" / copy) == "{\"Slots\": 5}");
    project.Write("values/values.json", "{\"Slots\": 6}");
    project.Build();
    // Once the text can be read again, the copy has to go.
    CHECK_FALSE(fs::exists(project.Folder / "build/content/last-good/values/values.json"));
}

TEST_CASE("the game's content has no mistakes") {
    // This test builds nothing itself and reads what the last build of the game left behind. The
    // index shows that there was one, since an absent list of faults would read as empty and pass.
    CHECK(fs::exists(OTTILIE_SOURCE "/build/content/pictures/index.txt"));
    std::string said = Read(OTTILIE_SOURCE "/build/content-cache/faults");
    CHECK_MESSAGE(!said.contains(" error: "), said);
}
