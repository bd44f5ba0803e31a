/*
 * Registers a component that finds its fadable and scalable among its children.
 */
#include "playsets/quendle/menu/MenuBarItemShadow.h"

ENGINE_CLASS(Quendle::MenuBar::MenuBarItemShadow)
