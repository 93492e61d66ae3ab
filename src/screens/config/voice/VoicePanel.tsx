export const VoicePanel = () => null;
