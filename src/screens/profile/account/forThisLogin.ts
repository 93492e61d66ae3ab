import { useUserStore } from "@/core/useUserStore";

/** Does what follows a success wherever the user is by then, unless the login is another one or none. */
export async function forThisLogin<Result>(call: Promise<Result>, follow: (result: Result) => void) {
  const { token } = useUserStore.getState();
  const result = await call;
  if (useUserStore.getState().token === token) follow(result);
}
