/*
 * Drives the banner with controlled time through its action, its automatic closing and its link.
 * The action tests click first and then step the clock past the component's delays, while the link
 * tests compare the wide and the phone layout by the path they end on.
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { DeviceAlert } from "./DeviceAlert";

// Only a promise that resolves ends the busy state. The button is read from the DOM because a
// closed banner stays there, hidden, with its "Retry" back.
it.each([
  { outcome: "succeeds", action: async () => true, isOpen: false, button: "Retry" },
  { outcome: "answers false", action: async () => false, isOpen: true, button: "Retry" },
  { outcome: "fails", action: () => Promise.reject(new Error("Refused")), isOpen: true, button: "Retrying" },
  { outcome: "answers no promise", action: () => true, isOpen: true, button: "Retrying" },
])("a second after its action $outcome, a banner is open: $isOpen", async ({ action, isOpen, button }) => {
  controlTime();
  const { user } = renderInApp(
    <DeviceAlert titleContent="Scan failed" actionText="Retry" loadingText="Retrying" hasSpinner onClick={action} />,
  );
  const banner = screen.getByRole("note");
  await user.click(screen.getByText("Retry"));
  await passTime(0);
  await passTime(500);
  expect(screen.getByText("Retrying")).toBeDisabled();
  expect(screen.getByRole("progressbar")).toBeVisible();

  // With the 500 ms above this makes 1100, just past the second that the banner waits.
  await passTime(600);
  expect(banner.classList.contains("activeAlert")).toBe(isOpen);
  expect(banner.querySelector("button")?.textContent).toBe(button);
});

it("closes by itself after three seconds", async () => {
  controlTime();
  renderInApp(<DeviceAlert variant="success" content="Scan complete" hasAutoClose />);
  await passTime(2500);
  expect(screen.getByText("Scan complete")).toBeVisible();
  // 2500 and 600 make 3100 ms, past the limit of 3000.
  await passTime(600);
  expect(screen.getByText("Scan complete")).not.toBeVisible();
});

// A refused action keeps the phone on its page, and a disabled banner leads nowhere in either
// layout.
it.each([
  { phone: false, onClick: undefined, disabled: false, path: "/update" },
  { phone: true, onClick: undefined, disabled: false, path: "/update" },
  { phone: true, onClick: async () => {}, disabled: false, path: "/update" },
  { phone: true, onClick: () => Promise.reject(new Error("Refused")), disabled: false, path: "/" },
  { phone: true, onClick: undefined, disabled: true, path: "/" },
  { phone: false, onClick: undefined, disabled: true, path: "/" },
])("its link leads to $path (phone: $phone, disabled: $disabled, action: $onClick)", async ({ phone, path, ...props }) => {
  controlTime();
  renderInApp(<DeviceAlert actionText="Update" linkTo="/update" {...props} />, { phone });
  fireEvent.click(screen.getByText("Update"));
  await passTime(10);
  expect(currentPath()).toBe(path);
});

// The page stays here, so the banner must not turn busy: without a `loadingText` its button would
// vanish.
it("keeps its link when that is opened in another tab", () => {
  renderInApp(<DeviceAlert actionText="Update" linkTo="/update" />);
  fireEvent.click(screen.getByText("Update"), { ctrlKey: true });
  expect(screen.getByText("Update")).toBeVisible();
});
