// What the university can be told to do. Its levels and its running research come by push.
#pragma once

namespace GameManager {

void StartResearch(int researchType, int level); // shows the university once it has begun
void StartInstantResearch(int researchType, int level, int goldCost);

} // namespace GameManager
