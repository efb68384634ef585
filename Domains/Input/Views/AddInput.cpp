/*
 * Registers one InputService under both interfaces, so that they share its state.
 */
#include "Domains/Input/InputService.h"

void AddInput(Services& services) { services.Add<InputService, IInputService, IInputIdleTimer>(); }
