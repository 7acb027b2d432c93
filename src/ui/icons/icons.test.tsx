/*
 * Tests how names resolve to glyphs, how a clickable glyph answers the keyboard, and what
 * `DeviceIcon` draws for given signs.
 */
import { render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, it, vi } from "vitest";
import { colors } from "../theme/ThemeTokens";
import { DeviceIcon } from "./DeviceIcon";
import { FontIcon } from "./FontIcon";
import { resolveGlyphName } from "./glyphs";

it.each([
  ["check-icon", "check-icon"],
  ["icon-cog", "cog"],
  ["velmora-custom icon-popup-alert", "popup-alert"],
  ["toaster", "network-hubfound"],
  ["constructor", "network-hubfound"],
])("the name %s draws the glyph %s", (variant, name) => expect(resolveGlyphName(variant)).toBe(name));

it("a clickable glyph works from the keyboard", async () => {
  const reboot = vi.fn();
  render(<FontIcon variant="reset" aria-label="Reboot" onClick={reboot} />);
  // Tab reaches the glyph, then Enter and the trailing space each press it once, hence two calls.
  await userEvent.keyboard("{Tab}{Enter} ");
  expect(screen.getByRole("button", { name: "Reboot" })).toHaveFocus();
  expect(reboot).toHaveBeenCalledTimes(2);
});

it("a device icon draws its kind, and its health only when asked", () => {
  // `displayStatus` asks for the dot, and the set `ocpState` makes it Limited although the
  // connection itself raises no fault.
  const { container, rerender } = render(<DeviceIcon type="VOLTARO" hasUps connectionState="STATE1" ocpState={1} displayStatus />);
  expect(container.querySelector(".icon-power-device-ups")).toBeVisible();
  expect(screen.getByRole("img", { name: "Limited" })).toBeVisible();

  // Without `displayStatus` even STATE4 shows no dot. The faceplate has no `img` role, so the
  // query finds nothing.
  rerender(<DeviceIcon type="VOLTARO" connectionState="STATE4" hasSaFaceplate color="danger" />);
  expect(screen.queryByRole("img")).toBeNull();
  // Proves that "danger" gets its colour although the faceplate's table has no such name.
  expect(screen.getByTestId("FaceplateIcon")).toHaveStyle({ color: colors.accent.danger });
});
