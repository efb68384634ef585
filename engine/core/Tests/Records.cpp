ENUM(Mood, Calm, Happy AS("in high spirits"), Furious = 7, Tired)

struct Visit {
    uint32_t Coins = 0;
    bool Bought = false;
    FIELDS(Coins AS("c"), Bought)
    bool operator==(const Visit&) const = default;
};

struct Guest {
    std::string PlayerId = "nobody";
    int32_t Age = 30;
    Mood Humour = Mood::Happy;
    std::optional<std::string> Nickname;
    std::optional<int32_t> Seat;
    Protected<int32_t> Gems = 5;
    Stack<Protected<int32_t>> Pile;
    std::map<Mood, Visit> Visits;
    std::set<int32_t> Ranks;
    std::vector<Visit> Log;
    Shared<Visit> Current;
    Decimal Price;
    DateTime Since;
    IntPair Pair;
    Int2 Cell;
    float Speed = 1.5f;
    bool Greeted = false;
    FIELDS(PlayerId AS("pid"), Age, Humour AS("h"), Nickname, Seat, Gems, Pile, Visits, Ranks, Log, Current, Price,
           Since, Pair, Cell, Speed, Greeted MEMORY_ONLY)
    bool operator==(const Guest&) const = default;
};

// The same record in an older version of the game.
struct OldGuest {
    std::string PlayerId;
    FIELDS(PlayerId)
};

static Guest SomeGuest() {
    Guest guest{"g-1", 41, Mood::Tired, "Bé", 3, 900, {{1, 2, 3}}, {{Mood::Calm, {7, true}}}, {5, 2}, {{1, false}}};
    guest.Current = std::make_shared<Visit>(Visit{9, true});
    Decimal::Parse("4.990", guest.Price);
    DateTime::Parse("2024-01-01T00:00:00Z", guest.Since);
    guest.Pair = {3, 4};
    guest.Cell = {6, 7};
    return guest;
}

static std::string Hex(std::string_view bytes) {
    std::string hex;
    char digits[4];
    for (unsigned char c : bytes) {
        std::snprintf(digits, sizeof digits, hex.empty() ? "%02X" : " %02X", c);
        hex += digits;
    }
    return hex;
}

TEST_CASE("saved values have exactly these bytes") {
    CHECK(Hex(ToBytes(std::string("abc"))) == "FC FF FF FF 03 00 00 00 61 62 63");
    CHECK(Hex(ToBytes(std::string("é"))) == "FD FF FF FF 01 00 00 00 C3 A9");
    CHECK(Hex(ToBytes(std::string())) == "00 00 00 00");
    CHECK(Hex(ToBytes(std::optional<std::string>())) == "FF FF FF FF");
    CHECK(Hex(ToBytes(std::optional<Visit>())) == "FF");
    CHECK(Hex(ToBytes(Shared<Visit>())) == "FF");
    CHECK(Hex(ToBytes(Visit{7, true})) == "02 07 00 00 00 01");
    CHECK(Hex(ToBytes(IntPair(3, 4))) == "02 03 00 00 00 04 00 00 00");
    CHECK(Hex(ToBytes(SomeGuest().Since)) == "00 C0 00 99 5C 0A DC 48");
    CHECK(Hex(ToBytes(SomeGuest().Pile)) == "03 00 00 00 01 00 00 00 02 00 00 00 03 00 00 00");
    CHECK(Hex(ToBytes(std::optional<int32_t>(84))) == "01 00 00 00 54 00 00 00");
    CHECK(Hex(ToBytes(SomeGuest().Price)) == "00 00 03 00 00 00 00 00 7E 13 00 00 00 00 00 00");
    CHECK(ToBytes(std::map<Mood, Protected<uint32_t>>{{Mood::Calm, 1}}).size() == 4 + 20);
    CHECK(ToBytes(Protected<float>()).size() == 20);
    CHECK(ToBytes(Protected<int64_t>()).size() == 32);
}

