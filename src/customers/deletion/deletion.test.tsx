/*
 * Drives the deletion dialogs as a user would and compares the screen with what a simulated
 * service received and still holds. Three ways of deleting exist side by side, chosen by flags:
 * registry, plain and wizard. Tests either go through a location's menu or mount one dialog at
 * "/here", click on to the step that asks for typed words, and submit. The service's world can be
 * changed, and its answers held or refused, at chosen moments, so the order of those calls within
 * a test matters.
 */
import { cleanup, fireEvent, screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { type ComponentProps, useState } from "react";
import { describe, expect, it, vi } from "vitest";
import { LocationWorkspace } from "~/locations/LocationWorkspace";
import { useGetDevicesV1Query } from "~/services/slices/devices.slice";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { automationSiteOf } from "~service/automation/automationSites";
import { register, unregister } from "~service/automation/projectLifecycle";
import { addDevice } from "~service/deviceKinds";
import { devicesAt } from "~service/records";
import { DEALER_COMPANY } from "~service/seed/people";
import type { Location } from "~service/world";
import { setFlags, withFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath, renderInApp } from "~test/render";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { useCustomer } from "../useCustomer";
import { DeleteCustomerLocationDialog } from "./older/DeleteCustomerLocationDialog";

/**
 * Registry overrides no flag, plain switches off both, and wizard switches off newDeleteModal
 * alone.
 */
const flagsFor = {
  registry: {},
  plain: { newDeleteModal: false, dorcLocationDelete: false },
  wizard: { newDeleteModal: false },
};

type OlderProps = Omit<ComponentProps<typeof DeleteCustomerLocationDialog>, "isOpen" | "onClose" | "leaveTo">;

/**
 * Holds the open state itself, so that closing takes effect and a test can check that the question
 * is gone. Leaving uses the app's real hook, which lets path checks see actual navigation.
 */
function Older(props: OlderProps) {
  const [isOpen, setIsOpen] = useState(true);
  return <DeleteCustomerLocationDialog {...props} isOpen={isOpen} onClose={() => setIsOpen(false)} leaveTo={useLeaveScreen().leaveTo} />;
}

/**
 * Flags are set before rendering. The path "/here" belongs to no customer, so a changed path shows
 * that the dialog navigated.
 */
function openOlder(way: "plain" | "wizard", props: OlderProps) {
  setFlags(flagsFor[way]);
  return renderInApp(withFlags(<Older {...props} />), { path: "/here" }).user;
}

/**
 * Closing does nothing here, so the host goes on being given the same dialog. Tests about
 * dismissal go through the location's menu instead.
 */
function Registry(props: Pick<ComponentProps<typeof DialogHost>, "dialog" | "selectedRows">) {
  return <DialogHost {...props} closeDialog={() => {}} leaveTo={useLeaveScreen().leaveTo} />;
}

/**
 * The further props reach the dialog through the host, such as the customerId a location needs. No
 * caller passes takesCustomerAlong, so a location opened this way is not turned into its customer.
 */
function openRegistry(key: "deleteCustomer" | "deleteLocation", id: string, further = {}) {
  return renderInApp(<Registry dialog={[true, key]} selectedRows={[id]} {...further} />, { path: "/here" }).user;
}

/**
 * Waits for the button to appear. The selector matters because a dialog's title can carry the same
 * text as its button, as "Delete Location" does.
 */
const press = async (user: UserEvent, text: string) => user.click(await screen.findByText(text, { selector: "button" }));

/** Says yes to every question. */
async function goToWords(user: UserEvent) {
  // The number of questions differs between dialogs and may be zero, so the loop looks again after
  // each click. If neither the words nor the button turn up, the search inside press rejects and
  // ends the test.
  while (!screen.queryByText(/^To delete/)) await press(user, "Yes, Continue");
}

/**
 * A function rather than a value, so each call, also inside waitFor, sees the requests made up to
 * then.
 */
const deletions = () => service.requests().filter(({ method }) => method === "DELETE");
const deviceIdsAt = (locationId: string) => devicesAt(service.world, locationId).map(({ deviceId }) => deviceId);

/**
 * These serve both to find seeded places and as props for the dialogs. The location counts matter
 * most: solo has a single location, so deleting it can mean the customer, while seven and harbour
 * have others left.
 */
const solo = { customerId: "solo", locationId: "solo-home", locationCount: 1, deviceCount: 1 };
const practice = { customerId: "seven", locationId: "seven-3", locationCount: 7, deviceCount: 3 };
const boathouse = { customerId: "harbour", locationId: "boathouse", locationCount: 2, deviceCount: 5 };

describe("from a location's menu", () => {
  // The change in meanwhile happens after the page has loaded and the menu is open, but before the
  // dialog is. The page therefore holds outdated data, and the dialog passes only if it reads
  // again.
  async function chooseDeletion(way: keyof typeof flagsFor, { customerId, locationId }: typeof solo, meanwhile = () => {}) {
    setFlags(flagsFor[way]);
    // The second route renders nothing; it merely gives the dialog somewhere to lead to, so that
    // the path can be checked.
    const routes = [
      { path: "/customers/:customerId/:locationId/*", element: <LocationWorkspace /> },
      { path: "/customers/:customerId?/more-locations?", element: null },
    ];
    const { user } = openScreens(routes, { path: `/customers/${customerId}/${locationId}/linked-resources` });
    await user.click(await screen.findByLabelText("More Actions"));
    meanwhile();
    await user.click(screen.getByText("Delete Location"));
    return user;
  }

  // The last location goes as its customer in all three ways. With one location left, registry and
  // plain lead to the customer's page, the wizard to the list of further locations.
  it.each([
    { way: "registry", place: solo, words: "DELETE CUSTOMER", path: "/customers" },
    { way: "registry", place: boathouse, words: "DELETE LOCATION", path: "/customers/harbour" },
    { way: "plain", place: solo, words: "DELETE CUSTOMER", path: "/customers" },
    { way: "plain", place: boathouse, words: "DELETE LOCATION", path: "/customers/harbour" },
    { way: "wizard", place: solo, words: "DELETE CUSTOMER", path: "/customers" },
    { way: "wizard", place: boathouse, words: "DELETE LOCATION", path: "/customers/harbour/more-locations" },
  ] as const)("$way: $place.locationId goes with $words and leads to $path", async ({ way, place, words, path }) => {
    // Taken before the deletion, because afterwards the device can no longer be looked up by its
    // location.
    const [deviceId] = deviceIdsAt(place.locationId);
    const user = await chooseDeletion(way, place);
    await goToWords(user);
    await user.keyboard(`${words}{Enter}`);

    await waitFor(() => expect(currentPath()).toBe(path));
    expect(service.world.locations.has(place.locationId)).toBe(false);
    // The customer must survive exactly when the words named the location: true for boathouse,
    // false for solo-home.
    expect(service.world.customers.has(place.customerId)).toBe(words === "DELETE LOCATION");
    expect(service.world.devices.has(deviceId)).toBe(false);
    // One request in all. Registry and plain send the choice for the devices as text in the query,
    // while the wizard sends none.
    expect(deletions().map(({ query }) => query.unclaimDevices)).toEqual([way === "wizard" ? undefined : "true"]);
    expect(screen.getByText(way === "wizard" ? /^(Customer|Location) successfully deleted$/ : "Successfully Deleted")).toBeInTheDocument();
  });

  it.each(["registry", "plain", "wizard"] as const)("%s: names what is to go to the last step", async (way) => {
    // The expected text has no space between "Practice 3" and the customer's name because the
    // lines are separate elements, whose text is joined directly.
    for (const { place, names } of [
      { place: practice, names: "Practice 3Seven Oaks Dental" },
      { place: solo, names: "Sam Solano" },
    ]) {
      const user = await chooseDeletion(way, place);
      await goToWords(user);
      expect(screen.getByRole("dialog")).toHaveTextContent(names);
      // Two screens are opened within one test, so the first has to be unmounted or its dialog
      // would be found again on the second pass.
      cleanup();
    }
  });

  describe.each(["registry", "plain", "wizard"] as const)("%s, after a colleague's change", (way) => {
    it("spares the customer who has got a second location", async () => {
      const { locations } = service.world;
      // A copy of the only location under a new id raises the count from 1 to 2 behind the page's
      // back. The words asked for must then change from customer to location.
      const addLocation = () => locations.set("annex", { ...locations.get("solo-home"), locationId: "annex" } as Location);
      const user = await chooseDeletion(way, solo, addLocation);
      await goToWords(user);
      await user.keyboard("DELETE LOCATION{Enter}");
      await screen.findByText(/successfully deleted/i);
      expect([locations.has("solo-home"), locations.has("annex")]).toEqual([false, true]);
    });

    it("asks about a device that was added", async () => {
      // This location starts without devices, so the expected count of 1 can come from the added
      // switch alone.
      const addSwitch = () => addDevice(service.world, "switch", { deviceId: "new", companyId: DEALER_COMPANY, locationId: "seven-2" });
      await chooseDeletion(way, { ...practice, locationId: "seven-2" }, addSwitch);
      expect(await screen.findByText(/^All devices/)).toHaveTextContent("All devices (1)");
    });

    it("does not take the customer in place of a location that is gone already", async () => {
      // Without boathouse, harbour is down to one location. A check of the count alone would now
      // offer to delete the customer, although the user chose a location that no longer exists.
      await chooseDeletion(way, boathouse, () => void service.world.locations.delete("boathouse"));
      await screen.findByText(/^Unable to load this location/);
      expect(screen.queryByText("Yes, Continue")).toBeNull();
    });
  });

  it.each(["registry", "plain", "wizard"] as const)("%s: a late answer leaves the user on the page gone to", async (way) => {
    // Holding the answer leaves time to go elsewhere while the request is under way.
    const release = service.hold("DELETE /v2/locations");
    const user = await chooseDeletion(way, boathouse);
    await goToWords(user);
    await user.keyboard("DELETE LOCATION{Enter}");
    await waitFor(() => expect(deletions()).toHaveLength(1));
    // pushState changes the address without telling anyone, so the event is fired by hand to make
    // the router notice.
    history.pushState(null, "", "#/customers/solo");
    fireEvent.popState(window);
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());

    // Released once the dialog has gone with its page. The success message still appears, but the
    // path must not be pulled away from where the user went.
    release();
    await screen.findByText(/successfully deleted/i);
    expect(currentPath()).toBe("/customers/solo");
  });

  // The counterpart of the late answer above: closing the dialog is not leaving the page. The user
  // still stands on a location that is about to vanish, so the navigation has to happen.
  it("leaves the deleted location although the dialog was dismissed during the request", async () => {
    const release = service.hold("DELETE /v2/locations");
    const user = await chooseDeletion("registry", boathouse);
    await goToWords(user);
    await user.keyboard("DELETE LOCATION{Enter}");
    await waitFor(() => expect(deletions()).toHaveLength(1));
    fireEvent.keyDown(screen.getByRole("dialog"), { key: "Escape" });
    expect(screen.queryByRole("dialog")).toBeNull();

    release();
    await waitFor(() => expect(currentPath()).toBe("/customers/harbour"));
  });
});

