/*
 * Runs the engine in the real app shell with the real store, checking what the user sees, what the
 * store holds and what the host is told. Most tests describe a small screen as data plus elements
 * and hand it to `draw`, which derives the schema from that data. The last two call the component
 * loader and the tab labelling directly.
 */
import { screen, waitFor } from "@testing-library/react";
import { type ComponentProps, useState } from "react";
import { Route, Routes } from "react-router";
import { expect, it, vi } from "vitest";
import { store } from "~/services/store";
import { openApp } from "~test/openApp";
import { currentPath, renderInApp } from "~test/render";
import type { JsonObject } from "../state/pointers";
import type { JsonSchema } from "../state/schemas";
import { selectZintraData } from "../state/ZintraState";
import { tabLabel } from "./routeData";
import { loadComponents } from "./useZintraComponents";
import type { ZintraUiSchema } from "./ZintraComponentRecord";
import { ZintraRenderer } from "./ZintraRenderer";

/**
 * Builds the schema from sample data, recursively: `{ text: "Ask" }` becomes an object with a
 * string property `text`. Entries of a list stay undescribed, and null counts as "object" because
 * that is its `typeof`.
 */
function schemaOf(value: unknown): JsonSchema {
  if (Array.isArray(value)) return { type: "array", items: {} };
  if (typeof value !== "object" || !value) return { type: typeof value };
  return { type: "object", properties: Object.fromEntries(Object.entries(value).map(([name, member]) => [name, schemaOf(member)])) };
}

/** Hands the engine a new log function each time it is drawn. */
function Host({ onLog, ...props }: ComponentProps<typeof ZintraRenderer>) {
  const [count, setCount] = useState(0);
  return (
    <>
      <button type="button" onClick={() => setCount(count + 1)}>
        Redraw
      </button>
      <ZintraRenderer {...props} onLog={(...line) => onLog?.(...line)} />
    </>
  );
}

/**
 * The elements become children of a root `Layout`, so the first one has the path "children.0". The
 * same `data` envelope serves all redraws of the host, and the two mocks are returned for the
 * assertions.
 */
function draw(data: JsonObject, ...children: ZintraUiSchema[]) {
  const [onChange, onLog] = [vi.fn(), vi.fn()];
  const props = { data: { data }, schema: schemaOf(data), uiSchema: { type: "Layout", children }, onChange };
  const screens = <Route path="device/*" element={<Host {...props} onLog={onLog} />} />;
  return { ...renderInApp(<Routes>{screens}</Routes>, { path: "/device" }), onChange, onLog };
}
const stored = () => selectZintraData(store.getState() as object);

it("the sample leads through its tabs to a field, and leaves nothing behind", async () => {
  const { user, goTo } = openApp("/device");
  await screen.findByText("12MS, 100% RES");
  // No tab was clicked yet: opening "/device" alone has led to the details tab.
  expect(currentPath()).toBe("/device/details");
  await user.click(screen.getByText("configure"));
  await user.click(screen.getByText("Configure your device"));
  expect(await screen.findByLabelText("IP Address")).toHaveValue("192.168.1.50");
  // Leaving the screen unmounts the renderer, whose cleanup resets the store.
  await goTo("/inventory");
  await waitFor(() => expect(stored()).toEqual({}));
});

// In the first row the inner slash and the question mark are expected as %2F and %3F, so they
// start neither a further segment nor a query. In the second nothing is left of the dots.
it.each([
  { path: "/../../hub-1/pro-tools?type=ssh&ipAddress=203.0.113.9", address: "/hub-1%2Fpro-tools%3Ftype%3Dssh%26ipAddress%3D203.0.113.9" },
  { path: "..", address: "/" },
])("a tab and a link to $path stay one segment below the screen", async ({ path, address }) => {
  // Link and tab read the same scope, so one `path` has to come out the same in both addresses.
  const link = { type: "ConfigureLink", scope: "#/tab" };
  const tabs = { type: "Tabs", scope: "#/tabs", children: [{ type: "Page", scope: "#/tab", children: [link] }] };
  draw({ tabs: { path: "/" }, tab: { name: "Setup", path, description: "" } }, { type: "Router", children: [tabs] });
  expect(await screen.findByText("Configure your device")).toBeVisible();
  expect(currentPath()).toBe(`/device${address}`);
  expect(screen.getByTestId("LinkWidget")).toHaveAttribute("href", `#/device${address}`);
});

it("a button tells the host and opens a dialog, whose action stays in the store", async () => {
  const { user, onChange } = draw(
    { button: { text: "Ask" }, dialog: { open: false, buttonText: "Apply", action: "#/apply" }, apply: { done: true } },
    { type: "Button", scope: "#/button", on: { click: { "#/dialog/open": true } } },
    { type: "Dialog", scope: "#/dialog" },
  );
  await user.click(await screen.findByText("Ask"));
  await user.click(await screen.findByText("Apply"));
  // `open` was set by the first click and is false again after the second. The button's own data
  // gained no `action`, since its click wrote to the dialog instead.
  expect(stored()).toEqual({ button: { text: "Ask" }, dialog: expect.objectContaining({ open: false }), apply: {} });
  // One call is expected, from the button. What the dialog writes stays between it and the store.
  expect(onChange.mock.calls.map(([, pointer]) => pointer)).toEqual(["#/button/action"]);
});

