/*
 * Each test opens the app at an address, works the customer form as a user would, then checks the
 * screen, the recorded requests or the records in `service.world`. Records are changed directly,
 * either before the form opens or halfway through, so that the service holds something other than
 * what the page has read. `service.refuse` makes one kind of request fail until the function it
 * returns is called, and `service.loseAnswer` leaves the page without a reply. Such arrangements
 * have to come before the click or the navigation that sends the request.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { setBrowserZone } from "~test/clock";
import { setFlags } from "~test/flags";
import { choosePlace, field, fill, findField, giveConsents, saveButton } from "~test/locationForm";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

/**
 * The switch is rendered only once the customer has been read, so a test may query the form
 * synchronously after this.
 */
async function openCustomer(customerId: string) {
  const app = openApp(`/customers/${customerId}/edit`);
  await screen.findByLabelText("Customer notifications");
  return app;
}

it("offers no form for a customer that does not exist", async () => {
  openApp("/customers/deleted/edit");
  await screen.findByText("The customer could not be loaded. It may have been deleted.");
  expect(screen.queryByText("Save")).toBeNull();
});

// Typed names fill Display As through `onNameChange`; what the user types there themselves stops
// that until the field is emptied.
it("lets Display As follow the names until it is the user's own", async () => {
  const { user } = openApp("/customers/add");
  await findField("First Name");
  expect(saveButton()).toBeDisabled();
  await user.type(field("First Name"), "Ada");
  await fill(user, "Last Name", "Lane");
  expect(field("Display As")).toHaveValue("Ada Lane");

  // The text is chosen so that the names catch up with it: once First Name is "Bo", the joined
  // names are "Bo Lane" as well. A mere comparison with the names would then let "Marsh" overwrite
  // it, so this passes only if the form remembers that the user wrote it.
  await fill(user, "Display As", "Bo Lane");
  await fill(user, "First Name", "Bo");
  await fill(user, "Last Name", "Marsh");
  expect(field("Display As")).toHaveValue("Bo Lane");

  // Emptying the field hands it back to the names, but it is filled again only at the next name
  // change, here "Bo" becoming "Bob".
  await fill(user, "Display As", "");
  await user.type(field("First Name"), "b");
  expect(field("Display As")).toHaveValue("Bob Marsh");

  // The last name has 38 characters and is within the limit, while "Bob " in front of it makes 42.
  // The message therefore comes from Display As, which has to be validated although nobody typed
  // in it.
  await fill(user, "Last Name", "Marsh-Featherstonehaugh-Cholmondeley-Q");
  await screen.findByText("Must be at most 40 characters");
});

// With the flag on, one auto-claim request goes out and is refused; with it off, none is sent. The
// customer has to be created in both cases.
it.each([
  { singleDeviceTakeover: true, autoClaims: 1 },
  { singleDeviceTakeover: false, autoClaims: 0 },
])(
  "creates one customer, though the first answer is lost and $autoClaims auto-claim requests fail",
  async ({ singleDeviceTakeover, autoClaims }) => {
    setFlags({ singleDeviceTakeover });
    setBrowserZone("America/New_York");
    service.refuse("PUT /v1/locations/autoclaim");
    // The first save reaches the service but the page never learns its result, so the second click
    // must find the customer instead of creating a twin.
    service.loseAnswer("POST /v2/customers");
    const { user } = openApp("/customers/add");
    await fill(user, "First Name", "Ada");
    await fill(user, "Last Name", "Lane");
    await fill(user, "Phone Number", "704 555 0199");
    await fill(user, "Location Name", "Home");
    await choosePlace(user, "120 Main");
    await giveConsents(user);
    await user.click(saveButton());
    await screen.findByText(/^Unable to save new customer.*There was no answer/);
    await user.click(screen.getByText("OK"));
    await user.click(saveButton());

    await waitFor(() => expect(currentPath()).toMatch(/\/dashboard$/));
    // An array in `toMatchObject` must also match in length, so a second creation request would
    // fail here.
    expect(service.requests("POST /v2/customers")).toMatchObject([
      {
        body: {
          dealerId: "brightwire",
          displayAs: "Ada Lane",
          phone: "+17045550199",
          location: { name: "Home", geometry: { lat: 35.23325 } },
        },
      },
    ]);
    // The count covers both saves: the first one ends before auto-claim, because without an answer
    // there is no location id to send.
    expect(service.requests("PUT /v1/locations/autoclaim")).toHaveLength(autoClaims);
    expect(screen.queryAllByText(/auto-claim setting could not be saved/)).toHaveLength(autoClaims);
  },
);

