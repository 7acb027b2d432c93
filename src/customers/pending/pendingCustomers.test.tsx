/*
 * Drives accepting and denying through the rendered customer list, or through a single dialog in
 * `DialogHost`, against a test service whose recorded requests are then checked. `service.refuse`
 * and `service.hold` each return a function that ends the refusal or lets the held answer go, so a
 * test can look at the screen in between. `openAsNewCustomer` and `submit` carry the steps that
 * the tests of the accept form share.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it, vi } from "vitest";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { openCustomerList } from "~test/customerList";
import { controlTime, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";

const ACCEPT = "POST /v1/pending-customers";
const nora = { externalId: "request-1", firstName: "Nora", lastName: "Whitlock", locationName: "Orchard House" };

/**
 * Only the start of the label has to match, so a required mark after it does no harm. The selector
 * leaves out other elements that carry the same label.
 */
const field = (label: string) => screen.getByLabelText(new RegExp(`^${label}`), { selector: "input" });
/**
 * The list has a column headed "Accept Customer" as well, so the match is narrowed to a button.
 */
const acceptButton = () => screen.getByText("Accept Customer", { selector: "button" });

/** The form is checked a moment after each change. */
async function submit(user: UserEvent) {
  await waitFor(() => expect(acceptButton()).toBeEnabled());
  await user.click(acceptButton());
}

/**
 * `further` is spread last and can therefore replace `selectedCustomer` or add `refetchCustomers`.
 * The returned `closeDialog` is the mock made here.
 */
async function openAsNewCustomer(further = {}) {
  const closeDialog = vi.fn();
  const { user } = renderInApp(
    <DialogHost dialog={[true, "acceptNewCustomerDialog"]} selectedCustomer={nora} {...{ closeDialog, ...further }} />,
  );
  await user.click(await screen.findByText("Create New Customer"));
  return { user, closeDialog };
}

