#pragma once

namespace velmorine {

struct LoginTunables {
    static inline int NicknameMinLength = 2;
    static inline int NicknameMaxLength = 12;
    static inline int PasswordMinLength = 6;
    static inline int PasswordMaxLength = 20;
    static inline int TransferPasswordMinLength = 8;
    static inline int TransferPasswordMaxLength = 64;
    static inline int SequentialLoginPopupSkipTime = 3;   // seconds; the queue popup is skipped for shorter waits
    static inline int SequentialLoginMaxWaitTime = 1800;  // seconds
};

}
