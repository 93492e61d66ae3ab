/** The states of a robot at rest: it must stand up before a screen drives it. */
export const canTurnOnStatus = ["Damped", "ZeroTorque", "LieDown", "SitDown"];
