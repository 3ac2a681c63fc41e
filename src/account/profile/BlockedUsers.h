// Asks for confirmation, then blocks or unblocks another player and reports any failure.
#pragma once
#include <QString>

class Button;

namespace GameManager {
void AskToBlock(Button *button, const QString &allianceAcronym, const QString &userName, int userId);
void AskToUnblock(Button *button, int userId);
} // namespace GameManager
