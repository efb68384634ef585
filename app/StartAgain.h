#pragma once

// Replaces this process by a new one with the same options and the given ones. Options that only say why this process
// was started are left out.
[[noreturn]] void StartAgain(const std::vector<std::string>& more = {});
