import { expect, it, onTestFinished } from "vitest";
import { keepLocks } from "~test/locks";
import { finishText, hasUnfinishedWork, watchTypedText } from "./unfinishedWork";

it("tells the other tabs of typed text until it is taken or gone", async () => {
  const held = keepLocks();
  onTestFinished(watchTypedText());
  for (const end of [finishText, (form: Element) => form.remove()]) {
    const form = document.body.appendChild(document.createElement("form"));
    const field = form.appendChild(document.createElement("input"));
    field.dispatchEvent(new Event("input", { bubbles: true }));
    await expect.poll(() => held).toHaveLength(1);
    // What this very tab holds is in front of its user.
    expect(await hasUnfinishedWork()).toBe(false);
    end(form);
    await expect.poll(() => held).toEqual([]);
  }
});