TEST_CASE("a record survives bytes and JSON") {
    auto guest = SomeGuest();
    CHECK(FromBytes<Guest>(ToBytes(guest)) == guest);
    Guest read;
    CHECK(FromJson(ToJson(guest), read));
    CHECK(read == guest);
    CHECK(ToJson(guest.Pile) == "[3,2,1]");
    CHECK(ToJson(guest.Visits) == R"({"0":{"c":7,"Bought":true}})"); // a member may get another name
    CHECK(FromJson(R"({"Visits": {"Calm": {"c": 7, "Bought": true}}})", read));
    CHECK(read == guest);

    guest.Greeted = true; // not saved
    CHECK_FALSE(FromBytes<Guest>(ToBytes(guest)).Greeted);
}

TEST_CASE("members missing from older bytes are zero, bytes of a newer game are refused") {
    auto old = FromBytes<Guest>(ToBytes(OldGuest{"g-1"}));
    CHECK(old.PlayerId == "g-1");
    CHECK(old.Age == 0);
    CHECK(old.Humour == Mood::Calm);
    CHECK(old.Gems == 0);
    CHECK_THROWS_WITH_AS(FromBytes<OldGuest>(ToBytes(Guest())), "OldGuest has 1 members, the data has 16", FormatError);
    CHECK_THROWS_AS(FromBytes<IntPair>(std::string("\1\3\0\0\0", 5)), FormatError);
    CHECK_THROWS_AS(FromBytes<OldGuest>("\xfa"), FormatError);
}

TEST_CASE("a save kept as text follows the rules of saved bytes") {
    CHECK(FromSavedJson<Guest>(ToJson(SomeGuest())) == SomeGuest());
    CHECK(FromSavedJson<Guest>(ToJson(OldGuest{"g-1"})) == FromBytes<Guest>(ToBytes(OldGuest{"g-1"})));
    CHECK_THROWS_WITH_AS(FromSavedJson<OldGuest>(ToJson(Guest())), "OldGuest has no pid in this game", FormatError);
}

TEST_CASE("damaged bytes are refused without harm") {
    auto bytes = ToBytes(SomeGuest());
    uint32_t random = 7;
    int refused = 0;
    for (int i = 0; i < 20000; ++i) {
        auto damaged = bytes.substr(0, i % 4 ? bytes.size() : random % bytes.size());
        for (int k = 0; k < 3 && !damaged.empty(); ++k) {
            random = random * 1664525 + 1013904223;
            damaged[(random >> 8) % damaged.size()] = char(random >> 24);
        }
        try {
            FromBytes<Guest>(damaged);
        } catch (const FormatError&) { ++refused; }
    }
    CHECK(refused > 5000);
}

TEST_CASE("texts in an older format can be read") {
    CHECK(FromBytes<std::string>(std::string("\3\0\0\0a\0\x3d\xd8\x97\xdc", 10)) == "a💗");
}

TEST_CASE("JSON names are read before own names, in any letter case") {
    Guest guest;
    CHECK(FromJson(R"({"PLAYERID": "late", "H": "IN HIGH SPIRITS", "age": 5.0})", guest));
    CHECK(guest.PlayerId == "late");
    CHECK(guest.Humour == Mood::Happy);
    CHECK(guest.Age == 5);
    CHECK(FromJson(R"({"PlayerId": "own", "PID": "short", "playerid": "own"})", guest));
    CHECK(guest.PlayerId == "short");
}

TEST_CASE("what does not fit stays as it was and is reported") {
    auto guest = SomeGuest();
    std::vector<std::string> faults;
    CHECK_FALSE(
        FromJson(R"({"Age": "old", "h": 4294967297, "Ranks": [1, "x"], "Speed": 2, "Visits": {"Calm": {"c": -1}}})",
                 guest, &faults));
    CHECK(guest.Age == 41);
    CHECK(guest.Ranks == std::set<int32_t>{2, 5});
    CHECK(guest.Speed == 2);
    CHECK(guest.Humour == Mood::Tired);
    CHECK(faults == std::vector<std::string>{"Guest.Age cannot take \"old\"", "Guest.Humour cannot take 4294967297",
                                             "Guest.Ranks cannot take a list", "Visit.Coins cannot take -1"});
    faults.clear();
    CHECK_FALSE(FromJson("{\"Age\": 1,\n \"Speed\" 2}", guest, &faults));
    CHECK(faults == std::vector<std::string>{"JSON, line 2, column 10: ':' is missing"});
}

