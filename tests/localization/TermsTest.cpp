#include "TestMain.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
TEST(X,Y){ EXPECT_EQ(ScriptLocalization::Cancel(), "Cancel"); EXPECT_EQ(Localization::Text("Cancel"), "Cancel");}
