/*
 * Numbers the kinds of things to pack and pairs each number with its name as text. Clothing and
 * accessories have separate ranges, so there is room to add clothing without moving the
 * accessories. The enum and the table of names below it are kept by hand and have to change
 * together. A PackableObject holds one of these values in its ObjectType field.
 */
#pragma once

#include "engine/core/Fields.h"

namespace Kestrow::Packing {

// The kinds of things to pack. The clothesline never shows two of one kind.
enum class PackableObjectType {
  // A PackableObject has this value until its field is set.
  Unknown = 0,
  // The kinds that follow count up from here, so one put in the middle would shift the numbers of
  // those after it.
  ClothingBathingSuit = 1,
  ClothingDress,
  ClothingJacket,
  ClothingPants,
  ClothingShorts,
  ClothingSocks,
  ClothingUnderwear,
  ClothingMittens,
  ClothingPyjamas,
  ClothingScarf,
  ClothingShirt,
  // Has the value 12. New clothing can follow here, with 13 to 49 still free.
  ClothingSweater,
  // Starts a range of its own, which counts up in the same way: the ball is 51, the balloon 52.
  AccessoryApple = 50,
  AccessoryBall,
  AccessoryBalloon,
  AccessoryBear,
  AccessoryBoot,
  AccessoryCake,
  AccessoryCamera,
  AccessoryCheese,
  AccessoryCowboyHat,
  AccessoryFishBowl,
  AccessoryFlippers,
  AccessoryMap,
  AccessoryPlant,
  AccessoryPoolToy,
  AccessorySunblock,
  AccessorySunglasses,
  AccessorySunhat,
  AccessoryToast,
  AccessoryToothbrush,
  // Has the value 69, and a new accessory can follow it without changing the others.
  AccessoryYarn,
};

}  // namespace Kestrow::Packing

// It stands outside the namespace above because a specialization has to be declared in a namespace
// that encloses its template. It is in the header so that code which uses the enum also sees its
// names, before anything could instantiate the general template for it.
template <>
struct Engine::EnumNames<Kestrow::Packing::PackableObjectType> {
  using E = Kestrow::Packing::PackableObjectType;
  // Each text repeats its enumerator letter for letter. The compiler does not notice a kind that
  // is left out here, so a new one needs a line in both places.
  static constexpr std::pair<std::string_view, E> Values[] = {{"Unknown", E::Unknown},
                                                              {"ClothingBathingSuit", E::ClothingBathingSuit},
                                                              {"ClothingDress", E::ClothingDress},
                                                              {"ClothingJacket", E::ClothingJacket},
                                                              {"ClothingPants", E::ClothingPants},
                                                              {"ClothingShorts", E::ClothingShorts},
                                                              {"ClothingSocks", E::ClothingSocks},
                                                              {"ClothingUnderwear", E::ClothingUnderwear},
                                                              {"ClothingMittens", E::ClothingMittens},
                                                              {"ClothingPyjamas", E::ClothingPyjamas},
                                                              {"ClothingScarf", E::ClothingScarf},
                                                              {"ClothingShirt", E::ClothingShirt},
                                                              {"ClothingSweater", E::ClothingSweater},
                                                              {"AccessoryApple", E::AccessoryApple},
                                                              {"AccessoryBall", E::AccessoryBall},
                                                              {"AccessoryBalloon", E::AccessoryBalloon},
                                                              {"AccessoryBear", E::AccessoryBear},
                                                              {"AccessoryBoot", E::AccessoryBoot},
                                                              {"AccessoryCake", E::AccessoryCake},
                                                              {"AccessoryCamera", E::AccessoryCamera},
                                                              {"AccessoryCheese", E::AccessoryCheese},
                                                              {"AccessoryCowboyHat", E::AccessoryCowboyHat},
                                                              {"AccessoryFishBowl", E::AccessoryFishBowl},
                                                              {"AccessoryFlippers", E::AccessoryFlippers},
                                                              {"AccessoryMap", E::AccessoryMap},
                                                              {"AccessoryPlant", E::AccessoryPlant},
                                                              {"AccessoryPoolToy", E::AccessoryPoolToy},
                                                              {"AccessorySunblock", E::AccessorySunblock},
                                                              {"AccessorySunglasses", E::AccessorySunglasses},
                                                              {"AccessorySunhat", E::AccessorySunhat},
                                                              {"AccessoryToast", E::AccessoryToast},
                                                              {"AccessoryToothbrush", E::AccessoryToothbrush},
                                                              {"AccessoryYarn", E::AccessoryYarn}};
};