describe("accepting", () => {
  it("adds the location to the chosen one of two customers with one name", async () => {
    // Both customers now go by "Sam Solano", so the name can't tell them apart and only the id in
    // the request body proves which one was taken.
    Object.assign(service.world.customers.get("empty") ?? {}, { displayAs: "Sam Solano" });
    const { user } = openCustomerList(["solo", "empty"]);
    await user.click(await screen.findByLabelText("Accept Nora Whitlock"));
    // What was filled in for a new customer must not go along.
    await user.click(await screen.findByText("Create New Customer"));
    await user.click(screen.getByText("Select Existing Customer"));
    // No customer is chosen yet after the switch back, so the form must not count as complete.
    await waitFor(() => expect(acceptButton()).toBeDisabled());

    await user.click(field("Select Existing Customer"));
    await user.click(screen.getAllByText("Sam Solano", { selector: "[role=option]" })[1]);
    await submit(user);

    await screen.findByText("Customer accepted successfully");
    // The names stay empty because the id alone points to the customer. A `notifyMe` of false
    // would fail here, since `toEqual` overlooks only properties that are undefined.
    expect(service.requests(ACCEPT)[0].body).toEqual({
      externalId: "request-1",
      customer: { id: "empty", firstName: "", lastName: "", displayAs: "" },
    });
    // Accepting invalidates both the pending requests and the locations, so the request goes from
    // the screen and its location turns up without a reload by hand.
    await waitFor(() => expect(screen.queryByText("Nora Whitlock")).toBeNull());
    expect(await screen.findByText("Orchard House")).toBeVisible();
  });

  it("keeps the form through a refusal, then makes the customer even though the caller's reload fails", async () => {
    // The reload rejects on purpose. `onConfirm` swallows that, so the success must still be
    // reported and the dialog closed.
    const { user, closeDialog } = await openAsNewCustomer({ refetchCustomers: () => Promise.reject(new Error("offline")) });
    const letThrough = service.refuse(ACCEPT);
    await user.type(field("Last Name"), "-Roe");
    await submit(user);
    await screen.findByText("Failed to accept new customer. Please try again.");
    expect(closeDialog).not.toHaveBeenCalled();

    letThrough();
    await submit(user);
    await screen.findByText("Customer accepted successfully");
    expect(closeDialog).toHaveBeenCalled();
    // Index 1 is the second try. The "-Roe" typed before the refusal is still in it, which proves
    // that the form kept its values, and the display name has followed the last name.
    expect(service.requests(ACCEPT)[1].body).toEqual({
      externalId: "request-1",
      customer: { id: "", firstName: "Nora", lastName: "Whitlock-Roe", displayAs: "Nora Whitlock-Roe" },
      notifyMe: false,
    });
  });

  it("offers the existing customers again after they could not be read", async () => {
    // The refusal has to be in place before rendering, because the dialog reads the customers as
    // it opens.
    const letThrough = service.refuse("GET /v2/customers");
    const { user } = renderInApp(<DialogHost dialog={[true, "acceptNewCustomerDialog"]} selectedCustomer={nora} closeDialog={vi.fn()} />);
    await screen.findByText("The customers could not be loaded.");
    letThrough();
    await user.click(screen.getByText("Reload"));
    await waitFor(() => expect(screen.queryByText("The customers could not be loaded.")).toBeNull());
    await user.click(field("Select Existing Customer"));
    expect(screen.getByText("Harbour Marina", { selector: "[role=option]" })).toBeVisible();
  });

  it("asks for notifications when the box is ticked", async () => {
    const { user } = await openAsNewCustomer();
    await user.click(document.querySelector("[name=hasNotificationsEnabled]") as HTMLElement);
    await submit(user);
    await screen.findByText("Customer accepted successfully");
    // `toMatchObject` also compares the length of an array, so this checks that exactly one
    // request went out.
    expect(service.bodies(ACCEPT)).toMatchObject([{ notifyMe: true }]);
  });

  it("leaves the next customer's dialog open when its answer comes late", async () => {
    // Holds the answer to the first acceptance back until the dialog of the second request is
    // open.
    const release = service.hold(ACCEPT);
    const { user } = openCustomerList(["solo"]);
    const [first, second] = await screen.findAllByLabelText(/^Accept /);
    await user.click(first);
    await user.click(await screen.findByText("Create New Customer"));
    await submit(user);
    // The dialog has the keyboard while its form saves.
    fireEvent.keyDown(screen.getByRole("dialog"), { key: "Escape" });
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    await user.click(second);
    await screen.findByText("Create New Customer");

    release();
    await screen.findByText("Customer accepted successfully");
    // The late answer still brings its message, but its `closeDialog` belongs to the first request
    // and must not shut the form that is open now.
    expect(screen.getByText("Create New Customer")).toBeVisible();
  });

  it("shows which names of a request can't be taken as they are", async () => {
    // "Whitlock " five times makes 45 characters, and 44 once trimmed, which is over the limit of
    // 40. The display name built from it is longer still, hence two messages. "Nora " merely loses
    // its space.
    await openAsNewCustomer({ selectedCustomer: { ...nora, firstName: "Nora ", lastName: "Whitlock ".repeat(5) } });
    expect(await screen.findAllByText("Must be at most 40 characters")).toHaveLength(2);
    expect(field("First Name")).toHaveValue("Nora");
  });

  it("lets Display As follow the names until it is taken over, and again once it is emptied", async () => {
    const { user } = await openAsNewCustomer();
    await user.type(field("Display As"), " Farm");
    // Display As was edited by hand just before, so the "h" that makes the first name "Norah" must
    // not reach it.
    await user.type(field("First Name"), "h");
    expect(field("Display As")).toHaveValue("Nora Whitlock Farm");

    await user.clear(field("Display As"));
    await screen.findByText("This is a required field");
    // Once emptied, Display As picks up the names at the next change to one of them. The trailing
    // space makes the last name itself invalid, while Display As shows none.
    await user.type(field("Last Name"), " ");
    expect(field("Display As")).toHaveValue("Norah Whitlock");
    await waitFor(() => expect(screen.queryByText("This is a required field")).toBeNull());
    await screen.findByText("This is invalid");
    await user.type(field("Last Name"), "{Backspace}");
    await waitFor(() => expect(acceptButton()).toBeEnabled());
  });
});

