import { expect, it, onTestFinished } from "vitest";
import { keepLocks } from "~test/locks";
import { hasUnfinishedWork, TEXT_TAKEN, watchTypedText } from "./unfinishedWork";

it("tells the other tabs of typed text until it is taken or gone", async () => {
  const held = keepLocks();
  onTestFinished(watchTypedText());
  for (const end of [TEXT_TAKEN, "remove"]) {
    const form = document.body.appendChild(document.createElement("form"));
    const field = form.appendChild(document.createElement("input"));
    field.dispatchEvent(new Event("input", { bubbles: true }));
    await expect.poll(() => held).toHaveLength(1);
    // What this very tab holds is in front of its user.
    expect(await hasUnfinishedWork()).toBe(false);
    if (end === TEXT_TAKEN) form.dispatchEvent(new Event(TEXT_TAKEN));
    else form.remove();
    await expect.poll(() => held).toEqual([]);
  }
});
