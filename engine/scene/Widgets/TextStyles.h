#pragma once

namespace engine {

// Reads texts/styles.xml from the content folder. A fault names line and value; the other styles are there all the
// same.
void LoadTextStyles();

} // namespace engine
