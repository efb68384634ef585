/*
 * Registers the component; all its behaviour is in the header.
 */
#include "Domains/Data/Widgets/ForceUIRebuild.h"

COMPONENT(ForceUIRebuild)
