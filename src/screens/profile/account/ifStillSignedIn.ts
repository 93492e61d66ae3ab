import { useUserStore } from "@/core/useUserStore";

/** Calls `follow` after a success, whatever screen is open by then, but only if the same login is still in use. */
export async function ifStillSignedIn<Result>(call: Promise<Result>, follow: (result: Result) => void) {
  const { token } = useUserStore.getState();
  const result = await call;
  if (useUserStore.getState().token === token) follow(result);
}