// These mount each dialog directly with the same props, so that a caller's odd values can be tried
// without a page in between.
describe.each([
  { way: "registry", open: (place: OlderProps) => openRegistry("deleteLocation", place.locationId ?? "", place) },
  { way: "plain", open: (place: OlderProps) => openOlder("plain", place) },
  { way: "wizard", open: (place: OlderProps) => openOlder("wizard", place) },
])("$way", ({ open }) => {
  it("keeps the customer while the number of locations is unknown, and sends once", async () => {
    const release = service.hold("DELETE /v2/locations");
    // A count of 0 stands for a number not known yet. It must not be read as "the last location",
    // which would take the customer along.
    const user = open({ ...practice, locationCount: 0 });
    await goToWords(user);
    // Enter is pressed one letter short of the full words, which must send nothing. The missing
    // letter then completes them.
    await user.keyboard("DELETE LOCATIO{Enter}");
    expect(deletions()).toEqual([]);

    await user.keyboard("N{Enter}");
    await waitFor(() => expect(deletions()).toHaveLength(1));
    // A second Enter while the first answer is held back would delete twice if the form did not
    // guard itself.
    await user.keyboard("{Enter}");
    release();
    await screen.findByText(/successfully deleted/i);
    expect(deletions().map(({ path }) => path)).toEqual(["/v2/locations"]);
    expect(service.world.customers.has("seven")).toBe(true);
  });

  it("explains a controller that was registered meanwhile and keeps the typed words", async () => {
    const user = open(practice);
    await goToWords(user);
    // Added after the dialog has read the projects and reached its last step, so the obstacle
    // comes to light on sending.
    addDevice(service.world, "controller", { deviceId: "late", companyId: DEALER_COMPANY, locationId: "seven-3", registered: true });
    await user.keyboard("DELETE LOCATION{Enter}");
    await screen.findByText(/^Locations with a registered automation controller cannot be deleted\./);
    expect(screen.getByLabelText(/^To delete/)).toHaveValue("DELETE LOCATION");
    // The button has to recover as well, or the user could not try again with the words that were
    // kept.
    await waitFor(() => expect(screen.getByText(/^Delete location$/i, { selector: "button" })).toBeEnabled());
    expect(currentPath()).toBe("/here");
  });
});

