/*
 * Checks how explaining icons answer a press: a quick tap opens the sentence, the press does not
 * reach what surrounds a bare icon, and a control inside still gets it. The tap is played event by
 * event on a controlled clock.
 */
import Box from "@mui/material/Box";
import { fireEvent, screen, waitForElementToBeRemoved } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { controlTime, passTime, renderInApp } from "~test/render";
import { ReasonIcon } from "../feedback/ReasonIcon";
import { HeaderWithTooltip } from "../grid/columns/HeaderWithTooltip";
import { Explanation } from "./Explanation";
import { TooltipCompat } from "./TooltipCompat";

it.each([
  { of: "a reason", icon: <ReasonIcon reason="Offline" /> },
  { of: "a column", icon: <HeaderWithTooltip headerName="Rack" tooltip="Offline" /> },
  {
    of: "an older field",
    icon: (
      <TooltipCompat content="Offline">
        <span role="img" aria-label="Offline" />
      </TooltipCompat>
    ),
  },
])("the icon of $of explains itself at the shortest tap, until one touches elsewhere", async ({ icon }) => {
  controlTime();
  renderInApp(icon, { phone: true });
  const glyph = screen.getByRole("img", { name: "Offline" });
  // No timer runs in between: browsers hold them back while a touch begins.
  fireEvent.touchStart(glyph);
  fireEvent.touchEnd(glyph);
  fireEvent.mouseOver(glyph);
  fireEvent.click(glyph);
  // Half of the 10,000 ms that `Explanation` sets for a touched tooltip, so it must still be open.
  await passTime(5000);
  expect(screen.getByRole("tooltip")).toHaveTextContent("Offline");

  fireEvent.mouseLeave(glyph);
  await waitForElementToBeRemoved(screen.getByRole("tooltip"));
});

it("keeps a press on itself and on its sentence from the option and the row that the icon stands in", async () => {
  const openRow = vi.fn();
  const { user } = renderInApp(
    <Box onClick={openRow}>
      <label>
        <input type="checkbox" />
        <ReasonIcon reason="Offline" />
      </label>
    </Box>,
  );
  // The icon stands in a label, so a click whose default is not prevented would tick the checkbox.
  await user.click(screen.getByRole("img", { name: "Offline" }));
  // The tooltip is drawn elsewhere in the page, yet React passes its clicks up the component tree
  // to the box.
  await user.click(await screen.findByRole("tooltip"));
  expect(screen.getByRole("checkbox")).not.toBeChecked();
  expect(openRow).not.toHaveBeenCalled();
});

it("lets the control inside be pressed", async () => {
  const scan = vi.fn();
  const { user } = renderInApp(
    <Explanation title="The last scan has ended">
      <span>
        <button type="button" onClick={scan}>
          <svg role="img" aria-label="Scan" />
        </button>
      </span>
    </Explanation>,
  );
  // The svg lies in a button within the anchor, so `press` does not take it for a bare icon and
  // lets the click through.
  await user.click(screen.getByRole("img", { name: "Scan" }));
  expect(scan).toHaveBeenCalled();
});
