#include "TestMain.h"
#include "core/device/DeviceRating.h"

TEST(DeviceRating, WeighsTheHardware) {
    const qorn::DeviceRating strong({.graphicsMemory = 2048,
                                     .shaderLevel = 50,
                                     .systemMemory = 3800,
                                     .processorCount = 8,
                                     .processorFrequency = 2000,
                                     .name = {},
                                     .system = {}});
    EXPECT_FLOAT_EQ(strong.GraphicsScore, 5.625f);
    EXPECT_FLOAT_EQ(strong.MemoryScore, 7.421875f);
    EXPECT_NEAR(strong.CPUScore, 9.3333, 1e-4);
    EXPECT_NEAR(strong.AverageScore, 3.73, 1e-4);
    EXPECT_EQ(strong.CurrentQualityScore, 3);

    const qorn::DeviceRating weak({.graphicsMemory = 1024,
                                   .shaderLevel = 45,
                                   .systemMemory = 1900,
                                   .processorCount = 4,
                                   .processorFrequency = 1400,
                                   .name = {},
                                   .system = {}});
    EXPECT_NEAR(weak.AverageScore, 2.1428, 1e-4);
    EXPECT_EQ(weak.CurrentQualityScore, 2);
}
