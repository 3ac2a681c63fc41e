// Blocking another player, and letting them write again. The player is asked before, and told of the outcome.
#pragma once
#include <QString>

class Button;

namespace GameManager {
void AskToBlock(Button *button, const QString &allianceAcronym, const QString &userName, int userId);
void AskToUnblock(Button *button, int userId);
} // namespace GameManager
