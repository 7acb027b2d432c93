import { screen } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";

/** A field by the start of its label, which may end in the mark of a required one. */
export const field = (label: string) => screen.getByLabelText<HTMLInputElement>(new RegExp(`^${label}`), { selector: "input, select" });

export const findField = (label: string) =>
  screen.findByLabelText<HTMLInputElement>(new RegExp(`^${label}`), { selector: "input, select" });

export const saveButton = () => screen.getByText("Save").closest("button") as HTMLButtonElement;

/** Replaces a field's text in one stroke. */
export async function fill(user: UserEvent, label: string, text: string) {
  await user.clear(await findField(label));
  if (text) await user.paste(text);
}

/** Searches with whichever mode is shown and takes the first suggestion. */
export async function choosePlace(user: UserEvent, text: string) {
  await fill(user, "(Address Finder|City, State)", text);
  await user.click((await screen.findAllByText(new RegExp(text), { selector: "li" }))[0]);
  await screen.findByTitle("Verified");
}

export async function giveConsents(user: UserEvent) {
  for (const label of ["I agree to the Velmora Terms", "I agree to the Velmora Privacy", "I have the customer's consent"]) {
    await user.click(await findField(label));
  }
}
