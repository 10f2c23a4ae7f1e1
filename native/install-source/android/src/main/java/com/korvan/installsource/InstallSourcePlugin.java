package com.korvan.installsource;

import android.content.pm.PackageManager;
import android.os.Build;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import org.json.JSONObject;

/** Returns the package name of the store that installed the app, or null if it was installed from a file. */
@CapacitorPlugin(name = "InstallSourcePlugin")
public class InstallSourcePlugin extends Plugin {

    @PluginMethod
    public void getInstallSource(PluginCall call) {
        try {
            String installer = installerPackageName();
            JSObject answer = new JSObject();
            answer.put("InstallerPackageName", installer == null ? JSONObject.NULL : installer);
            call.resolve(answer);
        } catch (PackageManager.NameNotFoundException error) {
            call.reject("The package of the app was not found", error);
        }
    }

    @SuppressWarnings("deprecation")
    private String installerPackageName() throws PackageManager.NameNotFoundException {
        PackageManager packages = getContext().getPackageManager();
        String app = getContext().getPackageName();
        return Build.VERSION.SDK_INT < Build.VERSION_CODES.R
            ? packages.getInstallerPackageName(app)
            : packages.getInstallSourceInfo(app).getInstallingPackageName();
    }
}
