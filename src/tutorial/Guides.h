// Arrows that lead a player who knows the game to what a quest is about, one after the other. Whoever taps elsewhere
// goes on without them.
#pragma once

namespace GameManager {

extern bool isGuideActive;

enum class GuideType { None, SpeedUp, Tavern };

void SetQuestGuide(GuideType guideType); // in the city only
void CloseGuide();

} // namespace GameManager
