/*
 * Holds only the class entry of settings that add nothing to their base.
 */
#include "playsets/quendle/ContentInfo.h"

ENGINE_CLASS(quendle::ContentInfo)
