#pragma once
#include "Domains/GameBoard/Views/GameManager.h"

// A view that needs the board. It gets _gameManager when the board is set up. In other scenes, there is none.
class SetupReference : public Component {
public:
    void Created() override {
        Listen(GameManager::OnSetupReference, [this](Ref<GameManager> board) { _gameManager = board; });
    }

protected:
    Ref<GameManager> _gameManager;
};
