// What the university can be told to do. Its levels and its running research come by push.
#pragma once

class Button;

namespace GameManager {

// The button shows that it waits for the reply.
void StartResearch(int researchType, int level, Button *button); // shows the university once it has begun
void StartInstantResearch(int researchType, int level, int goldCost, Button *button);

} // namespace GameManager
