import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect } from "vitest";

export const button = (name: string) => screen.getByRole("button", { name });

/** A form enables its button a moment after the last change. */
export async function press(user: UserEvent, name: string) {
  const target = button(name);
  await waitFor(() => expect(target).toBeEnabled());
  await user.click(target);
}