/**
 * Reads through the app's own queries, as any screen would, so the text follows a deletion only if
 * those queries are brought up to date. Until they answer it contains "undefined".
 */
function Counts() {
  const inventory = useGetDevicesV1Query({}).data?.items.filter(({ deviceId }) => deviceId.startsWith("seven-3"));
  return `${useCustomer("seven").data?.totalLocations} locations, ${inventory?.length} in stock`;
}

describe("the registry's dialogs", () => {
  it("sends the devices to the inventory, and what is on the screen follows", async () => {
    const host = <Registry dialog={[true, "deleteLocation"]} selectedRows={["seven-3"]} {...practice} />;
    const { user } = renderInApp(
      <>
        <Counts />
        {host}
      </>,
    );
    // Fixes the starting point, so that 6 locations and 3 in stock later on prove a change: one
    // location gone and its three devices moved.
    await screen.findByText("7 locations, 0 in stock");
    await user.click(await screen.findByLabelText("Send devices to inventory"));
    await goToWords(user);
    // Lower case is enough in the registry's dialog, unlike in the wizard.
    await user.keyboard("delete location{Enter}");
    await screen.findByText("6 locations, 3 in stock");
    expect(currentPath()).toBe("/customers/seven/more-locations");
  });

  it("keeps the choice for the devices through a refusal whose re-read fails too", async () => {
    const user = openRegistry("deleteLocation", "seven-3", practice);
    await user.click(await screen.findByLabelText("Send devices to inventory"));
    await goToWords(user);
    // Refused after the dialog has opened, so its first reads succeed. The deletion fails, and so
    // do the reads that follow it.
    for (const route of ["DELETE /v2/locations", "GET /v2/locations", "GET /v2/customers"]) service.refuse(route, 503, "Not now.");
    await user.keyboard("delete location{Enter}");
    await screen.findByText("Not now.");
    // One read from the opening and one after the refusal make 2. Waiting for the second ensures
    // that its failure has had a chance to disturb the form before the next attempt.
    await waitFor(() => expect(service.requests("GET /v2/locations")).toHaveLength(2));
    await press(user, "Delete Location");

    // Both attempts must say "false". A form built anew after the failed read would have lost the
    // choice and sent its default.
    await waitFor(() => expect(deletions().map(({ query }) => query.unclaimDevices)).toEqual(["false", "false"]));
    expect(screen.getByLabelText("Send devices to inventory")).toBeChecked();
  });

  // The fresh count is 1 here, but without takesCustomerAlong the customer is left standing, now
  // with no location.
  it("deletes only the location when asked for a customer's last one", async () => {
    const user = openRegistry("deleteLocation", "solo-home", solo);
    await goToWords(user);
    await user.keyboard("delete location{Enter}");
    await waitFor(() => expect(currentPath()).toBe("/customers"));
    expect(service.world.customers.has("solo")).toBe(true);
  });

  it("lists the first hundred of a customer's locations", async () => {
    const [model] = [...service.world.locations.values()].filter(({ customerId }) => customerId === "chain");
    // Numbers 61 to 130 add 70 locations and bring the customer to 130. With 100 listed, 30 remain
    // for the closing line.
    for (let n = 61; n <= 130; n++) service.world.locations.set(`chain-${n}`, { ...model, locationId: `chain-${n}` });
    openRegistry("deleteCustomer", "chain");
    await screen.findByText("30 more locations");
    // Each listed location has one element whose id ends in "-name", so counting those counts the
    // rows.
    expect(document.querySelectorAll("[id^=customerList-chain-][id$=-name]")).toHaveLength(100);
    expect(document.getElementById("customerList-chain-3-deviceCount")?.textContent).toBe("1 device");
  });

  it("has no choice to offer for a location without devices", async () => {
    openRegistry("deleteLocation", "seven-2", practice);
    await screen.findByText("0 devices");
    expect(screen.queryByLabelText("Delete devices")).toBeNull();
  });
});

