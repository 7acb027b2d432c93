/*
 * Plays the handoff and camera access flows through the app against a simulated service, starting
 * from the locations table or from the access card. The tests act as a user, then check both the
 * messages on screen and the requests that the service recorded, so an extra or misplaced request
 * fails them too. `refuse`, `hold` and `disconnect` disturb a route and have to be set before the
 * request they are meant for. Changes to `service.world` play the part of other people acting in
 * the meantime.
 */
import { act, screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { locationHeaderApi } from "~/services/slices/locationHeader.slice";
import { storedRecord } from "~/services/storedRecord";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { automationSiteOf } from "~service/automation/automationSites";
import { inviteCustomer } from "~service/automation/projectLifecycle";
import { locationActivityOf } from "~service/locations/locationHeader.routes";
import {
  box,
  button,
  chooseRowAction,
  dialogGone,
  followLetter,
  INVITATIONS,
  pressWhenEnabled,
  storedEndUser,
  USERS,
  writes,
} from "~test/access";
import { showsInCachedRead } from "~test/endpoints";
import { gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { renderInApp } from "~test/render";
import { service } from "~test/service";

const HANDOFF = "PUT /v1/oculin/handoff";
const REQUEST = "PUT /v1/oculin/reversehandoff";

/**
 * The options are rendered only once the select is open, hence the first click. The loose name
 * lets the helper serve the table's dialog as well as the card.
 */
async function chooseDuration(user: UserEvent, name: string) {
  await user.click(await screen.findByRole("combobox", { name: /Duration/ }));
  await user.click(screen.getByRole("option", { name }));
}

describe("from the locations table", () => {
  const openTable = (customerId = "wrenfield") => openApp(`/customers/${customerId}/more-locations`).user;

  async function enterOwner(user: UserEvent, email: string) {
    await user.type(await screen.findByRole("textbox", { name: "Email Address" }), email);
    await pressWhenEnabled(user, "Continue");
  }

  // Takes the first plan on offer, whichever it is, so the test that inspects the invitation
  // accepts any string as `preselectedSubscription`.
  async function sendWithPlans(user: UserEvent) {
    await pressWhenEnabled(user, "Select Plans");
    await user.click((await screen.findAllByRole("radio"))[0]);
    await pressWhenEnabled(user, "Send invite");
  }

  it("replaces an open invitation, passes the plans on and creates the owner's account", async () => {
    const user = openTable();
    await chooseRowAction(user, "wren-lodge", "Keystead Handoff");
    expect(await screen.findByRole("dialog")).toHaveTextContent("Lodge");
    await enterOwner(user, "owner@farm.example");
    await user.click(box("Oculin View"));
    await user.click(box("Velmora Connect"));
    expect(box("Velmora Connect")).toBeChecked();
    await sendWithPlans(user);
    await screen.findByText("Invitation successfully sent");
    // The order counts: the open invitation is withdrawn before its replacement is posted, and the
    // account comes last because `send` awaits the system invitation first.
    expect(writes()).toEqual([`DELETE ${INVITATIONS}`, `POST ${INVITATIONS}`, `POST ${USERS}`]);
    expect(service.bodies(`POST ${INVITATIONS}`)).toMatchObject([{ excludeAssist: false, preselectedSubscription: expect.any(String) }]);
    // The new account reaches this one location only, as `giveApps` sets it for an address without
    // a user.
    expect(storedEndUser("owner")).toMatchObject({ oculinView: true, locationsAccess: { allLocations: false, locations: ["wren-lodge"] } });
  });

  it("knows an invited user in other letter case, and invites them again", async () => {
    const user = openTable();
    await chooseRowAction(user, "wren-house", "Keystead Handoff");
    await enterOwner(user, "Nanny@customers.example");
    expect(box("Velmora Connect")).toBeChecked();
    expect(box("Velmora Connect")).toBeDisabled();
    expect(box("Oculin View")).toBeEnabled();
    await sendWithPlans(user);
    await screen.findByText("Invitation successfully resent");
    // The matched user is still invited, so the app part is a resend and not a second account.
    expect(writes()).toEqual([`POST ${INVITATIONS}`, `POST ${USERS}/resend`]);
  });

  it("goes on with an address that was entered while the users were being read", async () => {
    const user = openTable();
    await waitFor(() => gridRow("wren-house"));
    // The hold has to be in place before the dialog opens, since opening it starts the read of the
    // users.
    const release = service.hold(`GET ${USERS}`);
    await chooseRowAction(user, "wren-house", "Keystead Handoff");
    await user.click(await screen.findByRole("textbox", { name: "Email Address" }));
    await user.paste("tess@customers.example");
    release();
    await pressWhenEnabled(user, "Continue");
    // The ticked box shows that the address pasted during the read was matched with its account
    // once the users arrived.
    expect(box("Oculin View")).toBeChecked();
  });

  it("stays open while nothing has gone out, and does not claim the camera app for an existing user", async () => {
    // Refuses the invitation until `mend` is called, so the same dialog can be sent twice.
    const mend = service.refuse(`POST ${INVITATIONS}`);
    const user = openTable();
    await chooseRowAction(user, "wren-house", "Keystead Handoff");
    await enterOwner(user, "groom@customers.example");
    await user.click(box("Oculin View"));
    await sendWithPlans(user);
    await screen.findByText("Invitation cannot be sent");
    await screen.findByText("Oculin View was not added: this user already has an account.");
    // Waits until sending has finished. Otherwise the missing success message could merely mean
    // that it hasn't appeared yet.
    await waitFor(() => expect(button("Send invite")).toBeEnabled());
    expect(screen.queryByText(/Invitation successfully/)).toBeNull();
    mend();
    await user.click(button("Send invite"));
    await dialogGone();
    // The refused attempt is recorded too, which makes two posts. Nothing is written to the users,
    // as this one has no open invitation to resend.
    expect(writes()).toEqual([`POST ${INVITATIONS}`, `POST ${INVITATIONS}`]);
  });

  it("says why nothing is sent for a system that the customer has taken over meanwhile", async () => {
    const user = openTable();
    await chooseRowAction(user, "wren-lodge", "Keystead Handoff");
    await enterOwner(user, "owner@farm.example");
    // The takeover happens after the wizard has opened and before it sends, so only the status
    // read inside `handOver` can notice it.
    inviteCustomer(automationSiteOf(service.world, "wren-lodge"), "tenant@customers.example", "COMPLETE");
    await sendWithPlans(user);
    await screen.findByText("This system has already been handed off.");
    expect(writes()).toEqual([]);
  });

  it("sends nothing when the state of the invitation can't be read", async () => {
    // Makes the status read reject, which leaves `send` before either invitation goes out and ends
    // in its general error message.
    service.refuse("GET /v2/accounts/automation");
    const user = openTable();
    await chooseRowAction(user, "wren-barn", "Orrin Handoff");
    await enterOwner(user, "owner@farm.example");
    await sendWithPlans(user);
    await screen.findByText("Unable to send invitation, please try again");
    expect(writes()).toEqual([]);
  });

  it("hands cameras over after a confirmation", async () => {
    const user = openTable("lookout");
    await chooseRowAction(user, "lookout-yard", "Surveillance Handoff");
    const { name = "" } = service.world.locations.get("lookout-yard") ?? {};
    await waitFor(() => expect(screen.getByRole("dialog")).toHaveTextContent(name));
    await pressWhenEnabled(user, "Confirm");
    await screen.findByText("Surveillance handoff updated successfully.");
    // An exact match: a plain handoff carries no `handoffStartDate`, unlike the one that ends an
    // access from the card.
    expect(service.bodies(HANDOFF)).toEqual([{ locationId: "lookout-yard" }]);
  });

  it("asks for cameras, keeping the duration through a failure and for the next opening", async () => {
    const mend = service.refuse(REQUEST);
    const user = openTable();
    await chooseRowAction(user, "wren-barn", "Request Access");
    await chooseDuration(user, "Permanent");
    await pressWhenEnabled(user, "REQUEST ACCESS");
    await screen.findByText("Unable to request access, please try again");
    await user.click(button("CANCEL"));
    mend();
    await chooseRowAction(user, "wren-barn", "Request Access");
    await pressWhenEnabled(user, "REQUEST ACCESS");
    await dialogGone();
    // Index 1 is the request after the reopening, index 0 the refused one. No duration is chosen
    // the second time, so "permanent" must have been kept from the first.
    expect(service.bodies(REQUEST)[1]).toEqual({ locationId: "wren-barn", duration: "permanent" });
  });
});

it("offers no confirmation for a handoff that has no request", async () => {
  renderInApp(<DialogHost dialog={[true, "systemHandoffDialog"]} selectedRows={["here"]} closeDialog={() => {}} />);
  await screen.findByRole("heading", { name: "System Handoff" });
  // Lists every button in the rendered output, so a confirm button appearing under whatever name
  // would fail the test.
  expect(screen.getAllByRole("button").map(({ id }) => id)).toEqual(["system_system_handoff_dialog_cancel_here"]);
});

describe("the camera access card", () => {
  const openCard = (locationId: string) => openApp(`/customers/wrenfield/${locationId}/project-settings/surveillance-access`).user;
  // The customer grants the access on the service's side, so the test reads the header again to
  // bring the change to the page. `act` lets React finish the resulting updates before the next
  // check.
  const readHeader = () => act(() => storedRecord(locationHeaderApi.endpoints.getLocationsHeaderV1, { locationId: "wren-barn" }).read());

  it("follows an access from the request until it has run out", async () => {
    const user = openCard("wren-barn");
    await chooseDuration(user, "12 Hours");
    await pressWhenEnabled(user, "Send Request");
    await screen.findByText("Successfully sent request for access.");
    // The request alone grants nothing. The card writes a no-break space here, which Testing
    // Library's default matching treats as an ordinary one.
    expect(screen.getByText("Access: DISABLED")).toBeVisible();

    await followLetter();
    // Counted before the header is read, so that the check below sees just the one read that
    // follows from it.
    const locationReads = service.requests("GET /v3/locations").length;
    await readHeader();
    // Both readings are right: part minutes are dropped, so the text falls to 11:59 as soon as any
    // time has passed since the grant.
    await screen.findByText(/^12h \((11:59|12:00) remaining\)$/);
    // The right to take pictures stands in the location's record.
    await waitFor(() => expect(service.requests("GET /v3/locations")).toHaveLength(locationReads + 1));

    // 12 × 3,600,000 ms is twelve hours, the whole of the access that was asked for.
    service.world.clock.advance(12 * 3_600_000);
    await readHeader();
    await pressWhenEnabled(user, "Send Request");
    // The second request says "24h" because the form was unmounted while the access ran and came
    // back with its default instead of the earlier "12h".
    await waitFor(() => expect(service.bodies(REQUEST)).toMatchObject([{ duration: "12h" }, { duration: "24h" }]));
  });

  it("gives the access up at once, whatever the browser's clock says", async () => {
    // Puts the service ten minutes behind the browser, enough for a date taken from the browser's
    // clock to miss the one-minute margin at the end.
    service.world.clock.advance(-600_000);
    const release = service.hold(HANDOFF);
    const user = openCard("wren-house");
    await screen.findByText("PERMANENT ACCESS");
    await user.click(button("Disable Access"));
    // The request is still held here, so the changed view can't come from an answer of the
    // service.
    expect(screen.getByText("Access: DISABLED")).toBeVisible();
    release();
    await screen.findByText("Successfully sent request for to revoke access.");
    const [{ handoffStartDate, ...rest }] = service.bodies(HANDOFF) as { handoffStartDate: string }[];
    expect(rest).toEqual({ locationId: "wren-house" });
    expect(handoffStartDate).toMatch(/\.\d{3}Z$/);
    expect(Math.abs(Date.parse(handoffStartDate) - service.world.clock.now())).toBeLessThan(60_000);
  });

  it("does not say that access has ended while it goes on", async () => {
    service.disconnect(HANDOFF);
    await pressWhenEnabled(openCard("wren-house"), "Disable Access");
    await screen.findByText("Unable to revoke access, please try again.");
    // Needs no waiting: the override is cleared before the message is shown.
    expect(screen.getByText("Access: ENABLED")).toBeVisible();
  });

  it("says so when a colleague was first", async () => {
    const release = service.hold(HANDOFF);
    await pressWhenEnabled(openCard("wren-house"), "Disable Access");
    // Set while the request is held: the card opened on a running access, and the handoff is
    // complete by the time the service answers.
    locationActivityOf(service.world, "wren-house").surveillance.isHandoffComplete = true;
    release();
    await screen.findByText("Access is already revoked.");
    // The failed request has cleared the override, so this state can only come from the header.
    await screen.findByText("Access: DISABLED");
  });
});

it("has the location's header tell of a finished handoff", async () => {
  service.signIn();
  const pier = { locationId: "pier-7" };
  // Rests on the mutation invalidating "locationsHeaderV1"; without that tag a cached header would
  // go on showing the access as running.
  await showsInCachedRead("putOculinHandoffV1", pier, "getLocationsHeaderV1", pier, {
    isHubOnline: true,
    surveillance: { isHandoffComplete: true },
  });
});
