/*
 * Checks that pages still draw a record whose name is missing from the answer. Each case replaces
 * one answer, opens the page that reads it, and looks for another member of the same record.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";

it.each([
  {
    page: "categories/control-automation",
    path: "/v1/systemsubscriptions",
    answer: { systemSubscriptions: [{ expirationDate: "2098-07-01T12:00:00Z" }] },
    text: "07/01/2098",
  },
  {
    page: "routines/manor-main/gallery",
    path: "/v1/keystead/routines/manor-main/gallery",
    answer: { data: [{ description: "Dims the lights." }] },
    text: "Dims the lights.",
  },
])("draws a record of $path that lacks its name", async ({ page, path, answer, text }) => {
  // Must be set before the workspace opens, because opening it starts the read.
  service.answer(`GET ${path}`, answer);
  openWorkspace(`/customers/ashgrove/manor/${page}`);
  expect(await screen.findByText(text)).toBeInTheDocument();
});
