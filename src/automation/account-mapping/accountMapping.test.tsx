/*
 * Tests the linking alert on a location's automation page, against the test service. The first
 * test goes through a refused and a successful link; the others set the state to see what is
 * explained, what can be linked and when the alert is absent.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { openApp } from "~test/openApp";
import { siteOf } from "~test/rooms";
import { service } from "~test/service";

const STATE = "GET /v1/locations/tate-house/account-mappings/state";
const LINK = "POST /v1/locations/tate-house/account-mappings";
const TITLE = "Location to Keystead Account Linking";

/**
 * The right has to be granted before the app opens, as the alert asks for the state only if the
 * user has it.
 */
function open({ mayForce = true, phone = false } = {}) {
  if (mayForce) Object.assign(service.world.users.get("dealer") ?? {}, { rights: ["canForceAccountMapping"] });
  return openApp("/customers/tate/tate-house/categories/control-automation", { phone }).user;
}

it("links the account on the second try, and goes", async () => {
  const user = open();
  await user.click(await screen.findByLabelText("Linking details"));
  expect(screen.getByText(/registered to the Keystead Customer "tate-residence"\.$/)).toBeVisible();
  const stopRefusing = service.refuse(LINK);
  await user.click(screen.getByText("Link Keystead Account"));
  await user.click(screen.getByText("Confirm"));
  await screen.findByText("Error linking KT account");
  // The dialog closes after a failure too, so the second try starts from the alert's button again.
  await waitFor(() => expect(screen.queryByText("Confirm")).toBeNull());

  stopRefusing();
  await user.click(screen.getByText("Link Keystead Account"));
  await user.click(screen.getByText("Confirm"));
  await screen.findByText("Successfully Linked");
  // The title stands in both the alert and the dialog, so an empty list means that both are gone.
  await waitFor(() => expect(screen.queryAllByText(TITLE)).toEqual([]));
  expect(service.bodies(LINK).at(-1)).toEqual({ locationId: "tate-house" });
  expect(siteOf("tate-house").account?.accountName).toBe("tate-residence");
});

// `links` is the number of link buttons: none for a mere obstacle, one for a state that can be
// confirmed.
it.each([
  { state: "PARTNER_NOT_MAPPED", text: /is not linked to a Keystead Dealer Account/, links: 0 },
  { state: "DEALER_MISMATCH", text: /"oak"\. The Keystead Customer Account's Dealer does not align/, links: 1 },
])("explains $state", async ({ state, text, links }) => {
  service.answer(STATE, { state, keysteadAccountName: "oak" });
  await open().click(await screen.findByLabelText("Linking details"));
  expect(screen.getByText(text)).toBeVisible();
  expect(screen.queryAllByText("Link Keystead Account")).toHaveLength(links);
});

// The cases are a user without the right, a narrow screen and a state the texts don't know.
it.each([{ state: "ELIGIBLE", mayForce: false }, { state: "ELIGIBLE", phone: true }, { state: "SOMETHING_NEW" }])(
  "stays away for %j",
  async ({ state, ...options }) => {
    service.answer(STATE, { state });
    open(options);
    // Waiting for other content of the page first keeps the next check from passing merely because
    // nothing is drawn yet.
    await screen.findByText("Keystead Project Settings");
    expect(screen.queryByText(TITLE)).toBeNull();
  },
);
