import { screen } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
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

/** The link in the service's latest letter. */
export const mailedLink = () => service.world.outbox.at(-1)?.link ?? "";
