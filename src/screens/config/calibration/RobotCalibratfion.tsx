export const RobotCalibratfion = () => null;
