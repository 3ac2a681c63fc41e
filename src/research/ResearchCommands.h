// Commands of the university. New levels and the running research arrive by pushes.
#pragma once
#include <QString>

class Button;

namespace GameManager {

// The button shows a spinner until the reply.
void StartResearch(int researchType, int level, Button *button); // then returns to the university
void StartInstantResearch(int researchType, int level, int goldCost, Button *button);

// Announces what has been learnt, above all if it opens something new. The notice begins with the text, unless empty.
void CelebrateResearch(int researchType, int level, const QString &text = {});
bool CelebrateNewTroops(int researchType); // false if it opens none, or only those that players get within days
// Announces troops that have been trained or upgraded to this tier, above all the first ones. 0: their number is
// unknown.
void CelebrateTroops(std::uint32_t tier, std::uint32_t type, std::uint32_t amount, bool isUpgrade);

} // namespace GameManager
