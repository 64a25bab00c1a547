/*
 * Tests the geometry of lanes that spread from a vanishing point, and the angle arithmetic of
 * circular layouts.
 */
#include "play/rules/perspective.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(Perspective, LanesSpreadFromVanishingPoint) {
    Perspective2dSettings lanes{.Top = 100, .Bottom = -100, .Degree = 45, .Count = 14, .Acceleration = 2};
    for (bool isDivide : {false, true}) {
        lanes.IsDivide = isDivide, lanes.Recalculate();
        // Fourteen lines enclose 13 lanes.
        ASSERT_EQ(lanes.CenCount, 13);
        for (int i = 0; i < 14; ++i) EXPECT_NEAR(lanes.BottomPos[i].x, (2 * i - 13) * 200 / 14.f, 1e-3);
        for (int i = 0; i < 13; ++i) EXPECT_NEAR(lanes.BottomCenPos[i].x, (i - 6) * 400 / 14.f, 1e-3);
    }
    // With an acceleration of 2, half the time covers 0.5 * 0.5 = 0.25 of the way, so y falls from
    // 100 to 50.
    const auto quarterPoint = lanes.SampleTopToBottomCen(12, lanes.ToAcceleration(0.5f));
    EXPECT_NEAR(quarterPoint.x, 2400 / 14.f / 4, 1e-3);
    EXPECT_NEAR(quarterPoint.y, 50, 1e-3);
    EXPECT_EQ(lanes.ToAcceleration(-0.01f), 0);

    lanes.Count = 5, lanes.IsDivide = false, lanes.Recalculate();
    const float expectedX[] = {-500 / 3.f, -200 / 3.f, 0, 200 / 3.f, 500 / 3.f};
    for (int i = 0; i < 5; ++i) EXPECT_NEAR(lanes.BottomPos[i].x, expectedX[i], 1e-3);

    // The tangent of 90 degrees has no finite value, so no lanes can be laid out.
    lanes.Degree = 90, lanes.Recalculate();
    EXPECT_FALSE(lanes.IsEnabled());
}

TEST(Perspective, AnglesWrapAround) {
    using Sphere = Perspective2dSphereSettings;
    EXPECT_EQ(Sphere::NormalizeDegree(-30), 330);
    EXPECT_EQ(Sphere::NormalizeDegree(725), 5);
    // Interpolation follows rising angles: 350 to 10 crosses 0, while 10 to 350 goes the long way
    // through 180.
    EXPECT_EQ(Sphere::LerpDegree(350, 10, 0.5f), 0);
    EXPECT_EQ(Sphere::LerpDegree(10, 350, 0.5f), 180);

    Sphere sphere{.Center = {10, 0}, .Radius = 5, .Degrees = {}};
    sphere.Recalculate();
    // An empty list is filled with one default angle.
    ASSERT_EQ(sphere.Count(), 1);
    EXPECT_NEAR(sphere.Degrees[0].PosCenter.x, 5, 1e-4);
}

}
