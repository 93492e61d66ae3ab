export const LightPanel = () => null;
