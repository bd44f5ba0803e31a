/*
 * Names ViewController to the engine; the header holds its code.
 */
#include "playsets/quendle/views/ViewController.h"

ENGINE_CLASS(Quendle::Components::ViewController)
