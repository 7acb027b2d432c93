/*
 * Runs the data request dialog from choosing a customer through a refused request to a successful
 * one, and checks which customer the service recorded.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { dataRequestsOf } from "~service/customers/dataRequests.routes";
import { seeder } from "~service/seed/customerBook";
import { button, pressWhenEnabled } from "~test/access";
import { renderInApp } from "~test/render";
import { service } from "~test/service";

it("asks for the data of the chosen one of two namesakes, keeping the choice through a failure", async () => {
  for (const id of ["twin-1", "twin-2"]) seeder(service.world).customer(id, { businessName: "Twin Oaks" });
  const mend = service.refuse("POST /v1/customers/data-requests");
  const closeDialog = vi.fn();
  const { user } = renderInApp(<DialogHost dialog={[true, "requestCustomerDataDialog"]} closeDialog={closeDialog} />);

  await user.click(await screen.findByRole("combobox", { name: "Select Customer" }));
  // Nothing is chosen yet, so the form must not be sendable.
  expect(button("Request Data")).toBeDisabled();
  await user.paste("Twin Oaks");
  // Both options read the same, so picking the second shows that the choice is held by id and not
  // by its label.
  await user.click(screen.getAllByRole("option")[1]);
  await pressWhenEnabled(user, "Request Data");
  await screen.findByText("Failed to request customer data. Please try again.");
  expect(closeDialog).not.toHaveBeenCalled();

  mend();
  // Pressed again without choosing anew: the choice must have survived the failure.
  await pressWhenEnabled(user, "Request Data");
  await waitFor(() => expect(closeDialog).toHaveBeenCalled());
  // One entry also proves that the refused try left no request behind.
  expect(dataRequestsOf(service.world)).toEqual(["twin-2"]);
});