it("a field under a sidebar changes only its own entry of a list, and a redrawn host does not undo that", async () => {
  // The three pages hold the same field at the same scope, so the sidebar position alone decides
  // which entry of `value` it edits.
  const page = (scope: string) => ({ type: "Page", scope, children: [{ type: "TextField", scope: "#/zone" }] });
  const { user } = draw(
    { first: { name: "First" }, second: {}, third: { name: "Third" }, zone: { label: "Zone", value: ["a", "b", "c"] } },
    { type: "SidebarNav", children: ["#/first", "#/second", "#/third"].map(page) },
  );
  // The second child has no name and is not listed, yet Third keeps position 2 and its field shows
  // "c".
  await user.click(await screen.findByText("Third"));
  await user.type(screen.getByLabelText("Zone"), "d");
  // The click first takes the focus from the field, which stores "cd", and then redraws the host.
  // The envelope is unchanged, so it is not merged over the new value.
  await user.click(screen.getByText("Redraw"));
  expect(stored().zone).toMatchObject({ value: ["a", "b", "cd"] });
});

it("a field whose value is a number stores a number, and nothing when it is emptied", async () => {
  const { user } = draw({ port: { label: "Port", value: 80 } }, { type: "TextField", scope: "#/port" });
  const field = await screen.findByLabelText("Port");
  // The typing goes behind the existing 80, and Enter stores the draft "8080" as the number 8080.
  await user.type(field, "80{Enter}");
  expect(stored().port).toMatchObject({ value: 8080 });
  await user.clear(field);
  // Tab blurs the emptied field. Its draft is "", which a number field does not store, so the old
  // value shows again.
  await user.tab();
  expect(stored().port).toMatchObject({ value: 8080 });
  expect(field).toHaveValue(8080);
});

it("an unknown element, unusable data and a refused write each cost their own element only", async () => {
  // React reports errors caught by a boundary on the console; this keeps them out of the test
  // output.
  vi.spyOn(console, "error").mockImplementation(() => {});
  const { user, onChange, onLog } = draw(
    { select: { options: 5 }, button: { text: "Press" } },
    { type: "Hologram" },
    { type: "Select", scope: "#/select" },
    { type: "Button", scope: "#/button" },
  );
  await user.click(await screen.findByText("Press"));
  // `getByText` accepts a single match, so one boundary has failed, that of the select. The
  // unknown element draws nothing at all.
  expect(screen.getByText("This part of the screen could not be shown.")).toBeVisible();
  expect(onLog).toHaveBeenCalledWith("ERROR", "Unable to find component for element: Hologram, @path: children.0");
  expect(onLog).toHaveBeenCalledWith("ERROR", "Unable to resolve schema for #/button/action");
  // The press was refused by the store, which keeps it from the host as well.
  expect(onChange).not.toHaveBeenCalled();
});

it("a tree without end is cut off, and costs only that element", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  let tree: ZintraUiSchema = { type: "Button", scope: "#/deep" };
  // 700 levels lie far beyond the limit of 50, so the button at the bottom is never reached.
  for (let depth = 0; depth < 700; depth++) tree = { type: "Layout", children: [tree] };
  draw({ button: { text: "Press" }, deep: { text: "Deep" } }, tree, { type: "Button", scope: "#/button" });
  // A single match is required here too: the error is caught once, at the level that exceeds the
  // limit.
  expect(await screen.findByText("This part of the screen could not be shown.")).toBeVisible();
  expect(screen.getByText("Press")).toBeVisible();
});

it("a module that fails to load or has no name leaves the others usable", async () => {
  const logged = vi.spyOn(console, "error").mockImplementation(() => {});
  const sound = { name: "Sound", component: () => null };
  const records = await loadComponents({
    // This one rejects without a reason, so the loader has to cope with an undefined error.
    lost: () => Promise.reject(),
    nameless: async () => ({ default: { component: sound.component } }),
    sound: async () => ({ default: sound }),
  });
  expect(records).toEqual([sound]);
  // Both failures are logged by key, in the order of the modules, and nothing else is.
  expect(logged.mock.calls.flat()).toEqual(["Failed to load component: lost", "Failed to load component: nameless"]);
});

// The expected labels keep a run of capitals together and put a space before it, even at the start
// of " IP Address". The row that already has a space stays as it is.
it.each([
  ["Room EQs", "Room EQs"],
  ["configureIpSettings", "configure Ip Settings"],
  ["IPAddress", " IP Address"],
  ["wanIPSettings", "wan IP Settings"],
  ["myIP", "my IP"],
  ["myIPs", "my IP s"],
])("labels the tab %s", (name, label) => expect(tabLabel(name)).toBe(label));
