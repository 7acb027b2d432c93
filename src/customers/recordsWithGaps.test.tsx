/*
 * Checks that a page copes with a list whose last record is nearly empty. `leaveGaps` has to run
 * before `openApp`, so that the first read already has the gap. The page must then show its
 * expected text and finish loading.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { service } from "~test/service";

/** Of the list's last record the service knows nothing but the ids. */
function leaveGaps(route: string) {
  service.intercept(route, async (_request, pass) => {
    const { items, ...answer } = await (await pass()).json();
    // Keeps the properties whose name ends in "id" in upper or lower case: `customerId` stays,
    // `displayAs` goes.
    const ids = Object.entries(items.at(-1)).filter(([name]) => /id$/i.test(name));
    return Response.json({ ...answer, items: [...items.slice(0, -1), Object.fromEntries(ids)] });
  });
}

const PIER = "/customers/harbour/pier-7";

it.each([
  { list: "GET /v2/customers", path: "/customers", flags: { customerDatagrid: false, dataGridUpdate: false }, shows: "Harbour Marina" },
  { list: "GET /v3/locations", path: `${PIER}/dashboard`, shows: "Local Date and Time" },
  { list: "GET /v1/locations/linkedresources", path: `${PIER}/linked-resources`, shows: "Rack photo" },
])("a record with gaps in $list takes only its own place", async ({ list, path, flags, shows }) => {
  setFlags(flags ?? {});
  leaveGaps(list);
  openApp(path);
  expect((await screen.findAllByText(shows))[0]).toBeVisible();
  await waitFor(() => expect(document.querySelector(".MuiSkeleton-root")).toBeNull());
  // These are the traces a missing value leaves in a text, a sum or a date.
  expect(document.body).not.toHaveTextContent(/undefined|NaN|Invalid Date/);
});
