/*
 * Runs the password fields inside a form: the first test compares the error message, the number of
 * saves and the requirements marked as met, the second the masking and the focus.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { FormV2 } from "~/ui/form/FormV2";
import { renderInApp } from "~test/render";
import { PasswordField } from "./PasswordField";
import { TextFieldPassword } from "./TextFieldPassword";

// "abc" breaks several rules, but the length message is the one expected. The padded password has
// 65 characters, one too many. In "Abc def1" the blank counts as the special character.
it.each([
  { password: "", met: 0, message: "Password is required." },
  { password: "abc", met: 1, message: "Password must be at least 8 characters." },
  { password: "Abcdefg1", met: 4, message: "The password must meet the minimum requirements below." },
  { password: "Aa1!".padEnd(65, "x"), met: 4, message: "Password must not exceed 64 characters." },
  { password: "Abc def1", met: 5, message: undefined },
])("$password meets $met requirements", async ({ password, met, message }) => {
  const saved = vi.fn();
  const { user } = renderInApp(
    <FormV2 onSuccess={saved}>
      <PasswordField />
    </FormV2>,
  );
  await user.click(screen.getByPlaceholderText("Password"));
  // Pasting goes to the focused element, hence the click before it.
  await user.paste(password);
  await user.keyboard("{Enter}");
  // Message and save count are compared together: a message goes with 0 saves, no message with 1.
  await waitFor(() => expect([screen.queryByRole("alert")?.textContent, saved.mock.calls.length]).toEqual([message, message ? 0 : 1]));
  // The title is matched in full, so "Not met" is not counted.
  expect(screen.queryAllByTitle("Met")).toHaveLength(met);
});

it.each(["secret", undefined])("shows the password without taking the focus (name: %s)", async (name) => {
  const { user } = renderInApp(<FormV2>{name ? <TextFieldPassword name={name} /> : <TextFieldPassword />}</FormV2>);
  const input = screen.getByTestId("text-field-password");
  await user.type(input, "swordfish");
  expect(input).toHaveAttribute("type", "password");
  await user.click(screen.getByLabelText("toggle password visibility"));
  expect(input).toHaveAttribute("type", "text");
  expect(input).toHaveValue("swordfish");
  expect(input).toHaveFocus();
});
