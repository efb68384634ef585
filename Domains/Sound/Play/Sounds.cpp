#include "engine/sound/SoundPlayer.h"
#include "tools/play/Commands.h"

static PlayQuestion music("music", "TRACK: fails unless this music plays", [](PlayCall& call) {
    std::string wanted = call.Word(), track = Inject<SoundPlayer>()->Track();
    if (track != wanted) throw PlayFault("the music is " + (track.empty() ? "off" : track));
});
