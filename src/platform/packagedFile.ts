import { Asset } from "expo-asset";

/** Where an imported file of the app lies on this device. */
export async function packagedFile(source: number) {
  const { localUri, uri } = await Asset.fromModule(source).downloadAsync();
  return localUri ?? uri;
}
