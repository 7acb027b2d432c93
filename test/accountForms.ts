import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect } from "vitest";
import { service } from "./service";

/** The input with this label, whether or not the label bears the mark of a required field. */
export const findInput = (label: string) => screen.findByLabelText((text) => text.replace(/\s*\*$/, "") === label, { selector: "input" });

/** Replaces the text of each input, by label. */
export async function fillInAll(user: UserEvent, texts: Record<string, string>) {
  for (const [label, text] of Object.entries(texts)) {
    await user.clear(await findInput(label));
    await user.paste(text);
  }
}

export const button = (name: string) => screen.getByRole("button", { name });

/** A form enables its button a moment after the last change. */
export async function press(user: UserEvent, name: string) {
  const target = button(name);
  await waitFor(() => expect(target).toBeEnabled());
  await user.click(target);
}

/** The link in the service's latest letter. */
export const mailedLink = () => service.world.outbox.at(-1)?.link ?? "";
