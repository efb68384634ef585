TEST_CASE("the inverse of a placement undoes it") {
    auto place = Affine::Place({3, -2}, 30, {2, 0.5f});
    auto back = place.Inverse()(place({7, 4}));
    CHECK(back.X == doctest::Approx(7));
    CHECK(back.Y == doctest::Approx(4));
}
