type Tablet = {
  isOnWifi(): Promise<boolean>;
  /** Whether Android already sends the app's traffic through the Wi-Fi. */
  isWifiPreferred(): Promise<boolean>;
  /**
   * Makes Android send the app's traffic through the Wi-Fi, or lets Android choose again. Without a Wi-Fi, the change
   * takes effect when there is one.
   */
  forceWifi(isForced: boolean): Promise<void>;
};

const LONGEST_WAIT_MS = 2_000;

/** The parts of the app that need the Wi-Fi. The Wi-Fi is only released when no part needs it any more. */
export type WifiUser = "robot" | "fleet" | "startedRobots";

/**
 * Keeps the app's traffic on the Wi-Fi while a part of the app needs it. A robot's hotspot usually has no internet. A
 * tablet with a SIM card would then use mobile data, even for the robot.
 */
export function createWifiRouting({ isOnWifi, isWifiPreferred, forceWifi }: Tablet) {
  const users = new Set<WifiUser>();

  async function force() {
    await forceWifi(true);
    // The change may have taken so long that nobody needs the Wi-Fi any more.
    if (users.size === 0) await forceWifi(false);
  }

  /** Adapts to the current networks of the tablet. */
  async function follow() {
    if (users.size === 0) return;
    try {
      const [isOn, isPreferred] = await Promise.all([isOnWifi(), isWifiPreferred()]);
      if (isPreferred) await forceWifi(false);
      // If the Wi-Fi is lost, the app's traffic stays tied to it. Attempts to reach the robot then fail at once,
      // instead of going out over mobile data.
      else if (isOn) await Promise.race([force(), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT_MS))]);
    } catch (error) {
      console.warn("[wifi] the app's traffic cannot be kept on the Wi-Fi", error);
    }
  }

  return {
    follow,
    keepOnWifi(user: WifiUser) {
      users.add(user);
      return follow();
    },
    release(user: WifiUser) {
      if (!users.delete(user) || users.size > 0) return;
      forceWifi(false).catch((error) => console.warn("[wifi] the app's traffic is still kept on the Wi-Fi", error));
    },
  };
}
