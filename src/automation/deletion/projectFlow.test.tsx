/*
 * Runs the workflow hook and the project flow together in a rendered app, against a simulated
 * service whose answers the tests hold, refuse or replace. `Host` plays the part of a deletion
 * dialog: it shows the flow while the state is "pending" and otherwise prints the state's name,
 * which is why the tests wait for texts such as "reading" and "done". Assertions cover both the
 * screen and the requests sent.
 */
import { screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { describe, expect, it } from "vitest";
import { register } from "~service/automation/projectLifecycle";
import { controlTime, passTime, renderInApp } from "~test/render";
import { siteOf } from "~test/rooms";
import { changeDevice, service } from "~test/service";
import { UnregisterAndClearProjectFlow } from "./UnregisterAndClearProjectFlow";
import { useAutomationWorkflow } from "./useAutomationWorkflow";
import { AutomationProjectScope } from "./useLocationAutomationProject";

const ACCOUNT = "GET /v2/accounts/automation";
const CLEAR = "POST /v1/keystead/clearproject";

function Host({ customerId, locationId }: { customerId: string; locationId?: string }) {
  // Without a location id, the projects of the whole customer are looked for.
  const scope = locationId ? AutomationProjectScope.location : AutomationProjectScope.customer;
  const { state, flowProps } = useAutomationWorkflow({ scope, customerId, locationId });
  return state === "pending" ? <UnregisterAndClearProjectFlow type="customer" {...flowProps} /> : state;
}

const open = (customerId: string, locationId?: string) => renderInApp(<Host customerId={customerId} locationId={locationId} />).user;
/**
 * Finds the names by the ids that the list builds from part and position, in document order. The
 * single flow has no such ids.
 */
const listed = () => [...document.querySelectorAll("[id^=control_automation_info_modal_item_name_]")].map((name) => name.textContent);

it("reads the accounts of all of a customer's locations, ten at a time", async () => {
  // While the answers are held, the first batch can't finish. Exactly ten requests at that point
  // show that the second batch waits for it; the sixty at the end make six batches.
  const release = service.hold(ACCOUNT);
  open("chain");
  await waitFor(() => expect(service.requests(ACCOUNT)).toHaveLength(10));
  expect(screen.getByText("reading")).toBeVisible();
  release();
  await screen.findByText("done");
  expect(service.requests(ACCOUNT)).toHaveLength(60);
});

it("lists what it can read of a customer's projects", async () => {
  // One location's account can't be read. Its controller is missing from the list, yet the other
  // three are still offered.
  service.intercept(ACCOUNT, ({ query }, pass) => (query.locationId === "manor" ? Response.error() : pass()));
  open("ashgrove");
  await screen.findByText("Duplex controller");
  expect(listed()).toEqual(["Duplex controller", "Cottage controller", "Hayloft controller"]);
});

it("lists a customer's registered controllers until one is left", async () => {
  controlTime();
  const user = open("ashgrove");
  await screen.findByText("Before deleting customer(s), please unregister controller(s) below:");
  expect(listed()).toEqual(["Manor controller", "Duplex controller", "Cottage controller", "Hayloft controller"]);
  expect(screen.getByText("Controller registered, invitation expired")).toBeVisible();

  // The buttons are collected once, before the first click. They remain valid as rows disappear
  // because the rows are keyed by device id. `slice(1)` spares the first of the four controllers,
  // which then gets the single flow.
  for (const button of screen.getAllByText("Unregister").slice(1)) {
    await user.click(button);
    await passTime(1100);
  }
  await screen.findByText("Keystead Manor controller (Primary)");
  await screen.findByText("Manor");
});

it("clears nothing when the unregistration fails", async () => {
  service.refuse("DELETE /v2/accounts/automation/registration");
  const user = open("ashgrove", "manor");
  // The trailing space makes the word wrong, so the button stays disabled until Backspace removes
  // it.
  await user.type(await screen.findByPlaceholderText("Type 'UNREGISTER'"), "UNREGISTER ");
  expect(screen.getByText("Unregister + Clear Project")).toBeDisabled();
  await user.keyboard("{Backspace}");
  await user.click(screen.getByText("Unregister + Clear Project"));
  await screen.findByText("Failed to unregister the primary controller.");
  // The failed unregistration returns a falsy value, which stops the chained clearing.
  expect(service.requests(CLEAR)).toEqual([]);
  expect(screen.getByText("Unregister Only")).toBeEnabled();
});

describe("a dead Orrin controller does not keep its location from being deleted", () => {
  // Returns the changed device, which the first test passes on to `register`.
  const die = () => changeDevice("studio-main", { connectionState: "DISCONNECTED", connected: false });

  it("while it is registered", async () => {
    register(siteOf("studio"), die());
    const user = open("ashgrove", "studio");
    await user.type(await screen.findByPlaceholderText("Type 'UNREGISTER'"), "UNREGISTER");
    await user.click(screen.getByText("Unregister + Clear Project"));
    await screen.findByText("done");
    // "done" appears as soon as the unregistration has succeeded. The clearing is sent only after
    // that, so it has to be waited for.
    await waitFor(() => expect(service.requests(CLEAR)).toHaveLength(1));
  });

  it("once it is unregistered", async () => {
    die();
    const user = open("ashgrove", "studio");
    // For this project type the button is there only because the controller is disconnected.
    await user.click(await screen.findByText("No, Do Not Clear Project"));
    await screen.findByText("done");
  });
});

it("insists on clearing an Orrin project, for the exact word", async () => {
  const user = open("ashgrove", "studio");
  await user.type(await screen.findByPlaceholderText("Type 'CLEAR'"), "clear{Enter}");
  expect(screen.queryByText("No, Do Not Clear Project")).toBeNull();
  expect(service.requests(CLEAR)).toEqual([]);

  // Five Backspaces remove `clear`, and the right word follows. Enter is pressed twice, and the
  // single body expected below shows that the second press sends nothing.
  await user.keyboard("{Backspace>5/}CLEAR{Enter}{Enter}");
  await screen.findByText("done");
  expect(service.bodies(CLEAR)).toEqual([{ deviceId: "studio-main" }]);
});

/**
 * Changes the location under one and the same `Host`, so the state held in its hooks survives the
 * switch and has to be reset by the hooks themselves.
 */
function Switching() {
  const [locationId, setLocationId] = useState("manor");
  return (
    <>
      <button type="button" onClick={() => setLocationId("new-build")}>
        Next
      </button>
      <Host customerId="ashgrove" locationId={locationId} />
    </>
  );
}

it("forgets the project of the former location", async () => {
  const { user } = renderInApp(<Switching />);
  await screen.findByText("Unregister Controller");
  await user.click(screen.getByText("Next"));
  await screen.findByText("done");
});
