#include "playsets/quendle/menu/MenuBarPageContainer.h"

ENGINE_CLASS(Quendle::MenuBar::MenuBarPageContainer)
