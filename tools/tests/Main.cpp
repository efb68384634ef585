/*
 * Runs all doctest cases, but only after engine::Renderer::LimitDriver has been called.
 */
#define DOCTEST_CONFIG_IMPLEMENT
#include "engine/draw/Renderer.h"
#include <doctest/doctest.h>

int main(int count, char** arguments) {
    engine::Renderer::LimitDriver();
    doctest::Context context(count, arguments);
    return context.run();
}
