import { request } from "@/core/http/request";
import type { UserInfo } from "@/core/useUserStore";

/** The signed-in user's profile. */
export const getInfo = async () =>
  (await request.get<{ data: { user?: UserInfo } }>("/api/v1/users/me", { silent: true })).data;
