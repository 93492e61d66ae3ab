/** The states in which the robot is at rest, and has to stand up before it can be driven. */
export const canTurnOnStatus = ["Damped", "ZeroTorque", "LieDown", "SitDown"];
