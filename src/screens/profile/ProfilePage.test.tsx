import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeAll, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { i18n } from "@/texts";

import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import { ProfilePage } from "./ProfilePage";

const account = { token: "simulated-login", phonenumber: "13800000000" };
const masked = "138 **** 0000";

let cloud: Cloud;
beforeAll(async () => {
  await i18n.changeLanguage("zh");
  cloud = await startTestCloud();
  return cloud.stop;
});

/** Changes the nickname in the dialog, and returns what the field contained before. */
function rename(shown: string, text: string) {
  fireEvent.click(screen.getByText(shown));
  const field = screen.getByRole<HTMLInputElement>("textbox");
  const { value } = field;
  fireEvent.change(field, { target: { value: text } });
  fireEvent.click(screen.getByText("保存"));
  expect(screen.queryByRole("alertdialog")).toBeNull();
  return value;
}
const says = (text: string) => vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe(text));

test("the account number that is shown instead of a missing nickname is never saved as the nickname", async () => {
  useUserStore.setState({ ...account, userInfo: { nickName: " " } });
  render(<ProfilePage />, { wrapper: OverlayHost });
  expect(rename(masked, "")).toBe("");
  expect(rename(masked, "金")).toBe("");
  await says("昵称修改成功");
  expect(cloud.received.map(({ body }) => body)).toEqual([{ nickname: "金" }]);

  cloud.answer("PATCH /main/api/v1/users/me", { status: 500 });
  expect(rename("金", "李")).toBe("金");
  await says("昵称修改失败");
  expect(useUserStore.getState().userInfo).toEqual({ nickName: "金" });

  useUserStore.setState({ phonenumber: null });
  rename("金", "李");
  await says("请先登录");
  act(() => useUserStore.getState().clearUser());
  expect(screen.getByText("未登录")).toBeTruthy();
  expect(cloud.received).toHaveLength(2);
});
