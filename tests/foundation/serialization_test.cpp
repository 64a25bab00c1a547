/*
 * Covers two storage forms: a map written to JSON as parallel lists of keys and values, and a list
 * of integers packed into bytes and encoded as Base64. Damaged input must give partial or empty
 * results instead of errors.
 */
#include "foundation/text/serialization.h"

#include "foundation/json.h"
#include "foundation/text/base64.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace velmorine {

TEST(Serialization, StoresMapsAsTwoLists) {
    Serialization<int, int> output(std::map<int, int>{{3, 1}, {5, 0}}), input;
    EXPECT_EQ(WriteJson(ValueOf(output)).dump(), R"({"keys":[3,5],"values":[1,0]})");
    std::string faults;
    // The later of two equal keys wins, so 3 maps to 2, and 5 is dropped because no value is left
    // for it.
    EXPECT_TRUE(ParseJson(ValueOf(input), R"({"keys":[3,3,5],"values":[1,2]})", faults));
    EXPECT_EQ(input.ToDictionary(), (std::map<int, int>{{3, 2}}));
}

TEST(Serialization, StoresNumbersAsText) {
    using namespace MiscUtility;
    for (std::vector<int32_t> numbers :
         {std::vector<int32_t>(), {0}, {1, -2, INT32_MAX}, std::vector<int32_t>(1000, 7)})
        EXPECT_EQ(Deserialize(Serialize(numbers)), numbers);
    const std::string bytes = *Base64::Decode(Serialize({1, 2, 3}));
    EXPECT_EQ(bytes.size(), 256u);
    // Stops at the last byte that is not zero, since shorter prefixes lack at least that byte.
    for (size_t length = 0; length < bytes.find_last_not_of('\0') + 1; ++length)  // data that ends too early
        EXPECT_EQ(Deserialize(Base64::Encode(bytes.substr(0, length))), std::vector<int32_t>()) << length;
    for (size_t index = 0; index < bytes.size(); ++index) {  // a corrupt byte must not cause reads past the end
        std::string damagedBytes = bytes;
        damagedBytes[index] = '\xFF';
        // Any result is accepted here; the call only has to return.
        Deserialize(Base64::Encode(damagedBytes));
    }
    EXPECT_TRUE(Deserialize("no Base64").empty());
    EXPECT_EQ(ReplaceURL("XXXXXX/XXXOSXXX/XXXXXX", "ko"), "ko/a/ko");
}

}
