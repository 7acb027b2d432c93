/*
 * Covers three cards through the app's own test renderer: which action a settings card offers,
 * what a confirmation dialog reports to its caller, and which values a detail card leaves out.
 */
import Box from "@mui/material/Box";
import { screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { setFlags, withFlags } from "~test/flags";
import { renderInApp } from "~test/render";
import { LegacyDetailCard } from "../older/LegacyDetailCard";
import { ConfirmationModal } from "./ConfirmationModal";
import { SettingsCard } from "./SettingsCard";

it("a settings card links to its page unless it has an action of its own", () => {
  renderInApp(
    <>
      <SettingsCard title="Time" linkTo="/time" />
      <SettingsCard title="Wi-Fi" linkTo="/wifi" action="Set up" />
    </>,
  );
  // The link was given "/time", and the router around it adds the hash. `getByRole` fails on two
  // matches, so this also shows that the card with its own action has no "Manage" link.
  expect(screen.getByRole("link", { name: "Manage" })).toHaveAttribute("href", "#/time");
  expect(screen.getByText("Set up")).toBeVisible();
});

it("a confirmation modal answers its caller and keeps its clicks from the row that holds it", async () => {
  const [openRow, onConfirm, onClose] = [vi.fn(), vi.fn(), vi.fn()];
  const { user } = renderInApp(
    <Box onClick={openRow}>
      <ConfirmationModal isOpen title="Remove?" description="For good." onConfirm={onConfirm} onClose={onClose} />
    </Box>,
  );
  expect(screen.getByRole("dialog", { name: "Remove?" })).toHaveAccessibleDescription("For good.");
  await user.click(screen.getByText("Confirm"));
  expect(onConfirm).toHaveBeenCalledOnce();
  // Confirming must not close the dialog by itself; that is left to the caller.
  expect(onClose).not.toHaveBeenCalled();
  await user.click(screen.getByText("Cancel"));
  await user.keyboard("{Escape}");
  // One call comes from "Cancel" and one from Escape. The dialog is still there for the second
  // because `isOpen` stays true throughout.
  expect(onClose).toHaveBeenCalledTimes(2);
  // The dialog is a React child of the box, so its clicks would reach `openRow` if they were not
  // stopped.
  expect(openRow).not.toHaveBeenCalled();
});

it.each([
  { newDeviceDetails: true, fontWeight: "500" },
  { newDeviceDetails: false, fontWeight: "300" },
])("with newDeviceDetails $newDeviceDetails, a detail card shows a text but not the number 0", async ({ newDeviceDetails, fontWeight }) => {
  setFlags({ newDeviceDetails });
  renderInApp(
    withFlags(
      <>
        <LegacyDetailCard title="Load" value="0%" />
        <LegacyDetailCard title="Current" value={0} />
      </>,
    ),
  );
  expect(getComputedStyle(await screen.findByText("0%")).fontWeight).toBe(fontWeight);
  // The number 0 leaves out the whole card, title included, whereas the text "0%" counts as a
  // value. Checked after the wait above, when the other card is known to be drawn.
  expect(screen.queryByText("Current")).toBeNull();
});
