// Arrows that lead the player step by step to where a quest is done. Unlike the tutorial, they block no input: the next
// touch removes the arrow, and a player who taps elsewhere just continues without it.
#pragma once

namespace GameManager {

extern bool isGuideActive;

enum class GuideType { None, SpeedUp, Tavern };

void SetQuestGuide(GuideType guideType); // only in the city view
void CloseGuide();

} // namespace GameManager
