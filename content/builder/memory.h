#pragma once

namespace velmorine::content {

// Memory for something large, kept until that is made. All of them together take no more than a small machine can
// spare: who finds too little waits until others are done.
class Memory {
public:
    explicit Memory(int megabytes);
    ~Memory();
    Memory(const Memory&) = delete;
    bool Change(int megabytes);  // to less always; to more only if it is free

private:
    int held_;
};

}
