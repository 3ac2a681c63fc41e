// Blocks or unblocks another player, after asking for confirmation, and reports the result.
#pragma once
#include <QString>

class Button;

namespace GameManager {
void AskToBlock(Button *button, const QString &allianceAcronym, const QString &userName, int userId);
void AskToUnblock(Button *button, int userId);
} // namespace GameManager
