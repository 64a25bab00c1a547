/*
 * Checks random numbers, weighted choices and geometry with small hand-calculated values. Both
 * generator variants run through the same steps. Only the test of the weights is statistical, so
 * it allows a tolerance.
 */
#include "foundation/math/math_helper.h"
#include "foundation/math/probability.h"
#include "foundation/math/random.h"

#include <gtest/gtest.h>

namespace velmorine {

using namespace SystemExtension;

TEST(Random, RepeatsNumbersForSameSeed) {
    for (auto [seed, range] : {std::pair{&RandomSeed, &RandomRange}, {&RandomSeedSafe, &RandomRangeSafe}}) {
        const auto draw = [&] { return std::vector{range(0, 1000), range(0, 1000), range(0, 1000)}; };
        seed(5);
        const auto first = draw();
        EXPECT_NE(draw(), first);
        seed(5);
        EXPECT_EQ(draw(), first);
        EXPECT_EQ(range(5, 5), 5);
        EXPECT_THROW(range(5, 4), std::out_of_range);
    }
}

TEST(Probability, ChoosesByWeight) {
    Probability probability;
    EXPECT_EQ(probability.CreateProbability(), -1);
    probability.PushProbability(std::vector{0, 0});
    EXPECT_EQ(probability.CreateProbability(), 1);
    // Clears the two old weights. If they stayed, the index could reach 4 and overrun `counts`.
    probability.Init();
    probability.PushProbability(std::vector{10, 0, 30});
    int counts[3] = {};
    for (int i = 0; i < 4000; ++i) ++counts[probability.CreateProbability()];
    EXPECT_EQ(counts[1], 0);
    // A weight of 10 out of 40 gives 1000 of 4000 draws on average. The standard deviation is
    // about 27, so 200 leaves ample room.
    EXPECT_NEAR(counts[0], 1000, 200);
}

TEST(MathHelper, CalculatesMovementsAndAngles) {
    using namespace MathHelper;
    EXPECT_FLOAT_EQ(CalculateATS(10, 10, 2, 0.5f, 0.25f), 0.25f);
    EXPECT_FLOAT_EQ(CalculateATS(10.5, 10, 2, 0.5f, 0.25f), 0.375f);
    EXPECT_FLOAT_EQ(CalculateATS(99, 10, 2, 0.5f, 0.25f), 0.5f);
    // The result is capped by the fourth argument, here 0, and a zero third argument doesn't spoil
    // it.
    EXPECT_FLOAT_EQ(CalculateATS(10, 10, 0, 0, 0.25f), 0);
    // The shorter overload takes the current time from `RealTime`, so 10.5 gives the same 0.375 as
    // above.
    const auto clock = std::exchange(RealTime, [] { return 10.5; });
    EXPECT_FLOAT_EQ(CalculateATS(10, 2, 0.5f, 0.25f), 0.375f);
    EXPECT_FLOAT_EQ(CalculateATS(11, 2, 0.5f, 0.25f), 0.25f);  // the start time is in the future
    RealTime = clock;
    EXPECT_EQ(Translate({0, 0}, {4, -8}, 0.25f), Point2f(1, -2));
    EXPECT_EQ(Translate4Fixed({0, 0}, {10, 0}, 3, false), Point2f(3, 0));
    EXPECT_EQ(Translate4Fixed({0, 0}, {0, -10}, 3, false), Point2f(0, -3));
    // The target is nearer than the step of 3, so the movement ends there instead of overshooting.
    EXPECT_EQ(Translate4Fixed({0, 0}, {2, 0}, 3, false), Point2f(2, 0));
    EXPECT_FLOAT_EQ(DirToAngle({1, 0}), 90);
    EXPECT_FLOAT_EQ(DirToAngle({0, -1}), 180);
    EXPECT_EQ(ToPositiveAngle(370), 10);
    EXPECT_EQ(ToPositiveAngle(-30), 330);
    // The range from 350 to 10 passes through 0, so it contains 355 and 5 but not 180.
    EXPECT_TRUE(ContainsAngle(350, 10, 5) && ContainsAngle(350, 10, 355) && !ContainsAngle(350, 10, 180));
    // The conversion cuts toward zero; rounding down would turn -1.9 into -2.
    EXPECT_EQ(Point2f::ToPoint2({1.9f, -1.9f}).ToString(), "{x:1, y:-1}");
}

}