/**
 * The word in the middle may be customer or location, so one pattern serves both kinds of dialog.
 */
const UNREAD_DEVICES = /^Unable to load this \w+'s devices/;

// Each row fails one read that its dialog depends on. The question must stay away, since a failed
// read says nothing about what would be deleted.
it.each([
  { route: "GET /v2/customers", open: () => openRegistry("deleteCustomer", "solo") },
  { route: "GET /v2/locations", open: () => openRegistry("deleteLocation", "seven-3", practice) },
  { route: "GET /v1/devices", open: () => openOlder("wizard", practice) },
  {
    route: "GET /v2/accounts/automation",
    open: () => openOlder("wizard", practice),
    text: "The automation projects of this location could not be read.",
  },
])("does not go on when $route fails", async ({ route, open, text = UNREAD_DEVICES }) => {
  service.refuse(route);
  open();
  await screen.findByText(text);
  expect(screen.queryByText("Yes, Continue")).toBeNull();
});

describe("the plain dialog", () => {
  it("deletes the customer when asked to, keeps the devices and stays on the page", async () => {
    const onSuccess = vi.fn();
    // The customer has seven locations, yet shouldDeleteCustomer decides, so the words asked for
    // are those of the customer. With shouldRedirect off, the path must stay as it is.
    const user = openOlder("plain", { ...practice, shouldDeleteCustomer: true, shouldRedirect: false, onSuccess });
    await user.click(await screen.findByLabelText("Send devices to inventory"));
    await goToWords(user);
    await user.keyboard("delete location");
    expect(await screen.findByText("Please type 'DELETE CUSTOMER'.")).toBeInTheDocument();
    expect(screen.getByText("Delete customer")).toBeDisabled();

    // Eight backspaces remove "location" and keep "delete ", so typing "customer" completes the
    // right words.
    await user.keyboard("{Backspace>8/}customer{Enter}");
    await screen.findByText("Successfully Deleted");
    expect(onSuccess).toHaveBeenCalledExactlyOnceWith("seven");
    // A device in the inventory still exists but has no location.
    expect(service.world.devices.get("seven-3-1")).toMatchObject({ locationId: undefined });
    expect(screen.queryByText("Delete Customer?")).toBeNull();
    expect(currentPath()).toBe("/here");
  });

  it("offers no choice for Pro devices", async () => {
    openOlder("plain", { ...boathouse, hasProDevices: true });
    await screen.findByText("deleted and not sent to inventory.");
    expect(screen.queryByLabelText("Send devices to inventory")).toBeNull();
  });
});

