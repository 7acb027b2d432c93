/*
 * Tests the button from the click to the link it follows, with the service's answers arranged in
 * each test. No file is fetched: the click on the link is replaced by one that notes its address.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { DownloadFileButton } from "./DownloadFileButton";

const ROUTE = "GET /v1/report/download";

async function download() {
  const followed: string[] = [];
  // Has to be a `function`, since `this` is the link that was clicked.
  vi.spyOn(HTMLAnchorElement.prototype, "click").mockImplementation(function (this: HTMLAnchorElement) {
    followed.push(this.href);
  });
  const { user } = renderInApp(<DownloadFileButton url="/v1/report/download?locationId=7" />);
  await user.click(screen.getByRole("button", { name: "Download CSV" }));
  // Returned before the answer has to be there. The same array is filled later, which is why the
  // first test waits for it.
  return followed;
}

it("follows the address that the service hands out", async () => {
  service.answer(ROUTE, { url: "https://files.example/report.csv" });
  const followed = await download();
  await waitFor(() => expect(followed).toEqual(["https://files.example/report.csv"]));
});

it("is at work until the service has answered", async () => {
  service.hold(ROUTE);
  await download();
  expect(screen.getByRole("button", { name: /Download CSV/ })).toBeDisabled();
});

// The refusal fails in the request and the other two in the check of the address. All three must
// end in the same message, with no link followed.
it.each([
  { name: "a refusal", arrange: () => service.refuse(ROUTE) },
  { name: "an answer without an address", arrange: () => service.answer(ROUTE, {}) },
  { name: "a script for an address", arrange: () => service.answer(ROUTE, { url: "javascript:alert(1)" }) },
])("reports $name", async ({ arrange }) => {
  arrange();
  const followed = await download();
  expect(await screen.findByText("Something went wrong. Please try again")).toBeVisible();
  expect(followed).toEqual([]);
});
