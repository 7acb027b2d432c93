import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect } from "vitest";
import { PIER_DEVICES } from "./devicePage";
import { openApp } from "./openApp";
import { controlTime } from "./render";

const KILN_DEVICES = "/customers/kiln/kiln-workshop/device";

export const enter = (field: HTMLElement, value: string) => fireEvent.change(field, { target: { value } });

/** Opens a page of a sample unit, such as "ups-1/configure", with the time in the test's hands, and waits for `firstText`. */
export async function openUnit(path: string, firstText: string | RegExp) {
  controlTime();
  const { user, goTo } = openApp(`${path.startsWith("kiln-") ? KILN_DEVICES : PIER_DEVICES}/${path}`);
  await screen.findAllByText(firstText);

  /** Waits until the button with this text is there and enabled. */
  async function press(text: string) {
    await waitFor(() => expect(screen.getByText(text).closest("button")).toBeEnabled());
    await user.click(screen.getByText(text));
  }

  async function choose(select: HTMLElement, option: string) {
    await user.click(select);
    await user.click(within(await screen.findByRole("listbox")).getByText(option));
  }

  return { user, goTo, press, choose };
}
