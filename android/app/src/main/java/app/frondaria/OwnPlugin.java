package app.frondaria;

import android.content.ComponentName;
import android.content.Context;
import android.content.pm.PackageManager;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import org.json.JSONObject;

@CapacitorPlugin(name = "bridge_frondaria_app")
public class OwnPlugin extends Plugin {

    private static final String DAY = "app.frondaria.icon_default";
    private static final String NIGHT = "app.frondaria.icon_night";

    @PluginMethod
    public void supportsAlternateIcons(PluginCall call) {
        call.resolve(new JSObject().put("value", true));
    }

    @PluginMethod
    public void getAlternateIconName(PluginCall call) {
        int state = getContext().getPackageManager().getComponentEnabledSetting(icon(NIGHT));
        boolean isNight = state == PackageManager.COMPONENT_ENABLED_STATE_ENABLED;
        call.resolve(new JSObject().put("value", isNight ? NIGHT : JSONObject.NULL));
    }

    @PluginMethod
    public void setAlternateIconName(PluginCall call) {
        boolean isNight = NIGHT.equals(call.getString("iconName"));
        // In this order, or the launcher would have no icon for a moment, and drop the app from its place.
        show(isNight ? NIGHT : DAY, PackageManager.COMPONENT_ENABLED_STATE_ENABLED);
        show(isNight ? DAY : NIGHT, PackageManager.COMPONENT_ENABLED_STATE_DISABLED);
        call.resolve();
    }

    /** For what stands on the home screen without the app. */
    @PluginMethod
    public void setPlantsCollectionCount(PluginCall call) {
        getContext()
            .getSharedPreferences("widgets", Context.MODE_PRIVATE)
            .edit()
            .putInt("plantsCollectionCount", call.getInt("count", 0))
            .apply();
        call.resolve();
    }

    private void show(String name, int state) {
        getContext().getPackageManager().setComponentEnabledSetting(icon(name), state, PackageManager.DONT_KILL_APP);
    }

    private ComponentName icon(String name) {
        return new ComponentName(getContext(), name);
    }
}