describe("the wizard", () => {
  async function chooseTransfer(user: UserEvent) {
    await press(user, "Yes, Continue");
    await press(user, "No, Transfer Devices");
  }

  // The button can be on the screen while still disabled, and a click would then do nothing, so
  // being enabled is awaited first.
  async function confirmTransfer(user: UserEvent) {
    await waitFor(() => expect(screen.getByText("Transfer Devices", { selector: "button" })).toBeEnabled());
    await press(user, "Transfer Devices");
  }

  // With no devices there is nothing to transfer, and one click leads straight to the words. Going
  // back must drop both the typed text and the complaint about it.
  it("skips the transfer without devices, wants upper case, and forgets the words on the way back", async () => {
    const user = openOlder("wizard", { ...practice, locationId: "seven-2" });
    await press(user, "Yes, Continue");
    await user.keyboard("delete location");
    await screen.findByText("Please type DELETE LOCATION");
    expect(screen.getByText("Delete Location", { selector: "button" })).toBeDisabled();

    await press(user, "Back");
    await screen.findByText(/^All devices \(0\)/);
    await press(user, "Yes, Continue");
    expect(screen.getByLabelText(/^To delete/)).toHaveValue("");
    expect(screen.queryByText("Please type DELETE LOCATION")).toBeNull();
  });

  it("moves all of a customer's devices, never to that customer, before it deletes", async () => {
    // Collected from all seven locations before anything moves; the total is also what the opening
    // text must announce.
    const deviceIds = [1, 2, 3, 4, 5, 6, 7].flatMap((n) => deviceIdsAt(`seven-${n}`));
    const user = openOlder("wizard", { customerId: "seven", shouldDeleteCustomer: true });
    await screen.findByText(`All devices (${deviceIds.length}) assigned to this customer will be deleted unless specified below.`);
    await chooseTransfer(user);
    await user.click(screen.getByLabelText("Customer"));
    const customer = screen.getByLabelText("Customer *");
    // The field fills itself once the customers are read. Clearing it earlier would let that late
    // value overwrite what the test types.
    await waitFor(() => expect(customer).not.toHaveValue(""));
    await user.clear(customer);
    await user.keyboard("Seven Oaks");
    // The customer about to be deleted must not be on offer, or its devices would be moved to a
    // place that is going away.
    expect(screen.getByText("No options")).toBeInTheDocument();
    await user.clear(customer);
    await user.keyboard("Sam Sol");
    await user.click(within(screen.getByRole("listbox")).getByText("Sam Solano"));
    await confirmTransfer(user);
    // Choosing a transfer is only a plan. Nothing is sent until the words are confirmed.
    expect(service.requests("POST /v2/devices/transfer")).toEqual([]);

    await user.keyboard("DELETE CUSTOMER{Enter}");
    await screen.findByText("Customer successfully deleted");
    // The target location has a device of its own, so the check asks for the moved ones to be
    // among those found.
    expect(deviceIdsAt("solo-home")).toEqual(expect.arrayContaining(deviceIds));
  });

  it("deletes nothing when the transfer fails, and tries again", async () => {
    // The transfer comes before the deletion, so its failure must stop everything that follows.
    // Otherwise devices meant to be kept would go with the location.
    const stopRefusing = service.refuse("POST /v2/devices/transfer", 500, "The devices are busy.");
    const user = openOlder("wizard", boathouse);
    await chooseTransfer(user);
    await confirmTransfer(user);
    await user.keyboard("DELETE LOCATION{Enter}");
    await screen.findByText("The devices are busy.");
    expect(deletions()).toEqual([]);

    stopRefusing();
    // The same button starts over with the transfer and then deletes. Inventory was left as the
    // target, so the device ends up without a location.
    await press(user, "Delete Location");
    await screen.findByText("Location successfully deleted");
    expect(service.world.devices.get("offline-switch")).toMatchObject({ locationId: undefined });
  });

  it("sends nothing when the form is submitted before the words are asked for", async () => {
    const user = openOlder("wizard", practice);
    await chooseTransfer(user);
    // Submits the form directly, past its buttons, as a stray Enter could. At this step it must
    // not count as consent to transfer or delete.
    fireEvent.submit(screen.getByLabelText("Inventory"));
    await confirmTransfer(user);
    await user.keyboard("DELETE");
    expect([...service.requests("POST /v2/devices/transfer"), ...deletions()]).toEqual([]);
  });

  it("takes back a transfer that was chosen first", async () => {
    const user = openOlder("wizard", practice);
    await chooseTransfer(user);
    await user.click(screen.getByLabelText("Customer"));
    // Going back and answering yes to everything replaces the transfer chosen before, so the
    // device is deleted and not moved.
    await press(user, "Back");
    await goToWords(user);
    await user.keyboard("DELETE LOCATION{Enter}");
    await screen.findByText("Location successfully deleted");
    expect(service.world.devices.has("seven-3-1")).toBe(false);
  });

  it("does not empty a site whose controller has been registered since the opening", async () => {
    const site = automationSiteOf(service.world, "pier-7");
    // Unregistered before the opening, so the wizard finds no obstacle and lets the transfer be
    // planned. It is registered again just before the words are sent.
    unregister(site, site.controllers[0]);
    const user = openOlder("wizard", { customerId: "harbour", shouldDeleteCustomer: true });
    await chooseTransfer(user);
    await confirmTransfer(user);
    register(site, site.controllers[0]);
    await user.keyboard("DELETE CUSTOMER{Enter}");
    await screen.findByText(/^One or more locations have a registered automation controller\./);
    // The registration has to be noticed before the transfer. Noticed at the deletion, it would
    // leave the customer in place with its devices already moved away.
    expect(service.requests("POST /v2/devices/transfer")).toEqual([]);
    expect(deletions()).toEqual([]);
  });
});

