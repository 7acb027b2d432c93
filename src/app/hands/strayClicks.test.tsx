/*
 * Plays double clicks by hand, setting `detail` to 1 or 2 and leaving the coordinates at 0 unless
 * a case needs a distance. The components change what lies under the pointer between the two
 * halves: a row moves up, a step follows, a menu closes, a dialog opens. A second half may act
 * only on the control that the first half has hit, and must not be swallowed when it is really a
 * tap elsewhere.
 */
import Dialog from "@mui/material/Dialog";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { fireEvent, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";

function Hosts() {
  const [hosts, setHosts] = useState(["one", "two", "three"]);
  return hosts.map((host) => (
    <button key={host} type="button" onClick={() => setHosts(hosts.filter((other) => other !== host))}>
      Delete <b>{host}</b>
    </button>
  ));
}

function Counter() {
  const [count, setCount] = useState(0);
  return (
    <button type="button" onClick={() => setCount(count + 1)}>
      <i>More</i> <b>{count}</b>
    </button>
  );
}

it("the second half of a double click does nothing to what has taken the place of the first half's target, but a neighbour hears its tap", () => {
  renderInApp(<Hosts />);
  fireEvent.click(screen.getByText("one"), { detail: 1 });
  // Same point as before, but another button: swallowed, so two and three both remain.
  fireEvent.click(screen.getByText("two"), { detail: 2 });
  expect(screen.getAllByRole("button")).toHaveLength(2);
  // Counted as a second click too, yet 40 px away from the first, beyond the 15 px that count as
  // the same place. So it is a tap of its own and deletes three.
  fireEvent.click(screen.getByText("three"), { detail: 2, clientY: 40 });
  expect(screen.getAllByRole("button")).toHaveLength(1);
  fireEvent.click(screen.getByText("two"), { detail: 1 });
  expect(screen.queryAllByRole("button")).toHaveLength(0);
});

/**
 * Both branches give a button without a key at the same position, so React keeps the element and
 * changes its text. Only the name tells the two steps apart.
 */
function Wizard({ onBegin }: { onBegin(): void }) {
  const [isReady, setIsReady] = useState(false);
  return isReady ? (
    <button type="button" onClick={onBegin}>
      Begin
    </button>
  ) : (
    <button type="button" onClick={() => setIsReady(true)}>
      Continue
    </button>
  );
}

it("nor to the next step's button, though it is drawn with the same element", () => {
  const begin = vi.fn();
  renderInApp(<Wizard onBegin={begin} />);
  fireEvent.click(screen.getByText("Continue"), { detail: 1 });
  fireEvent.click(screen.getByText("Begin"), { detail: 2 });
  expect(begin).not.toHaveBeenCalled();
});

function Triggers({ trigger }: { trigger(): void }) {
  const [anchor, setAnchor] = useState<HTMLElement>();
  return (
    <>
      <button type="button" onClick={(event) => setAnchor(event.currentTarget)}>
        Open
      </button>
      <Menu open={Boolean(anchor)} anchorEl={anchor}>
        <MenuItem onClick={() => [setAnchor(undefined), trigger()]}>Lights off</MenuItem>
      </Menu>
    </>
  );
}

it("an entry of a menu that is closing can't be chosen again", async () => {
  const trigger = vi.fn();
  const { user } = renderInApp(<Triggers trigger={trigger} />);
  await user.click(screen.getByText("Open"));
  const entry = screen.getByText("Lights off");
  await user.dblClick(entry);
  // A single click, which the rule for second halves lets through. What stops it is that the
  // entry's menu is hidden from assistive technology while it fades out.
  fireEvent.click(entry, { detail: 1 });
  expect(trigger).toHaveBeenCalledOnce();
});

it("a control that stays takes both halves, whichever of its parts they hit", () => {
  renderInApp(<Counter />);
  fireEvent.click(screen.getByText("More"), { detail: 1 });
  // The name was "More 0" at the first click and is "More 1" now. Digits are left out of the
  // comparison, and both parts lead to the same button, so the count goes from 1 to 2.
  fireEvent.click(screen.getByText("1"), { detail: 2 });
  expect(screen.getByText("2")).toBeVisible();
});

it("nor does it mark the word, or focus the field, below a dialog that has closed; a double click on a text still marks it", () => {
  renderInApp(
    <>
      <button type="button">Confirm</button>
      <p>Rack switch</p>
    </>,
  );
  const text = screen.getByText("Rack switch");
  fireEvent.click(screen.getByText("Confirm"), { detail: 1 });
  // False means that the default was prevented: the browser would neither mark the word nor move
  // the focus.
  expect(fireEvent.mouseDown(text, { detail: 2 })).toBe(false);
  // This click makes the text itself the first half, so the next press on it is a genuine double
  // click.
  fireEvent.click(text, { detail: 1 });
  expect(fireEvent.mouseDown(text, { detail: 2 })).toBe(true);
});

it("a question that a double click has opened waits for its answer", async () => {
  const close = vi.fn();
  renderInApp(
    <>
      <button type="button">Reboot</button>
      <Dialog open onClose={close}>
        <button type="button">Confirm</button>
      </Dialog>
    </>,
  );
  fireEvent.click(screen.getByText("Reboot"), { detail: 1 });
  const besideIt = document.querySelector(".MuiDialog-container") as Element;
  // If this press reached the dialog, it would be remembered as one on the backdrop. The click on
  // Confirm below comes without a press of its own, so it would then call `close`.
  fireEvent.mouseDown(besideIt, { detail: 2 });
  fireEvent.click(besideIt, { detail: 2 });
  fireEvent.click(screen.getByText("Confirm"));
  expect(close).not.toHaveBeenCalled();
});
