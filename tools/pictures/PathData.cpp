/*
 * Reads path data command by command and replays it on the pen. A letter sets the command, and
 * numbers without a new letter repeat it. Between commands it keeps the last kind and control
 * point, which smooth curves need, while the position comes from the pen.
 */
#include "tools/pictures/PathData.h"

#include <stdexcept>
#include <string>

#include "tools/pictures/ValueScanner.h"

namespace Pictures {

void DrawPathData(std::string_view data, OutlineBuilder& pen) {
  ValueScanner scanner(data);
  char command = 0;
  char previousKind = 0;
  Point control;  // of the last curve; smooth curves (S, T) go on from its mirror image

  while (!scanner.IsAtEnd()) {
    if (!scanner.IsAtNumber()) {
      const bool isFirst = command == 0;
      command = scanner.ReadCharacter();
      if (isFirst && command != 'M' && command != 'm')
        throw std::invalid_argument("path data must start with M");
    } else if (command == 0 || command == 'Z' || command == 'z') {
      // Closing reads no numbers, so repeating it here would never get past them.
      throw std::invalid_argument("path data has numbers without a command");
    }
    // Lower-case letters come after the upper-case ones in ASCII.
    const bool isRelative = command >= 'a';
    const char kind = isRelative ? static_cast<char>(command - 'a' + 'A') : command;
    // Taken once for each command, so all points of a relative curve count from its start, not
    // from one another.
    const Point from = pen.GetPosition();
    const Point base = isRelative ? from : Point{};
    const auto readPoint = [&] {
      const double x = scanner.ReadNumber();
      return base + Point{x, scanner.ReadNumber()};
    };
    const auto mirrorControl = [&](char curve, char smoothCurve) {
      // From (10, 0), a control point at (8, 3) gives (12, -3). After another kind of command, the
      // current point serves instead.
      return previousKind == curve || previousKind == smoothCurve ? from * 2 - control : from;
    };

    switch (kind) {
      case 'M':
        pen.MoveTo(readPoint());
        command = isRelative ? 'l' : 'L';  // further points are lines
        break;
      case 'L':
        pen.LineTo(readPoint());
        break;
      case 'H':
        // The base is 0 for absolute commands, but the other coordinate must come from the pen
        // either way.
        pen.LineTo({base.X + scanner.ReadNumber(), from.Y});
        break;
      case 'V':
        pen.LineTo({from.X, base.Y + scanner.ReadNumber()});
        break;
      case 'C':
      case 'S': {
        const Point first = kind == 'C' ? readPoint() : mirrorControl('C', 'S');
        // Only now, as the mirroring above still needs the old control point.
        control = readPoint();
        pen.CubicTo(first, control, readPoint());
        break;
      }
      case 'Q':
      case 'T':
        // A mirrored point is stored too, so a run of T commands goes on from it.
        control = kind == 'Q' ? readPoint() : mirrorControl('Q', 'T');
        pen.QuadraticTo(control, readPoint());
        break;
      case 'A': {
        // Read one by one, since C++ does not fix the order in which arguments are evaluated.
        const double radiusX = scanner.ReadNumber();
        const double radiusY = scanner.ReadNumber();
        const double rotation = scanner.ReadNumber();
        const bool isLarge = scanner.ReadFlag();
        const bool isClockwise = scanner.ReadFlag();
        pen.ArcTo({radiusX, radiusY}, rotation, isLarge, isClockwise, readPoint());
        break;
      }
      case 'Z':
        pen.Close();
        break;
      default:
        throw std::invalid_argument("path data has the unknown command '" + std::string(1, command) + "'");
    }
    previousKind = kind;
  }
}

}  // namespace Pictures
