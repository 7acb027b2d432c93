import { expect, it } from "vitest";
import { columnWidths, pinInView } from "~/ui/grid/columns/columnLayout";
import { deviceTableColumns } from "./deviceColumns";

const HIDDEN = ["deviceId", "brand", "model", "hasNotificationsEnabled"];
/** What a category's menu and the checkboxes leave of a window 1280 px wide. */
const AVAILABLE = 808;

it("has the status message in view beside a category's menu, clear of the pinned row menu", () => {
  const columns = deviceTableColumns.filter(({ field }) => !HIDDEN.includes(field));
  const widths = columnWidths(columns, {}, AVAILABLE);
  const endOf = (field: string) =>
    widths.slice(0, columns.findIndex((column) => column.field === field) + 1).reduce((sum, width) => sum + width);
  expect(endOf("statusMessage")).toBeLessThanOrEqual(AVAILABLE - (widths.at(-1) ?? 0));
});

it.each([
  { window: 1024, available: 508, right: ["statusMessage", "actions"] },
  { window: 1920, available: 1450, right: ["actions"] },
])("pins the status message only where the table scrolls sideways: $window px", ({ available, right }) => {
  const columns = deviceTableColumns.filter(({ field }) => !HIDDEN.includes(field));
  expect(pinInView(columns, { right: ["actions"] }, {}, available)).toEqual({ right });
});
