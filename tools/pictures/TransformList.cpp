/*
 * Reads a list of SVG transform functions into one Transform. Each function is multiplied on the
 * right of the product so far: "translate(10) scale(2)" becomes Translation(10, 0) * Scaling(2,
 * 2), and the order must stay so, as the product depends on it.
 */
#include "tools/pictures/TransformList.h"

#include <stdexcept>
#include <string>
#include <vector>

#include "tools/pictures/ValueScanner.h"

namespace Pictures {

Transform ReadTransform(std::string_view text) {
  Transform transform;
  ValueScanner scanner(text);
  // Blank text leaves the default Transform. Expect also skips a comma after the closing bracket,
  // so functions may be separated by one.
  while (!scanner.IsAtEnd()) {
    const std::string_view name = scanner.ReadWord();
    scanner.Expect('(');
    std::vector<double> numbers;
    while (scanner.IsAtNumber()) numbers.push_back(scanner.ReadNumber());
    scanner.Expect(')');
    const std::size_t count = numbers.size();
    // Stands in for arguments that may be left out: y is 0 for translate but equals x for scale,
    // and rotate turns about the origin.
    const auto get = [&](std::size_t i, double missing) { return i < count ? numbers[i] : missing; };
    if (name == "translate" && (count == 1 || count == 2)) {
      transform = transform * Transform::Translation(numbers[0], get(1, 0));
    } else if (name == "scale" && (count == 1 || count == 2)) {
      transform = transform * Transform::Scaling(numbers[0], get(1, numbers[0]));
    } else if (name == "rotate" && (count == 1 || count == 3)) {
      transform = transform * Transform::Rotation(numbers[0], {get(1, 0), get(2, 0)});
    } else if (name == "skewX" && count == 1) {
      transform = transform * Transform::Skewing(numbers[0], 0);
    } else if (name == "skewY" && count == 1) {
      transform = transform * Transform::Skewing(0, numbers[0]);
    } else if (name == "matrix" && count == 6) {
      transform =
          transform * Transform{numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]};
    } else {
      // Reached for an unknown name and for a wrong count alike, so "rotate(1 2)" is reported with
      // its 2 numbers.
      throw std::invalid_argument("transform: " + std::string(name) + " with " + std::to_string(count) +
                                  " numbers is not supported");
    }
  }
  return transform;
}

}  // namespace Pictures
