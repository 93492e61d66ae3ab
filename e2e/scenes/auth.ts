import { testUser } from "../../simulator/cloud/accountRecords";
import { auth } from "../../src/texts/auth";
import { type App, fill, type Scene, type Scenes } from "./scene";

const newUser = "lee@example.com";
const signIn = (steps: Scene["steps"]): Scene => ({ route: "login", isSignedOut: true, steps });

async function askForCode({ page, press }: App) {
  await fill(page, testUser.phonenumber);
  await page.getByRole("checkbox").click();
  await press(auth.next);
}
async function openPassword({ page, press }: App) {
  await fill(page, testUser.phonenumber);
  await press(auth.passwordLoginSwitch);
}

export const authScenes: Scenes = {
  "login-language": signIn(({ page }) => page.getByText(/^(简体中文|English) >$/).click()),
  "login-email": signIn(({ press }) => press(auth.emailLoginSwitch)),
  "login-terms": signIn(async ({ page }) => {
    await page.getByRole("link").first().click();
    // The browser's PDF viewer is slow.
    await page.waitForTimeout(5_000);
  }),
  "login-agree": signIn(async ({ page, press }) => {
    await fill(page, testUser.phonenumber);
    await press(auth.next);
  }),
  "login-puzzle": signIn(async ({ page, press }) => {
    await press(auth.emailLoginSwitch);
    await fill(page, newUser);
    await page.getByRole("checkbox").click();
    await press(auth.next);
  }),
  "login-code": signIn(askForCode),
  "login-code-help": signIn(async (app) => {
    await askForCode(app);
    await app.press(auth.verifyHelp);
  }),
  "login-password": signIn(openPassword),
  "login-password-wrong": signIn(async (app) => {
    await openPassword(app);
    await fill(app.page, "wrong1234", 1);
    await app.press(auth.login);
  }),
  "login-new-password": signIn(async (app) => {
    const { page, cloud, press } = app;
    await openPassword(app);
    await press(auth.forgotPassword);
    await page.getByText(/138 0000 0000/).waitFor();
    await page.waitForTimeout(500);
    await fill(page, cloud.accounts.latestCode(testUser.phonenumber)!);
    await press(auth.next);
    await page.getByRole("button", { name: /^(Submit|提交)$/ }).waitFor();
    await fill(page, "robot5678");
    await fill(page, "robot567", 1);
    await press(/^(Submit|提交)$/);
  }),
  "session-expired": {
    route: "home",
    prepare: ({ cloud }) => cloud.answer("GET /main/api/v1/users/me", { status: 401 }),
  },
};
