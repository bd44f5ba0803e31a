#pragma once

namespace Quendle::Citizens {

class CitizenAcceptor;

// Something that may have a door.
class ICitizenAcceptor {
 public:
  virtual ~ICitizenAcceptor() = default;
  // Null without one.
  virtual CitizenAcceptor* GetCitizenAcceptor() const = 0;
};

}  // namespace Quendle::Citizens
