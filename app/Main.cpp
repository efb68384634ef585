#include <cstdio>

int main() {
    std::puts("Studio Ottilie");
    return 0;
}
