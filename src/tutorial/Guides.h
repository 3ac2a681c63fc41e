// Arrows that lead the player step by step to where a quest is done, after the tutorial. They block no input: a player
// who taps elsewhere goes on without them.
#pragma once

namespace GameManager {

extern bool isGuideActive;

enum class GuideType { None, SpeedUp, Tavern };

void SetQuestGuide(GuideType guideType); // only in the city view
void CloseGuide();

} // namespace GameManager
