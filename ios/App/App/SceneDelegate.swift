import UIKit
import Capacitor

class SceneDelegate: UIResponder, UIWindowSceneDelegate {
    var window: UIWindow?
    private var firstAppearance: NSObjectProtocol?

    func scene(_ scene: UIScene, willConnectTo session: UISceneSession, options: UIScene.ConnectionOptions) {
        guard let windowScene = scene as? UIWindowScene else { return }

        window = UIWindow(windowScene: windowScene)
        window?.rootViewController = MainViewController()
        window?.makeKeyAndVisible()

        SceneDelegateProxy.shared.scene(scene, willConnectTo: session, options: options)

        // The quick action that starts the app comes before any plugin could hear of it.
        guard let action = options.shortcutItem else { return }
        firstAppearance = NotificationCenter.default.addObserver(
            forName: .capacitorViewDidAppear, object: nil, queue: .main
        ) { [weak self] _ in
            if let observer = self?.firstAppearance { NotificationCenter.default.removeObserver(observer) }
            self?.pass(on: action)
        }
    }

    func scene(_ scene: UIScene, openURLContexts contexts: Set<UIOpenURLContext>) {
        SceneDelegateProxy.shared.scene(scene, openURLContexts: contexts)
    }

    func scene(_ scene: UIScene, continue userActivity: NSUserActivity) {
        SceneDelegateProxy.shared.scene(scene, continue: userActivity)
    }

    func windowScene(
        _ windowScene: UIWindowScene,
        performActionFor action: UIApplicationShortcutItem,
        completionHandler: @escaping (Bool) -> Void
    ) {
        pass(on: action)
        completionHandler(true)
    }

    /// The plugin for quick actions listens for this.
    private func pass(on action: UIApplicationShortcutItem) {
        NotificationCenter.default.post(
            name: Notification.Name("handleAppShortcutNotification"),
            object: nil,
            userInfo: ["shortcutItem": action]
        )
    }
}

class MainViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        bridge?.registerPluginInstance(OwnPlugin())
        webView?.backgroundColor = UIColor(named: "Ground")
    }
}
