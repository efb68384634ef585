#pragma once

// The random numbers for all choices and shuffles of the game, on any thread. The generator gets a new seed after every
// 10,000 numbers. Use a separate Random for everything that must repeat.
class RandomUtils {
public:
    static int Next();
    static int Next(int maxValue); // 0 up to, not including, the largest; 0 for 0
    static int Next(int minValue, int maxValue);
    static double NextDouble(); // 0 up to, not including, 1
    static float NextFloat(float maxValue) { return NextFloat(0, maxValue); }
    static float NextFloat(float minValue, float maxValue) {
        return minValue + (maxValue - minValue) * float(NextDouble());
    }
    static int GetUsageCount(); // how many numbers were drawn since the last new seed

    // With a generator of the caller.
    static double RandomDouble(Random& random, double minValue, double maxValue) {
        return minValue + (maxValue - minValue) * random.NextDouble();
    }
    static float RandomFloat(Random& random, float minValue, float maxValue) {
        return float(RandomDouble(random, double(minValue), double(maxValue)));
    }
    static Decimal RandomDecimal(Random& random, Decimal minValue, Decimal maxValue) {
        return Decimal::FromDouble(RandomDouble(random, minValue.ToDouble(), maxValue.ToDouble()));
    }
    static bool RandomBool(Random& random, float chance) { return random.NextDouble() <= double(chance); }
    static int RandomInt(Random& random, int minValue, int maxValue) { return random.Next(minValue, maxValue); }
    static Int2 RandomInt2(Random& random, Int2 minValue, Int2 maxValue);
    static Int2 RandomInt2(Random& random, int maxValue) { return RandomInt2(random, {}, {maxValue, maxValue}); }
    static std::string RandomString(Random& random, int length); // makes a text of capitals and digits
};
