/*
 * Holds the ENGINE_CLASS entry of the park's settings class, which adds nothing to its base.
 */
#include "playsets/glimmet/ContentInfo.h"

ENGINE_CLASS(Glimmet::ContentInfo)
