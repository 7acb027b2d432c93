/*
 * Renders the generic widgets in both looks and compares what a user can read: links, rows of
 * cells and the whole text. The look is chosen by setting a flag before rendering. The last test
 * opens a complete device page instead, to prove that the widgets are also found by type and
 * nested properly.
 */
import { screen } from "@testing-library/react";
import type { ComponentType } from "react";
import { expect, it } from "vitest";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { setFlags, withFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { renderInApp } from "~test/render";
import type { WidgetProps } from "../WidgetProps";
import KeyValueCardWidget from "./WIDGET_KEY_VALUE_CARD";
import RawDataWidget from "./WIDGET_RAW_DATA";
import TableWidget from "./WIDGET_TABLE";
import ValueTableWidget from "./WIDGET_VALUE_TABLE";

type Options = { look: string; connected?: boolean; phone?: boolean };

/**
 * Renders one widget with just the props these widgets read, hence the cast, and returns the
 * element around it. That element exists even when the widget draws nothing, so an empty result
 * can be checked too.
 */
async function show(Widget: ComponentType<WidgetProps>, widgetData: WidgetDescriptor, { look, connected = true, phone }: Options) {
  // Must come before rendering, as the widget picks its look from this flag.
  setFlags({ newDeviceDetails: look === "newer" });
  const props = { widgetData, deviceDetails: { connectionState: "STATE1", connected } } as WidgetProps;
  renderInApp(
    withFlags(
      <div data-testid="widget">
        <Widget {...props} />
      </div>,
    ),
    { phone },
  );
  return screen.findByTestId("widget");
}

/**
 * Finds the rows of a plain table and of the data grid alike and joins their cells, so that an
 * empty cell shows as nothing between two bars.
 */
const rowsOf = (widget: HTMLElement) =>
  [...widget.querySelectorAll("tbody tr, .rdg-row")].map((row) => [...row.children].map((cell) => cell.textContent).join("|"));

it.each(["newer", "older"])("the %s table links web addresses only", async (look) => {
  // Only the first entry is a web address with its scheme. The others must stay plain text, above
  // all the script.
  const content = [["https://manuals.example/a"], ["ftp://manuals.example"], ["manuals.example"], ["javascript:alert(1)"]];
  await show(TableWidget, { title: "Manuals", columns: ["Address"], content }, { look });
  // Comparing the full list of links proves that there is exactly one.
  expect(screen.getAllByRole("link").map((link) => ["href", "target", "rel"].map((name) => link.getAttribute(name)))).toEqual([
    ["https://manuals.example/a", "_blank", "noopener noreferrer"],
  ]);
});

// The older table drops a row of two cells if one is an empty string, but keeps `["a", 0]` and
// rows of three. An entry that is no list becomes an empty row. The newer grid keeps each row, and
// headers that repeat or match the grid's own fields do not mix up their cells.
it.each([
  { look: "older", columns: ["A", "B"], content: [["a", ""], ["", "b"], ["a", 0], "no list"], rows: ["a|0", "|"] },
  { look: "older", columns: ["A", "B", "C"], content: [["a", "", "c"]], rows: ["a||c"] },
  { look: "newer", columns: ["A", "B"], content: [["a", ""], "no list", [null, { b: 1 }]], rows: ["a|", "|", '|{"b":1}'] },
  { look: "newer", columns: ["id", "Actions", "A", "A"], content: [[7, "b", "c", "d"], [7]], rows: ["7|b|c|d", "7|||"] },
  { look: "newer", phone: true, columns: ["A"], content: [["a"]], rows: ["a"] },
  { look: "newer", rows: [] },
])("the $look table of $columns shows $rows", async ({ columns, content, rows, ...options }) => {
  expect(rowsOf(await show(TableWidget, { title: "Inputs", columns, content }, options))).toEqual(rows);
});

it.each([
  { look: "newer", rows: ["Layout|7.1", "Count|0"] },
  { look: "older", rows: ["Layout|7.1", " |spaces", "Count|0"] },
])("the $look value table leaves out what is blank", async ({ look, rows }) => {
  // Covers both kinds of blank: labels that are empty or a space, and values that are a space or
  // null. The zero must survive.
  const content = { Layout: "7.1", " ": "spaces", "": "empty", Blank: " ", None: null, Count: 0 };
  expect(rowsOf(await show(ValueTableWidget, { title: "Speakers", content }, { look }))).toEqual(rows);
});

// The patterns are mostly anchored at both ends, so stray text would fail them. In the tiles the
// value stands before its label, hence "0Volume", and the older look shows nothing for the nested
// "Hdmi".
it.each([
  { Widget: ValueTableWidget, look: "newer", content: { Blank: " " }, text: /^$/ },
  { Widget: ValueTableWidget, look: "older", content: ["a list"], text: /No Results/ },
  { Widget: RawDataWidget, look: "newer", content: { a: 1 }, text: /^Raw Data\{\n {2}"a": 1\n\}$/ },
  { Widget: RawDataWidget, look: "older", content: 'up  "1"', text: /^up {2}"1"$/ },
  { Widget: KeyValueCardWidget, look: "newer", content: { Volume: 0, Hdmi: { up: true } }, text: /^0Volume\{"up":true\}Hdmi$/ },
  { Widget: KeyValueCardWidget, look: "older", content: { Volume: 0, Hdmi: { up: true } }, text: /^0Volume$/ },
  { Widget: KeyValueCardWidget, look: "newer", content: "no record", text: /^$/ },
])("the $look $Widget.name reads $text for $content", async ({ Widget, look, content, text }) => {
  expect((await show(Widget, { content }, { look })).textContent).toMatch(text);
});

it("the tiles' card goes by the record's connected flag", async () => {
  // The `connectionState` stays at "STATE1", so the error icon can only come from the flag.
  await show(KeyValueCardWidget, { title: "Now Playing" }, { look: "newer", connected: false });
  expect(screen.getByLabelText("Error icon")).toBeInTheDocument();
});

it("a device's page finds all five by their types, also inside a collapse card", async () => {
  await openApp("/customers/harbour/pier-7/device/receiver-1/details");
  expect(await screen.findByText("Surround")).toBeInTheDocument();
  expect(await screen.findByText("Game console")).toBeInTheDocument();
  // Waits for the collapse card, since the lookup by id in the next step does not wait.
  await screen.findByText("Diagnostics");
  // Checking inside this panel proves that the widgets are children of the card and not merely
  // somewhere on the page.
  const diagnostics = document.getElementById("panel-Diagnostics-content");
  expect(diagnostics).toContainElement(await screen.findByText("8 ohms"));
  expect(diagnostics).toContainElement(await screen.findByText(/"hdcp": "2.3"/));
});
