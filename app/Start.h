#pragma once

// The way from an empty window to the game: values, sheets, the saved state, then the first scene. Empty: the board.
// Fails when the game cannot begin.
Task<> StartGame(std::string scene);
