package app.frondaria;

import android.content.Intent;
import android.os.Bundle;
import androidx.activity.EdgeToEdge;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        // The system starts an app anew with the link that it was opened with long ago.
        boolean isOld = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (isOld || savedInstanceState != null) setIntent(new Intent(Intent.ACTION_MAIN));
        registerPlugin(OwnPlugin.class);
        super.onCreate(savedInstanceState);
        // Android 15 does it by itself. Before, the system's bars would be grey and black.
        EdgeToEdge.enable(this);
        if (bridge == null) return;
        bridge.getWebView().setBackgroundColor(getColor(R.color.ground));
        if (!bridge.isMinimumWebViewInstalled()) bridge.getWebView().loadUrl(bridge.getLocalUrl() + "/tooOld.html");
    }
}
