import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect } from "vitest";
import { openWorkspace } from "./workspace";

export const categoryPath = (locationId: string, page = "control-automation") => `/customers/ashgrove/${locationId}/categories/${page}`;

export const openCategory = (locationId: string, page?: string) => openWorkspace(categoryPath(locationId, page));

/** Clicks the button or link with this text, the first unless told otherwise, as soon as the reads behind it let it be used. */
export async function clickWhenOpen(user: UserEvent, text: string, index = 0) {
  const control = await waitFor(() => {
    const found = screen.getAllByText(text, { selector: "button, a" })[index];
    expect(found).not.toHaveClass("Mui-disabled");
    return found;
  });
  await user.click(control);
}

export async function confirmClearing(user: UserEvent) {
  await user.click(await screen.findByText("Yes, Continue"));
  await user.type(screen.getByLabelText(/^This process can not be undone/), "CLEAR{Enter}");
}
