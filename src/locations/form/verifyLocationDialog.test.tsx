/*
 * Runs the verify dialog through its registry host against the fake service: a refused and
 * repeated save, Cancel, and a failed first read. `service.refuse` makes a request fail until the
 * function it returns is called, which lets each test switch from failure to success midway.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { choosePlace, fill } from "~test/locationForm";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";

/**
 * `close` is a mock, so the dialog stays on screen after it was called. The history starts at
 * "/before".
 */
function openDialog() {
  const close = vi.fn();
  const host = <DialogHost dialog={[true, "verifyLocationDialog"]} closeDialog={close} customerId="seven" locationId="seven-1" />;
  return { close, ...renderInApp(host, { path: "/before" }) };
}

it("saves only a chosen address and keeps a colleague's job code, and stays open when that fails", async () => {
  const stored = service.world.locations.get("seven-1") ?? {};
  // Without a stored value the form holds "", which `toLocationFields` turns into undefined, so
  // the request must not have the property.
  Object.assign(stored, { rescom: undefined });
  const acceptAgain = service.refuse("PUT /v2/locations");
  const { user, close } = openDialog();
  // Text typed without choosing a suggestion must not be enough to save.
  await fill(user, "Address Finder", "somewhere");
  const save = screen.getByText("Save Location Information");
  expect(save).toBeDisabled();

  await choosePlace(user, "5 Quay Walk");
  await user.click(save);
  await screen.findByText("Something went wrong. Please try again later.");
  expect(close).not.toHaveBeenCalled();

  // Changes the record behind the open dialog. The job code was not edited there, so the new one
  // has to survive.
  Object.assign(stored, { jobCode: "J-5" });
  acceptAgain();
  await user.click(save);
  await screen.findByText("Location successfully created!");
  expect(close).toHaveBeenCalledOnce();
  // The second request, since the first was refused.
  const { body } = service.requests("PUT /v2/locations")[1];
  expect(body).toMatchObject({ locationId: "seven-1", jobCode: "J-5" });
  expect(body).not.toHaveProperty("rescom");
  expect(body).toMatchObject({ addressV2: { city: "Bristol" }, geometry: { lat: 51.45712 } });
  expect(body).not.toHaveProperty("addressV2.countryShortCode");
});

it("leaves the page beneath on Cancel", async () => {
  const { user, close, goTo } = openDialog();
  // Puts a page on top of "/before", so that Cancel has one to go back to.
  await goTo("/set-up");
  await user.click(await screen.findByText("Cancel"));
  expect(close).toHaveBeenCalledOnce();
  await waitFor(() => expect(currentPath()).toBe("/before"));
});

it("asks for the location again after it could not be read", async () => {
  const answerAgain = service.refuse("GET /v3/locations");
  const { user } = openDialog();
  await screen.findByText("The location could not be loaded.");
  answerAgain();
  await user.click(screen.getByText("Reload"));
  expect(await screen.findByLabelText("Address Finder")).toHaveValue("33 Dockside Road, Denver, CO 80202, United States");
});
