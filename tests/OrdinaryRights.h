#pragma once

#include <linux/capability.h>
#include <linux/securebits.h>
#include <sys/prctl.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <array>

namespace Engine::Testing {

// Root may read and write every file. Until the end of the scope, the permissions of files hold for root as
// well: for this thread, and for those that it starts meanwhile. It stays the same user, as a container may
// have no other.
class OrdinaryRights {
 public:
  OrdinaryRights() {
    // Without this, access() would still answer for a root with all its capabilities.
    prctl(PR_SET_SECUREBITS, m_SecureBits | SECBIT_NO_SETUID_FIXUP);
    syscall(SYS_capget, &m_Header, m_Before.data());
    auto none = m_Before;
    for (__user_cap_data_struct& part : none) part.effective = 0;
    syscall(SYS_capset, &m_Header, none.data());
  }
  ~OrdinaryRights() {
    syscall(SYS_capset, &m_Header, m_Before.data());
    prctl(PR_SET_SECUREBITS, m_SecureBits);
  }
  OrdinaryRights(const OrdinaryRights&) = delete;
  OrdinaryRights& operator=(const OrdinaryRights&) = delete;

 private:
  const int m_SecureBits = prctl(PR_GET_SECUREBITS);
  __user_cap_header_struct m_Header{_LINUX_CAPABILITY_VERSION_3, 0};
  std::array<__user_cap_data_struct, _LINUX_CAPABILITY_U32S_3> m_Before{};
};

}  // namespace Engine::Testing
