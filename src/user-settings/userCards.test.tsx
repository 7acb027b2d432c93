/*
 * Checks the user information card in both generations: the newer one rendered alone, the older
 * one inside the settings page.
 */
import { screen, within } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { renderInApp } from "~test/render";
import { UserInfoCard } from "./UserInfoCard";

it("the newer card marks what it lacks", async () => {
  renderInApp(<UserInfoCard firstName="Dana" />);
  expect(await screen.findByRole("heading")).toHaveTextContent("User");
  // With only a first name given, four other values are missing and each shows a dash.
  expect(screen.getAllByText("-")).toHaveLength(4);
  // Without an address there is nothing to copy, so the button is left out.
  expect(screen.queryByRole("button")).toBeNull();
});

it("the newer card copies the address", async () => {
  const { user } = renderInApp(<UserInfoCard username="dana@host.example" />);
  await user.click(await screen.findByLabelText("Copy email address"));
  expect(await screen.findByLabelText("Copied")).toBeInTheDocument();
  // Reads the clipboard itself, since the label alone would not prove what was copied.
  expect(await navigator.clipboard.readText()).toBe("dana@host.example");
});

it.each([
  { as: "dealer", company: "Brightwire Integration", hasTechnicianId: false },
  { as: "ops", company: "Velmora Operations", hasTechnicianId: true },
])("the older card of $as opens the mail program outside the application", async ({ as, company, hasTechnicianId }) => {
  // The stub records the address and keeps a real window from opening.
  const openWindow = vi.spyOn(window, "open").mockReturnValue(null);
  setFlags({ UINewUserSettings: false });
  const { user } = openApp("/user-settings", { as });
  const page = within(await screen.findByTestId("account-settings"));
  expect(await page.findByText(company)).toBeVisible();
  expect(page.queryByText("Technician ID") !== null).toBe(hasTechnicianId);

  await user.click(page.getByText(`${as}@velmora.example`));
  // Comparing the whole list also proves that the click opened just one address.
  expect(openWindow.mock.calls.map(([address]) => address)).toEqual([`mailto:${as}@velmora.example`]);
});
