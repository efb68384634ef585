#pragma once

std::string NewGuid(); // returns 36 random characters in lower case
