type Tablet = {
  isOnWifi(): Promise<boolean>;
  /** Whether Android itself sends the traffic there. */
  isWifiPreferred(): Promise<boolean>;
  /** Sends the app's traffic there all the same, or no longer. Without Wi-Fi it takes effect when there is one. */
  forceWifi(isForced: boolean): Promise<void>;
};

const LONGEST_WAIT = 2_000;

/** Whom the app talks to by Wi-Fi. One that is let go takes it from no other. */
export type WifiUser = "robot" | "fleet" | "startedRobots";

/** A robot's hotspot often leads nowhere else, so a tablet with a SIM card goes on using that, for the robot too. */
export function createWifiTie({ isOnWifi, isWifiPreferred, forceWifi }: Tablet) {
  const users = new Set<WifiUser>();

  async function force() {
    await forceWifi(true);
    if (users.size === 0) await forceWifi(false);
  }

  /** Does what the tablet's networks ask for now. */
  async function follow() {
    if (users.size === 0) return;
    try {
      const [isOn, isPreferred] = await Promise.all([isOnWifi(), isWifiPreferred()]);
      if (isPreferred) await forceWifi(false);
      // Until the robot's Wi-Fi is back, attempts to reach it should fail at once, not get lost in the mobile network.
      else if (isOn) await Promise.race([force(), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))]);
    } catch (error) {
      console.warn("[wifi] the tablet chooses the network itself", error);
    }
  }

  return {
    follow,
    hold(user: WifiUser) {
      users.add(user);
      return follow();
    },
    letGo(user: WifiUser) {
      if (!users.delete(user) || users.size > 0) return;
      forceWifi(false).catch((error) => console.warn("[wifi] still tied", error));
    },
  };
}
