#pragma once
#include "Domains/GameBoard/Views/GameManager.h"

// A view of the board scene that needs the board. It gets it when everything on it stands; elsewhere it has none.
class SetupReference : public Component {
public:
    void Created() override {
        Listen(GameManager::OnSetupReference, [this](Ref<GameManager> board) { _gameManager = board; });
    }

protected:
    Ref<GameManager> _gameManager;
};