it("keeps an edit through a failed save, and sends only the customer's own fields", async () => {
  const acceptAgain = service.refuse("PUT /v2/customers");
  // Read before the edit, to prove below that the untouched contact fields go back unchanged.
  const { email, phone } = service.world.customers.get("harbour") ?? {};
  const { user } = await openCustomer("harbour");
  expect(saveButton()).toBeDisabled();
  // The button is offered for at most one location, and this customer has more.
  expect(screen.queryByText("Delete Customer")).toBeNull();
  await fill(user, "First Name", "Mara");
  await user.click(saveButton());
  await screen.findByText("Unable to save new customer. Please try again.");
  await user.click(screen.getByText("OK"));

  acceptAgain();
  await user.click(saveButton());
  await screen.findByText("Customer information has been successfully updated.");
  const names = { firstName: "Mara", lastName: "Quill", businessName: "Harbour Marina", displayAs: "Harbour Marina" };
  // Index 1 is the second attempt, as the refused one is recorded too. `toEqual` allows no further
  // fields, so location values or phone parts leaking out of the shared form would be caught.
  expect(service.requests("PUT /v2/customers")[1].body).toEqual({ customerId: "harbour", ...names, email, phone });
});

it("asks before switching notifications off, and takes a refused switch back", async () => {
  // Starting from off lets the first click switch on without a question, which leaves the switch
  // on for the second half.
  Object.assign(service.world.locations.get("solo-home") ?? {}, { hasNotificationsEnabled: false });
  const { user } = await openCustomer("solo");
  const bell = screen.getByLabelText("Customer notifications");
  await user.click(bell);
  await screen.findByText("Customer Notifications successfully updated");

  service.refuse("PUT /v1/customers/notifications");
  await user.click(bell);
  await screen.findByText("Are you sure you want to disable notifications for this customer?");
  await user.click(screen.getByText(/^(Confirm|Yes|OK)/));
  await screen.findByText("Customer Notifications not updated");
  // The refused request must leave the bell pressed, since the service still has notifications on.
  expect(bell).toHaveAttribute("aria-pressed", "true");
  expect(service.requests("PUT /v1/customers/notifications")).toMatchObject([{ body: { enable: true } }, { body: { enable: false } }]);
});

it("says why a customer can't be deleted", async () => {
  // A customer that is shared in may not be deleted, yet its button stays visible and disabled so
  // that the title can give the reason.
  Object.assign(service.world.customers.get("solo") ?? {}, { isSharedIn: true });
  await openCustomer("solo");
  expect(screen.getByTitle("You do not have delete permissions on this customer.")).toContainElement(screen.getByText("Delete Customer"));
  expect(screen.getByText("Delete Customer")).toBeDisabled();
});

// Both versions of the dialog have to count the customer's one device.
it.each([true, false])("opens the deletion of the whole customer, newDeleteModal being %s", async (newDeleteModal) => {
  setFlags({ newDeleteModal, deleteKTLocation: false });
  const { user } = await openCustomer("solo");
  await user.click(screen.getByText("Delete Customer"));
  expect(await screen.findByText(/assigned to this customer/)).toHaveTextContent("All devices (1)");
});

// Two pages edit the same contact, the customer's own and the location's details, and both must
// keep what has changed elsewhere.
it.each(["edit", "solo-home/project-settings/location-details"])("%s writes no contact back from before", async (page) => {
  const { user, goTo } = openApp("/customers/solo/solo-home/dashboard");
  await screen.findByText("solo@customers.example");
  // The dashboard has already read the old email, so from here on the cached customer is out of
  // date.
  Object.assign(service.world.customers.get("solo") ?? {}, { email: "new@solano.example" });
  await goTo(`/customers/solo/${page}`);
  await waitFor(() => expect(field("First Name")).toHaveValue("Sam"));
  await fill(user, "Business Name", "Solano Ltd");
  // This change comes while the form is open and still holds the old phone number. Saving must
  // send the new one, because the user edited only the business name.
  Object.assign(service.world.customers.get("solo") ?? {}, { phone: "+17045550123" });
  await waitFor(() => expect(saveButton()).toBeEnabled());
  await user.click(saveButton());

  await waitFor(() => expect(service.world.customers.get("solo")?.businessName).toBe("Solano Ltd"));
  expect(service.world.customers.get("solo")).toMatchObject({ email: "new@solano.example", phone: "+17045550123" });
});

it("offers no form on a cached customer whose read has failed, until it is read again", async () => {
  const { user, goTo } = openApp("/customers/solo/solo-home/dashboard");
  // Waiting for the dashboard puts the customer in the cache; without that, the test would not
  // show that a cached copy is passed over when the read fails.
  await screen.findByLabelText("Total: 1");
  const recover = service.refuse("GET /v2/customers");
  await goTo("/customers/solo/edit");
  await screen.findByText("The customer could not be loaded. It may have been deleted.");

  recover();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(field("First Name")).toHaveValue("Sam"));
});
