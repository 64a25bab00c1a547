/*
 * Keeps one Effect per server method, default-constructed on first use.
 */
#include "network/call.h"

#include <map>

namespace velmorine {

Effect& EffectOf(const wire::Request& request) {
    static std::map<std::string, Effect> effects;
    return effects[request.clazz + "." + request.method];
}

}
