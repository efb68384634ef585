#pragma once
#include "Domains/Data/Location/ViewServices.h"
#include "Domains/Location/ViewLocationService.h"

using ViewTagService = ViewLocationService<UiTagType, Ref<IViewContainer>>;
using ViewAnchorService = ViewLocationService<ViewAnchorType, std::optional<Vec2>>;
using ViewParticlesService = ViewLocationService<ViewParticleType, Ref<Particles>>;
