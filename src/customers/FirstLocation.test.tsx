/*
 * Checks where a customer's bare address redirects to, by the number of locations and when no
 * customer can be read.
 */
import { waitFor } from "@testing-library/react";
import { useRoutes } from "react-router";
import { expect, it } from "vitest";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { FirstLocation } from "./FirstLocation";

/**
 * The catch-all route draws nothing, so the address reached can be checked without loading the
 * page that belongs to it.
 */
const Area = () =>
  useRoutes([
    { path: "/customers/:customerId", element: <FirstLocation /> },
    { path: "*", element: null },
  ]);

// Several locations lead to the choice, one to its dashboard, none to the customer's form; without
// a record the way goes back to the list.
it.each([
  ["seven", "/customers/seven/more-locations"],
  ["solo", "/customers/solo/solo-home/dashboard"],
  ["empty", "/customers/empty/edit"],
  ["foreign", "/customers"],
])("leads from the customer %s to %s", async (customerId, path) => {
  renderInApp(<Area />, { path: `/customers/${customerId}` });
  await waitFor(() => expect(currentPath()).toBe(path));
});

it("leads back to the list when the read fails", async () => {
  service.refuse("GET /v2/customers");
  renderInApp(<Area />, { path: "/customers/solo" });
  await waitFor(() => expect(currentPath()).toBe("/customers"));
});
