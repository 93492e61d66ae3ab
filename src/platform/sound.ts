export { type AudioPlayer, createAudioPlayer, setAudioModeAsync } from "expo-audio";