describe("denying", () => {
  it("asks first, reports a refusal, and drops the card with the last request", async () => {
    // A denial refreshes the list a second time after 1000 ms, so the test moves the clock itself
    // instead of waiting.
    controlTime();
    const { user } = openCustomerList(["harbour"]);
    // `answer` is the text of the button to press, which lets the helper serve for both Cancel and
    // Confirm. It returns only when the question is gone, so the next call can't find the old
    // dialog.
    async function deny(name: string, answer: string) {
      await user.click(await screen.findByLabelText(`Deny ${name}`));
      expect(await screen.findByRole("dialog")).toHaveTextContent(name);
      await user.click(await screen.findByText(answer));
      await waitFor(() => expect(screen.queryByText("Deny Pending Customer Request?")).toBeNull());
    }

    await deny("Nora Whitlock", "Cancel");
    expect(service.requests("DELETE /v1/pending-customers/request-1")).toEqual([]);

    const letThrough = service.refuse("DELETE /v1/pending-customers/request-1");
    await deny("Nora Whitlock", "Confirm");
    await screen.findByText("Unable to deny pending customer request. Please try again later.");

    letThrough();
    await deny("Nora Whitlock", "Confirm");
    await screen.findByText("Pending customer request denied successfully.");
    // Lets the delayed refresh of this denial run before the list's answer is changed below.
    // Otherwise it could fall into the next denial's part of the test.
    await passTime(1000);

    // The service is slow to forget the last one: only the second read misses it.
    const settle = service.answer("GET /v1/pending-customers", { items: [{ externalId: "request-2", firstName: "Late" }] });
    await user.click(screen.getByLabelText("Deny Sam Solano"));
    await user.click(await screen.findByText("Confirm"));
    // "Late" on the screen shows that the first read has brought the outdated answer. Only then
    // may `settle` be called, so that the delayed read is the one that finds the list empty.
    await screen.findByText("Late");
    settle();
    await passTime(1000);
    await waitFor(() => expect(screen.queryByText("New Customers Pending")).toBeNull());
    expect(screen.getByLabelText("Add Customer")).toBeVisible();
  });

  it("closes the form that was opened meanwhile for the same request", async () => {
    // The deletion stays under way while the accept form for the same request is opened.
    const release = service.hold("DELETE /v1/pending-customers/request-1");
    const { user } = openCustomerList(["solo"]);
    await user.click(await screen.findByLabelText("Deny Nora Whitlock"));
    await user.click(await screen.findByText("Confirm"));
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    await user.click(screen.getByLabelText("Accept Nora Whitlock"));
    await screen.findByText("Create New Customer");
    release();
    // With the request gone there is nothing left to accept, so its form must close without a
    // click.
    await waitFor(() => expect(screen.queryByText("Create New Customer")).toBeNull());
  });

  it("wants the words typed in the registry's dialog, and sends once", async () => {
    const closeDialog = vi.fn();
    // This dialog is opened by its registry name. Unlike the question asked in the list, it has a
    // second step with words to type.
    const { user } = renderInApp(<DialogHost dialog={[true, "denyNewCustomerDialog"]} selectedCustomer={nora} closeDialog={closeDialog} />);
    await user.click(await screen.findByText("Yes, Continue"));
    // The last letter is missing, so Enter must send nothing. The count of one request at the end
    // covers this attempt too.
    await user.type(screen.getByRole("textbox"), "deny custome{Enter}");
    expect(screen.getByText("Deny Customer")).toBeDisabled();

    await user.type(screen.getByRole("textbox"), "r");
    await user.click(screen.getByText("Deny Customer"));
    await screen.findByText("Customer denied successfully.");
    expect(service.requests("DELETE /v1/pending-customers/request-1")).toHaveLength(1);
    expect(closeDialog).toHaveBeenCalled();
  });
});
