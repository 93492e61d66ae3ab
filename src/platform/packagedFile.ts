import { Asset } from "expo-asset";

/** The address on this device of a file that is packaged with the app. */
export async function packagedFile(source: number) {
  const { localUri, uri } = await Asset.fromModule(source).downloadAsync();
  return localUri ?? uri;
}
