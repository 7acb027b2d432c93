/*
 * Puts the shell's routes beside a plain navigation element, lets one area throw while it renders,
 * and then moves to a healthy path. The fallback text has to take the area's place without
 * touching its neighbour.
 */
import { screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { type SessionRecord, UserDetailsContext } from "~/services/session/UserDetailsContext";
import { renderInApp } from "~test/render";
import { ShellRoutes } from "./routes";

const FALLBACK = "An unknown application error has occurred, please try again.";

it("keeps the navigation when an area fails, and recovers on the next path", async () => {
  // React reports errors that a boundary catches through `console.error`, so the expected one is
  // kept out of the test's output.
  vi.spyOn(console, "error").mockImplementation(() => {});
  // The console reads its rights outside its own error fallback.
  const session = {
    // A getter throws only when it is read, so the session itself can be built and the failure
    // comes during the area's render.
    get canMergeDealers(): boolean {
      throw new Error("Broken");
    },
  } as unknown as SessionRecord;
  const { goTo } = renderInApp(
    <UserDetailsContext value={session}>
      <nav>Navigation</nav>
      <ShellRoutes />
    </UserDetailsContext>,
    { path: "/ops/merge" },
  );
  expect(await screen.findByText(FALLBACK)).toBeVisible();
  expect(screen.getByText("Navigation")).toBeVisible();

  await goTo("/device");
  expect(await screen.findByText("Device Demonstration")).toBeVisible();
});
