// Commands of the university. New levels and the running research arrive by pushes.
#pragma once

class Button;

namespace GameManager {

// The button shows a spinner until the reply.
void StartResearch(int researchType, int level, Button *button); // then returns to the university
void StartInstantResearch(int researchType, int level, int goldCost, Button *button);

} // namespace GameManager