describe("a place with an automation project", () => {
  const manor = { customerId: "ashgrove", locationId: "manor", locationCount: 7 };
  // The placeholder names the word to type, so finding the field also checks which word is asked
  // for.
  const typeWord = async (user: UserEvent, word: string) => user.type(await screen.findByPlaceholderText(`Type '${word}'`), word);

  async function finish(user: UserEvent, words = "DELETE LOCATION") {
    await goToWords(user);
    await user.keyboard(`${words}{Enter}`);
    await screen.findByText(/successfully deleted/i);
  }

  it.each([
    { way: "registry", open: () => openRegistry("deleteLocation", "manor", manor) },
    { way: "plain", open: () => openOlder("plain", manor) },
  ])("$way: offers the deletion once the controller is unregistered, and clears its project meanwhile", async ({ open }) => {
    // Held so that the state in between can be seen: the other choice is locked and the deletion
    // question is not yet offered.
    const release = service.hold("DELETE /v2/accounts/automation/registration");
    const user = open();
    await typeWord(user, "UNREGISTER");
    await press(user, "Unregister + Clear Project");
    expect(screen.getByText("Unregister Only")).toBeDisabled();
    expect(screen.queryByText("Yes, Continue")).toBeNull();

    release();
    await finish(user);
    // Clearing the project is a request of its own and must be sent once, not repeated when the
    // dialog moves on.
    expect(service.requests("POST /v1/keystead/clearproject")).toHaveLength(1);
    expect(service.world.locations.has("manor")).toBe(false);
  });

  it.each([
    { way: "location", open: () => openRegistry("deleteLocation", "manor", manor) },
    { way: "location, older", open: () => openOlder("plain", manor) },
  ])("$way: doesn't take an unread account for none", async ({ open }) => {
    // A failed read must not pass for an account without projects, which would skip the
    // unregistering. Once the service answers again, Reload has to lead to that step.
    const recover = service.refuse("GET /v2/accounts/automation");
    const user = open();
    await screen.findByText(/^The automation projects of this \w+ could not be read\.$/);
    recover();
    await press(user, "Reload");
    await screen.findByPlaceholderText("Type 'UNREGISTER'");
  });

  it("goes on when an unregistered project is kept", async () => {
    const site = automationSiteOf(service.world, "manor");
    // A project whose controller is no longer registered does not block the deletion. Clearing it
    // is offered, and declining must lead on without any request to clear.
    unregister(site, site.controllers[0]);
    const user = openRegistry("deleteLocation", "manor", manor);
    await screen.findByText("Delete Location?");
    await press(user, "No, Do Not Clear Project");
    await finish(user);
    expect(service.requests("POST /v1/keystead/clearproject")).toEqual([]);
  });

  it("deletes a customer whose only registered controller has been unregistered", async () => {
    // Works on the whole customer, so the controller of any of its locations counts. Once the only
    // registered one is released, the question may follow.
    const user = openRegistry("deleteCustomer", "harbour");
    await typeWord(user, "UNREGISTER");
    await press(user, "Unregister Only");
    await finish(user, "DELETE CUSTOMER");
    expect(service.world.customers.has("harbour")).toBe(false);
  });

  it("wizard: transfers the devices of an unregistered project, also where it could not be cleared", async () => {
    // Unregistering succeeds and clearing fails. The failure is reported, but the transfer needs
    // just the unregistering and must still go ahead.
    service.refuse("POST /v1/keystead/clearproject");
    const user = openOlder("wizard", manor);
    await press(user, "Yes, Continue");
    await press(user, "No, Transfer Devices");
    await typeWord(user, "UNREGISTER");
    await press(user, "Unregister + Clear Project");
    await screen.findByText("Failed to clear project.");

    await press(user, "Transfer Devices");
    await finish(user);
    expect(service.world.devices.get("manor-main")).toMatchObject({ locationId: undefined, registered: false });
  });

  // Answering yes throughout needs no separate unregistering, as the request to the automation
  // path takes the registration along. For a customer that request must come first, followed by
  // the deletion of the customer; the order of the paths is part of the check.
  it.each([
    { place: manor, words: "DELETE LOCATION", paths: ["/v2/locations/automation"] },
    {
      place: { customerId: "harbour", shouldDeleteCustomer: true },
      words: "DELETE CUSTOMER",
      paths: ["/v2/locations/automation", "/v2/customers"],
    },
  ])("wizard: $words without a transfer takes the registration along", async ({ place, words, paths }) => {
    const user = openOlder("wizard", place);
    await goToWords(user);
    await user.keyboard(`${words}{Enter}`);
    await screen.findByText(/successfully deleted/i);
    expect(deletions().map(({ path }) => path)).toEqual(paths);
    expect(service.world.customers.has(place.customerId)).toBe(words === "DELETE LOCATION");
  });
});

it("shows a deletion that is under way, and offers no cancelling that would not stop it", async () => {
  const user = openRegistry("deleteCustomer", "solo");
  // Set after opening and before the words are sent, so the deletion stays under way long enough
  // to look at the progress bar and the disabled Cancel.
  const release = service.hold("DELETE /v2/customers");
  await goToWords(user);
  await user.type(screen.getByRole("textbox"), "DELETE CUSTOMER{Enter}");

  await screen.findByRole("progressbar");
  expect(screen.getByText("Cancel")).toBeDisabled();
  release();
  await screen.findByText("Successfully Deleted");
});

it("ends on the dashboard of the one location that is left", async () => {
  const { user } = openApp("/customers/harbour/boathouse/linked-resources");
  await user.click(await screen.findByLabelText("More Actions"));
  await user.click(screen.getByText("Delete Location"));
  await goToWords(user);
  // Held after the dialog has done its reading, so it delays the customer's next read. The
  // deletion is announced before the app knows that one location is left, and the late answer must
  // still lead to that location's dashboard.
  const answerCustomer = service.hold("GET /v2/customers");
  await user.keyboard("DELETE LOCATION{Enter}");
  await screen.findByText("Successfully Deleted");
  answerCustomer();
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/dashboard"));
});
