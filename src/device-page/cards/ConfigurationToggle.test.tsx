/*
 * Renders configuration rows and cards inside the app at a given path and checks them as a user
 * meets them: where a link row leads, which presses reach its handler, and what a card shows while
 * loading. Paths are compared before and after clicks, so following a link and not following it
 * are both observable.
 */
import { screen, waitFor } from "@testing-library/react";
import { createPortal } from "react-dom";
import { expect, it, vi } from "vitest";
import { TextField } from "~/ui/form/TextField";
import { currentPath, renderInApp } from "~test/render";
import { ConfigurationToggle } from "./ConfigurationToggle";
import { DeviceWidgetCollapsible } from "./DeviceWidgetCollapsible";

const device = "/customers/harbour/pier-7/device/sw1";

// A relative `linkTo` replaces whatever follows the device's id: from `/configure/ports/3` it
// still leads to `/ip-settings`, and the inventory's shorter path works alike. One that starts
// with a slash is kept whole, with its query. STATE3 and `disabled` each take the link away.
it.each([
  { connectionState: "STATE1", path: `${device}/configure`, href: `#${device}/ip-settings` },
  { connectionState: "STATE2", path: `${device}/configure/ports/3`, href: `#${device}/ip-settings` },
  { connectionState: "STATE1", path: "/inventory/device/sw1", href: "#/inventory/device/sw1/ip-settings" },
  { connectionState: "STATE1", path: device, linkTo: "/customers?page=2", href: "#/customers?page=2" },
  { connectionState: "STATE3", path: device, href: null },
  { connectionState: "STATE1", disabled: true, path: device, href: null },
])("a link row in $connectionState at $path leads to $href", ({ path, href, ...props }) => {
  // The case's props come last, so its own `linkTo` wins over "ip-settings".
  renderInApp(<ConfigurationToggle title="IP Settings" linkTo="ip-settings" {...props} />, { path });
  expect(screen.getByTestId("LinkWidget").getAttribute("href")).toBe(href);
  // A row has either a link or the "Unavailable" mark, not both.
  expect(screen.queryAllByLabelText("Unavailable")).toHaveLength(href ? 0 : 1);
});

it("a link row's switch toggles without following the link", async () => {
  const onToggle = vi.fn();
  const { user } = renderInApp(<ConfigurationToggle title="Auto-Reboot" linkTo="schedule" connectionState="STATE1" onToggle={onToggle} />, {
    path: `${device}/configure`,
  });
  await user.click(screen.getByRole("switch", { name: "Auto-Reboot" }));
  // Comparing the whole list of calls also proves that the switch fired once and passed nothing
  // but the new value.
  expect(onToggle.mock.calls).toEqual([[true]]);
  expect(currentPath()).toBe(`${device}/configure`);

  // Pressing the title does navigate, which shows that the unchanged path above was the switch's
  // doing and not a dead link.
  await user.click(screen.getByText("Auto-Reboot"));
  expect(currentPath()).toBe(`${device}/schedule`);
});

it("a link row leaves a select all its width", () => {
  const select = <TextField select native={false} options={[{ value: 1, label: "195V - 253V" }]} value={1} />;
  renderInApp(
    <>
      {/* Its styles come first, and the row's would win. */}
      {select}
      <ConfigurationToggle link title="Safe Voltage" action={select} />
    </>,
  );
  const hiddenInputs = [...document.querySelectorAll("input[aria-hidden]")];
  // One hidden input belongs to the select on its own, the other to the one in the row. Were the
  // row to restyle its input, that would no longer be absolute and would take up width beside the
  // select.
  expect(hiddenInputs.map((input) => getComputedStyle(input).position)).toEqual(["absolute", "absolute"]);
});

// Enter and a click on the title make two presses. The click in the dialog must not become a
// third, and a disabled row hears none.
it.each([
  { row: "link row", handler: "onClick", props: { link: true }, presses: 2 },
  { row: "disabled link row", handler: "onClick", props: { link: true, disabled: true }, presses: 0 },
  { row: "title row", handler: "onTitleBarClick", props: {}, presses: 2 },
  { row: "disabled title row", handler: "onTitleBarClick", props: { disabled: true }, presses: 0 },
])("a $row hears $presses presses by keyboard and mouse, none from its dialog", async ({ handler, props, presses }) => {
  const press = vi.fn();
  // React events bubble through the component tree, so a click in this portal reaches the row
  // although its element lies elsewhere in the document.
  const dialog = createPortal(<p>In a dialog</p>, document.body);
  const { user } = renderInApp(
    <ConfigurationToggle title="Reset" connectionState="STATE1" action={dialog} {...props} {...{ [handler]: press }} />,
  );
  await user.tab();
  await user.keyboard("{Enter}");
  await user.click(screen.getByText("Reset"));
  await user.click(screen.getByText("In a dialog"));
  expect(press).toHaveBeenCalledTimes(presses);
});

// The text joins title, action and body. Without a variant, loading keeps "Edit" and hides the
// body; as a link, the body stays and the action gives way to the spinner.
it.each([
  { props: { action: "Edit", onToggle: () => {} }, text: "LEDEditBody", spinners: 0 },
  { props: { loading: true, action: "Edit" }, text: "LEDEdit", spinners: 1 },
  { props: { loading: true, variant: "control" }, text: "LED", spinners: 1 },
  { props: { loading: true, variant: "link", action: "Edit" }, text: "LEDBody", spinners: 1 },
] as const)("a card with $props reads $text", ({ props, text, spinners }) => {
  renderInApp(
    <ConfigurationToggle title="LED" {...props}>
      Body
    </ConfigurationToggle>,
  );
  expect(document.body.textContent).toBe(text);
  expect(screen.queryAllByRole("progressbar")).toHaveLength(spinners);
  // Holds for the first case too: a given `action` takes the switch's place even though `onToggle`
  // is set.
  expect(screen.queryByRole("switch")).toBeNull();
});

it("a collapsible card starts open and removes its body while closed", async () => {
  const { user } = renderInApp(
    <DeviceWidgetCollapsible title="Ports" connectionState="STATE1">
      <p>Port 1</p>
    </DeviceWidgetCollapsible>,
  );
  // Asking for `expanded: true` makes the query fail unless the card starts open.
  await user.click(screen.getByRole("button", { name: "Ports", expanded: true }));
  // The body may leave the document some time after the click, so its removal is awaited; on
  // reopening it is there at once.
  await waitFor(() => expect(screen.queryByText("Port 1")).toBeNull());
  await user.click(screen.getByText("Ports"));
  expect(screen.getByText("Port 1")).toBeInTheDocument();
});
