#pragma once

#include <string>

#include "walks/proofs/Trail.h"
#include "walks/proofs/Wording.h"

namespace vexmo::walks {

class Walk;

// Plays an English walk in another language, for its pictures: each is also taken on a tablet, and what is amiss with
// their texts is printed. See tools/contact-sheets.
class Proofs {
 public:
  Proofs(Walk& walk, const std::string& language);
  Proofs(const Proofs&) = delete;
  Proofs& operator=(const Proofs&) = delete;
  ~Proofs();

 private:
  void LeaveTrail();
  void FollowTrail();
  void Take(const std::string& name) const;

  Walk& _walk;
  Wording _wording;
  Trail _trail;  // beside the folder of the pictures
};

}  // namespace vexmo::walks
