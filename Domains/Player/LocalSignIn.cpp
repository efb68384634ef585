#include "Domains/Player/LocalSignIn.h"
#include "engine/core/Preferences.h"

static std::string NewName() { // like 7K2M-QT41-9FQX; letters that look like digits are missing
    static constexpr std::string_view letters = "0123456789ABCDEFGHJKMNPQRSTVWXYZ";
    Random random;
    std::string name;
    for (int i = 0; i < 12; ++i) {
        if (i && i % 4 == 0) name += '-';
        name += letters[size_t(random.Next(int(letters.size())))];
    }
    return name;
}

Task<> LocalSignIn::Prepare(Progress) {
    static constexpr const char* Key = "player_id";
    auto& preferences = Preferences::Secret();
    if (!preferences.Has(Key)) preferences.Set(Key, NewName()); // kept with the first save of the game
    _playerDataLoader->SetPlayerId(preferences.Text(Key));
    co_return;
}
