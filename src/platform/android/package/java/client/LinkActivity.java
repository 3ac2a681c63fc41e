package client;

import android.app.Activity;
import android.content.Intent;
import android.os.Bundle;

/** Passes a link on to the game. Some apps would open the game a second time, as a part of themselves. */
public class LinkActivity extends Activity {
    @Override
    protected void onCreate(Bundle saved) {
        super.onCreate(saved);
        // The same intent as from the game's icon: Android then brings the running game to the front as it is.
        startActivity(new Intent(Intent.ACTION_MAIN)
                          .addCategory(Intent.CATEGORY_LAUNCHER)
                          .setClass(this, GameActivity.class)
                          .addFlags(Intent.FLAG_ACTIVITY_NEW_TASK)
                          .putExtra("link", getIntent().getDataString()));
        finish();
    }
}
