#include "Domains/Data/Core/IVersion.h"
#include "engine/scene/Widgets/Label.h"

namespace {

class VersionText : public Component {
    void Start() override { _versionText->SetText(_versionData->GetFullVersion()); }
    Inject<IVersion> _versionData;
    Ref<Label> _versionText;
    DESIGN(Component, _versionText)
};

} // namespace

COMPONENT(VersionText)
