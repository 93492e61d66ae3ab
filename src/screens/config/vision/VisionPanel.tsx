export const VisionPanel = () => null;
