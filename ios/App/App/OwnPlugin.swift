import UIKit
import Capacitor

@objc(OwnPlugin)
class OwnPlugin: CAPPlugin, CAPBridgedPlugin {
    let identifier = "OwnPlugin"
    let jsName = "bridge_frondaria_app"
    let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "supportsAlternateIcons", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "getAlternateIconName", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "setAlternateIconName", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "setPlantsCollectionCount", returnType: CAPPluginReturnPromise)
    ]

    /// The app knows the icons by longer names than the phone, for which the usual one has none.
    private let prefix = "app.frondaria."
    private let night = "icon_night"

    @objc func supportsAlternateIcons(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            call.resolve(["value": UIApplication.shared.supportsAlternateIcons])
        }
    }

    @objc func getAlternateIconName(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            var value: Any = NSNull()
            if let name = UIApplication.shared.alternateIconName { value = self.prefix + name }
            call.resolve(["value": value])
        }
    }

    @objc func setAlternateIconName(_ call: CAPPluginCall) {
        let isNight = call.getString("iconName") == prefix + night
        DispatchQueue.main.async {
            UIApplication.shared.setAlternateIconName(isNight ? self.night : nil) { error in
                if let error = error {
                    call.reject(error.localizedDescription)
                } else {
                    call.resolve()
                }
            }
        }
    }

    /// For what stands on the home screen without the app.
    @objc func setPlantsCollectionCount(_ call: CAPPluginCall) {
        UserDefaults.standard.set(call.getInt("count") ?? 0, forKey: "plantsCollectionCount")
        call.resolve()
    }
}
