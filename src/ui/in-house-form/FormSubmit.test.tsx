/*
 * Checks the submit button's cooldown through a form: it starts after a successful submit,
 * survives a reload by way of `localStorage`, and does not start without a length or after a
 * failure. The last test needs no form: it fills the storage by hand and calls the cleaner
 * directly.
 */
import { screen, waitFor } from "@testing-library/react";
import { useForm } from "react-hook-form";
import { expect, it, vi } from "vitest";
import { controlTime, passTime, renderInApp } from "~test/render";
import { FormV2 } from "../form/FormV2";
import { FormSubmit } from "./FormSubmit";
import { removeExpiredCooldowns } from "./useCooldown";

function Reboot({ seconds, send }: { seconds: number; send?: () => void }) {
  const form = useForm({ mode: "onChange" });
  function reboot() {
    // A throw here skips the reset and fails the submit, which is what the second row of the table
    // below relies on.
    send?.();
    form.reset();
  }
  return (
    <FormV2 formContext={form} onSuccess={reboot}>
      <FormSubmit cooldownId="reboot" cooldownTimeSeconds={seconds} />
    </FormV2>
  );
}

/**
 * The button starts out disabled, because the form counts as invalid until its first validation is
 * done.
 */
const isUsable = () => waitFor(() => expect(screen.getByRole("button")).toBeEnabled());

it("rests after a submit, across a reload, and then forgets the cooldown", async () => {
  controlTime();
  const { user, reload } = renderInApp(<Reboot seconds={20} />);
  await isUsable();
  await user.click(screen.getByRole("button"));
  await screen.findByText("...20");

  // 20 - 5 = 15: the reloaded button must go on from the stored start, not begin again at 20.
  await passTime(5000);
  reload();
  await screen.findByText("...15");
  expect(screen.getByRole("button")).toBeDisabled();

  await passTime(15_000);
  await isUsable();
  expect(localStorage.getItem("cooldown-reboot")).toBeNull();
});

it.each([
  { why: "without a length", seconds: 0, outcome: () => {} },
  { why: "when the handler throws", seconds: 20, outcome: () => expect.unreachable("refused") },
])("does not rest $why", async ({ seconds, outcome }) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const send = vi.fn(outcome);
  const { user } = renderInApp(<Reboot seconds={seconds} send={send} />);
  await isUsable();
  await user.click(screen.getByRole("button"));
  await waitFor(() => expect(send).toHaveBeenCalled());
  await isUsable();
  expect(localStorage.getItem("cooldown-reboot")).toBeNull();
});

it("clears away every cooldown but the running ones", () => {
  // Of 20 seconds, a start 5 seconds ago leaves 15 and one 21 seconds ago leaves none.
  const started = (secondsAgo: number) =>
    JSON.stringify({ cooldownTimeSeconds: 20, cooldownStartTimeStamp: Date.now() - secondsAgo * 1000 });
  // "{}" has no start time and "{" is not JSON, so both go. `other` is just as unreadable but
  // lacks the prefix, so it must stay.
  const stored = { "cooldown-on": started(5), "cooldown-over": started(21), "cooldown-half": "{}", "cooldown-torn": "{", other: "{" };
  for (const [key, text] of Object.entries(stored)) localStorage.setItem(key, text);
  removeExpiredCooldowns();
  expect(Object.keys(localStorage).filter((key) => key in stored)).toEqual(["cooldown-on", "other"]);
});