TEST_CASE("broken JSON is refused, whole JSON is not") {
    for (auto text : {"", "{", "[1,]", "[1 2]", "{\"a\"}", "tru", "\"a", "\"\\u12\"", "1 1", "-", "{1:2}"})
        CHECK_THROWS_AS(JsonDocument{text}, FormatError);
    CHECK_THROWS_AS(JsonDocument{std::string(100'000, '[')}, FormatError);
    JsonDocument document(R"( {"a\n": [1, -2.5e1, "\u00e9\ud83d\udc97\/"], "b": null} )");
    std::string seen;
    for (auto [name, value] : document.Root()) {
        seen += std::string(name) + value.Preview() + ";";
        for (auto [none, element] : value) seen += element.Preview() + ";";
    }
    CHECK(seen == "a\na list;1;-25.000000;\"é💗/\";bnull;");
}

TEST_CASE("decimals are exact") {
    auto decimal = [](const char* text) {
        Decimal value;
        CHECK(Decimal::Parse(text, value));
        return value;
    };
    CHECK(decimal("4.99") == decimal("4.990"));
    CHECK((decimal("4.99") * Decimal(100)).Text() == "499.00");
    CHECK((decimal("0.1") + decimal("0.2")).Text() == "0.3");
    CHECK(decimal("-0.05").Text() == "-0.05");
    CHECK(decimal("79228162514264337593543950335") > decimal("0.0000000000000000000000000001"));
    CHECK(Decimal::FromDouble(4.99).Text() == "4.99");
    CHECK(decimal("-12.5").Hundredth().Text() == "-0.125");
    Decimal untouched = 3;
    for (auto text : {"", ".", "1,5", "1.2.3", "1e5", "99999999999999999999999999999999"})
        CHECK_FALSE(Decimal::Parse(text, untouched));
    CHECK(untouched == Decimal(3));
}

TEST_CASE("moments are read and written as ISO 8601") {
    struct {
        const char *Text, *Again;
        int64_t Ms;
    } cases[] = {{"2024-02-29T23:59:59.5Z", "2024-02-29T23:59:59.5Z", 1709251199500},
                 {"2024-03-01T01:30:00+02:00", "2024-02-29T23:30:00Z", 1709249400000},
                 {"1969-12-31T23:59:59.999Z", "1969-12-31T23:59:59.999Z", -1},
                 {"2024-03-01", "2024-03-01T00:00:00", 1709251200000}};
    for (auto& [text, again, ms] : cases) {
        DateTime moment;
        CHECK(DateTime::Parse(text, moment));
        CHECK(moment.Text() == again);
        CHECK(moment.UnixMs() == ms);
    }
    DateTime moment;
    for (auto text : {"", "2024-02-30", "2024-1-01", "2024-01-01T25:00:00Z", "2024-01-01T00:00:00Zx"})
        CHECK_FALSE(DateTime::Parse(text, moment));
    CHECK(FromJson(R"({"seconds": 0, "nanoseconds": 1500})", moment));
    CHECK(moment.Ticks() == DateTime::UnixEpoch + 15);
}

TEST_CASE("colours in both notations") {
    Color color;
    for (auto [text, expected] : std::initializer_list<std::pair<const char*, Color>>{{"FF0080", {255, 0, 128, 255}},
                                                                                      {"#ff008040", {255, 0, 128, 64}},
                                                                                      {"#F08", {255, 0, 136, 255}},
                                                                                      {"f084", {255, 0, 136, 68}}}) {
        CHECK(ParseColor(text, color));
        CHECK(color == expected);
    }
    for (auto text : {"", "#", "12345", "red", "123456789", "-12345"}) CHECK_FALSE(ParseColor(text, color));
    CHECK(ToJson(Color{255, 0, 0, 255}) == "\"FF0000FF\"");
}
