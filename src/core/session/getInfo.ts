import { profilePath, request } from "@/core/http/request";
import type { UserInfo } from "@/core/useUserStore";

/** The signed-in user's profile. If the login has expired, the user is asked to sign in again. */
export const getInfo = async () =>
  (await request.get<{ data: { user?: UserInfo } }>(profilePath, { silent: true })).data;
