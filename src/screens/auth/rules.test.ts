import { expect, test } from "vitest";

import { enterDigits } from "./code/enterDigits";
import { formatAccount, formatPhoneDisplay } from "./code/formatPhoneDisplay";
import { identifierRules } from "./formRules";
import { isValidPassword } from "./isValidPassword";
import { passwordErrors } from "./password/useNewPassword";

test.each([
  ["abcdefgh", false],
  ["abcdefg1", true],
  ["12345678", false],
  ["1234567!", true],
  ["abcdef1", false],
  ["a1".repeat(10), true],
  ["a1".repeat(10) + "a", false],
  ["机器人机器人机器", false],
  ["机器人机器人机1", true],
  ["abcdefg ", false],
  ["abcdefg\u3000", false],
  ["abcdef 1", true],
  ["😀😀😀a", false],
  ["😀😀😀ab", true],
])("%j is a valid password: %s", (password, isValid) => {
  expect(isValidPassword(password)).toBe(isValid);
});

test.each([
  ["typing a digit", "123", 3, "4", "1234--", 4],
  ["typing the last digit", "12345", 5, "6", "123456", 5],
  ["typing a letter over a digit", "123", 1, "x", "1-3---", 1],
  ["pasting a code", "", 0, "135790", "135790", 5],
  ["pasting a code further right", "12", 3, "135790", "12-135", 5],
  ["typing a digit next to another one", "1", 0, "15", "15----", 2],
  ["pasting a code with dashes, which the cell cuts off", "", 0, "12-34-", "1234--", 4],
])("what the code cells contain after %s", (_, before, at, text, after, next) => {
  const cells = Array.from({ length: 6 }, (_, i) => before[i] ?? "");
  const entered = enterDigits(cells, at, text);
  expect([entered.cells.map((cell) => cell || "-").join(""), entered.next]).toEqual([after, next]);
});

test.each([
  ["138-0000-0000", "138 0000 0000"],
  ["1380000000", "1380000000"],
  ["+86 13800000000", "+86 13800000000"],
])("%j is shown as %j", (phone, shown) => {
  expect(formatPhoneDisplay(phone)).toBe(shown);
});

test("an e-mail address that contains a phone number is not changed", () => {
  expect(formatAccount("13800000000@example.com")).toBe("13800000000@example.com");
});

test.each([
  ["phone", "13800000000", undefined],
  ["phone", "1380000000", "common.account.phoneInvalid"],
  ["email", "kim.lee+robot@mail.example.com", undefined],
  ["email", "kim..lee@example.com", "auth.emailInvalid"],
  ["email", "kim@example.c", "auth.emailInvalid"],
] as const)("the error in the %s %j: %s", (kind, value, error) => {
  expect(identifierRules[kind](value)).toBe(error);
});

test.each([
  ["", "robot1234", "ifEmpty", undefined],
  ["robot", "other", "common.account.passwordRuleHint", undefined],
  ["robot1234", "", undefined, "auth.confirmPasswordPlaceholder"],
  ["robot1234", "Robot1234", undefined, "auth.passwordMismatch"],
  ["robot1234", "robot1234", undefined, undefined],
])("the errors in the new password %j and its repetition %j: %s, %s", (password, confirmPassword, first, second) => {
  const errors = passwordErrors({ password, confirmPassword }, "ifEmpty" as never);
  expect(errors).toEqual({ password: first, confirmPassword: second });
});
