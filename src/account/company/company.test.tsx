/*
 * Runs the company page and the classic form inside the opened app against the test service, and
 * checks both what was sent and what is shown. `service.world` holds the stored company, `bodies`
 * gives the sent data, and `refuse` and `hold` make requests fail or wait until the function they
 * return is called. The new page saves after a pause, so its tests control the time and move it on
 * with `passTime`. The classic form has a save button and is tested without that.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import type { Company } from "~/services/session/CompanyContext";
import { watchTypedText } from "~/services/session/unfinishedWork";
import { setFlags } from "~test/flags";
import { keepLocks } from "~test/locks";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";

const PUT = "PUT /v1/companies";
const UPLOAD = "POST /v1/companies/logo";
/**
 * A profile with nothing in it: what clearing sends, and the base for profiles that fill only some
 * fields.
 */
const EMPTY = { phone: "", phoneExt: "", email: "" };

/**
 * Looked up at each call, so a test sees the company as it is after a save, and can change it
 * before the page reads it.
 */
const stored = () => service.world.companies.get("brightwire") as Company;
/**
 * Both profiles use the same field labels. Once the second is shown, a search of the whole page
 * would find two fields and fail.
 */
const profile = (number: number) => within(screen.getByRole("group", { name: `Support Profile ${number}` }));
/**
 * Only the declared type makes this a picture. The content is the four letters "logo", which the
 * upload test expects to get back.
 */
const picture = (type = "image/png") => new File(["logo"], "logo.png", { type });

/**
 * Time is taken over before the app opens, so timers started by the first render are controlled
 * too. The name field appears only when the company has been read.
 */
async function openInformation() {
  controlTime();
  const app = openApp("/account/company-information");
  await screen.findByLabelText("Company or Integrator Name");
  return app;
}

describe("the account information", () => {
  it("names the owner from one row, and renames the company everywhere", async () => {
    const { user } = await openInformation();
    await waitFor(() => expect(screen.getAllByText("Account Owner:")[0].parentElement).toHaveTextContent("Dana Whitlock"));
    // A set, because the owner may be asked for more than once. What counts is that each request
    // wants a single row from the start, not the whole list of users.
    expect(new Set(service.requests("GET /v1/users").map(({ query }) => `${query.offset}+${query.limit}`))).toEqual(new Set(["0+1"]));

    await user.click(screen.getByRole("button", { name: "Edit company name" }));
    const field = screen.getByPlaceholderText("Company or Integrator Name");
    await user.clear(field);
    expect(screen.getByRole("button", { name: "Save" })).toBeDisabled();
    // Holds the first save while the second Enter arrives. If that sent the form again, two
    // requests would be counted at the end.
    const release = service.hold(PUT);
    await user.type(field, "Brighter{Enter}{Enter}");
    release();
    expect(await screen.findByText("Company name updated successfully")).toBeVisible();
    expect(screen.getByRole("heading", { name: "Brighter", level: 1 })).toBeVisible();
    expect(stored().name).toBe("Brighter");
    expect(service.requests(PUT)).toHaveLength(1);
  });

  it("keeps the old name when the rename fails", async () => {
    const { user } = await openInformation();
    service.refuse(PUT);
    await user.click(screen.getByRole("button", { name: "Edit company name" }));
    await user.type(screen.getByPlaceholderText("Company or Integrator Name"), "!{Enter}");
    expect(await screen.findByText("Unable to update company name, please try again.")).toBeVisible();
    // The editor closes after a failure too, and the heading is back to the name without the typed
    // "!".
    expect(screen.queryByPlaceholderText("Company or Integrator Name")).toBeNull();
    expect(screen.getByRole("heading", { name: "Brightwire Integration" })).toBeVisible();
  });

  it("offers an unverified dealer the verification", async () => {
    // The "large" account has a dealer who isn't verified, which is why the S code is missing
    // below.
    const { user } = openApp("/account/company-information", { as: "large" });
    await user.click(await screen.findByRole("button", { name: "Verify Keystead Certification" }));
    expect(await screen.findByRole("dialog")).toHaveTextContent("Link Keystead Partner Account");
    expect(screen.queryByText("S Code:")).toBeNull();
  });
});

describe("the support contacts", () => {
  it("saves each changed block by itself, also when the page is left at once", async () => {
    const { user, goTo } = await openInformation();
    await user.click(screen.getByRole("switch", { name: "Support Profile 2" }));
    // Three blocks are changed without moving the clock, and then the page is left. The waiting
    // saves must still go out instead of being lost with the page.
    fireEvent.change(screen.getByLabelText("Company or Integrator Name"), { target: { value: " Help Line " } });
    fireEvent.change(profile(1).getByLabelText("Phone Number"), { target: { value: "+44 20 7946 0130" } });
    fireEvent.change(profile(2).getByLabelText("Extension"), { target: { value: "7" } });
    await goTo("/account/add-user");

    await waitFor(() => expect(service.bodies(PUT)).toHaveLength(3));
    // One body for each block, so saving one can't overwrite another. A profile goes as a whole:
    // the new phone number travels with the stored extension "12" and email. The name is trimmed,
    // the phone number loses its spaces, and the untouched phone of profile 2 is sent as "+1".
    expect(service.bodies(PUT)).toEqual([
      { companyId: "brightwire", contactName: "Help Line" },
      { companyId: "brightwire", supportProfile1: { phone: "+442079460130", phoneExt: "12", email: "service@brightwire.example" } },
      { companyId: "brightwire", supportProfile2: { phone: "+1", phoneExt: "7", email: "" } },
    ]);
  });

  // Each row breaks the rule of one field: the blanks trim to nothing, "704" is too short, and
  // "service@bright" has no top-level domain.
  it.each([
    { label: "Company or Integrator Name", value: "  ", reason: "An empty name is not saved." },
    { label: "Phone Number", value: "704", reason: "Please input a valid phone number." },
    { label: "Email Address", value: "service@bright", reason: "Please enter a valid email address" },
  ])("never saves '$value' as $label, and says why", async ({ label, value, reason }) => {
    await openInformation();
    fireEvent.change(screen.getByLabelText(label), { target: { value } });
    // Together 1100 ms, more than twice the 500 ms after which other tests here expect a save, so
    // an empty list means that none was sent.
    await passTime(100);
    await passTime(1000);
    expect(service.bodies(PUT)).toEqual([]);
    expect(screen.getByText(reason)).toBeVisible();
  });

  it("starts from what a colleague has saved since the sign-in, and keeps the text when a save fails", async () => {
    controlTime();
    const { user, goTo } = openApp("/account/users");
    await screen.findByRole("heading", { name: "Brightwire Integration" });
    // Changed in the service after the session has been loaded, so the session still has the older
    // contacts. A form filled from it would send them back over the colleague's.
    stored().supportProfile1 = { ...EMPTY, phone: "0412 345 678", email: "new@brightwire.example" };
    await goTo("/account/company-information");
    // The list has one entry while typed text is unsaved, and is empty again after the save. The
    // watcher is removed when the test ends.
    const unfinished = keepLocks();
    onTestFinished(watchTypedText());
    const accept = service.refuse(PUT);
    await user.type(await screen.findByLabelText("Extension"), "9");
    await passTime(500);
    expect(await screen.findByText("There was an error while saving the information. Please try again.")).toBeVisible();
    // Only "9" was typed. Phone and email are the colleague's, which shows that the form began
    // with a fresh read.
    expect(service.bodies(PUT)).toMatchObject([
      { supportProfile1: { phone: "0412 345 678", phoneExt: "9", email: "new@brightwire.example" } },
    ]);
    expect(screen.getByLabelText("Extension")).toHaveValue("9");
    expect(unfinished).toHaveLength(1);

    // The service accepts from here on. The next key changes the profile again, and its save
    // succeeds and ends the unfinished state.
    accept();
    await user.type(screen.getByLabelText("Extension"), "1");
    await passTime(500);
    await screen.findByText("Settings Saved");
    expect(unfinished).toEqual([]);

    // A name's save doesn't finish half an address.
    await user.type(screen.getByLabelText("Email Address"), "@");
    await user.type(screen.getByLabelText("Company or Integrator Name"), "!");
    await passTime(500);
    await waitFor(() => expect(stored().contactName).toMatch(/!$/));
    // Moves the clock on after the name's save, so that a release coming late would show in the
    // count.
    await passTime(100);
    expect(unfinished).toHaveLength(1);
  });

  it("only hides a profile while there is no second one", async () => {
    const { user } = await openInformation();
    // The fields vanish but nothing is sent, so the company's only support contact isn't cleared
    // by hiding it.
    await user.click(screen.getByRole("switch", { name: "Support Profile 1" }));
    await passTime(1000);
    expect(screen.queryByLabelText("Phone Number")).toBeNull();
    expect(service.bodies(PUT)).toEqual([]);
  });

  it("clears a profile that is switched off once there is, and drops its waiting save", async () => {
    // The stored second profile is the difference from the test before: now switching off clears
    // instead of hiding.
    stored().supportProfile2 = { ...EMPTY, phone: "+17045550199" };
    const { user } = await openInformation();
    // This save is still waiting when the switch goes off. The single body below has no "7", so it
    // was dropped and only the clearing went out.
    fireEvent.change(profile(2).getByLabelText("Extension"), { target: { value: "7" } });
    fireEvent.click(screen.getByRole("switch", { name: "Support Profile 2" }));
    await passTime(1000);
    expect(service.bodies(PUT)).toEqual([{ companyId: "brightwire", supportProfile2: EMPTY }]);
    await user.click(screen.getByRole("switch", { name: "Support Profile 2" }));
    // The form has been emptied along with the stored profile, so switching on again doesn't bring
    // the old number back.
    expect(profile(2).getByLabelText("Phone Number")).toHaveValue("");
  });
});

describe("the logo", () => {
  const drop = (...files: File[]) => fireEvent.drop(screen.getByText("Drag & drop to upload"), { dataTransfer: { files } });

  it("takes exactly one dropped picture, and deletes it after asking", async () => {
    const { user } = await openInformation();
    // Two pictures at once and a PDF are both turned away. The single upload checked below belongs
    // to the third drop.
    drop(picture(), picture());
    drop(picture("application/pdf"));
    drop(picture());
    expect(await screen.findByAltText("Logo Preview")).toBeVisible();
    // The file travels as a data URL inside the body, next to its name, type and size. The size is
    // that of the content "logo", 4 bytes, not of the longer encoded text.
    expect(service.bodies(UPLOAD)).toEqual([
      { file: "data:image/png;base64,bG9nbw==", originalName: "logo.png", type: "image/png", size: 4 },
    ]);
    expect(await (await fetch(`${location.origin}${stored().logoUrl}`)).text()).toBe("logo");

    await user.click(screen.getByRole("button", { name: "Delete logo" }));
    await user.click(await screen.findByRole("button", { name: "Confirm" }));
    expect(await screen.findByText("Deleted logo successfully")).toBeVisible();
    expect([stored().logoUrl, screen.queryByAltText("Logo Preview")]).toEqual([null, null]);
  });

  it("takes no picture of more than 2 MB", async () => {
    await openInformation();
    // One byte over the limit: 2 × 1024 × 1024 + 1 = 2,097,153.
    drop(new File([new Uint8Array(2 * 1024 * 1024 + 1)], "logo.png", { type: "image/png" }));
    expect(await screen.findByText("File size must be less than 2MB")).toBeVisible();
    expect(service.bodies(UPLOAD)).toEqual([]);
  });

  it("says when the file cannot be read", async () => {
    await openInformation();
    // Reports the error during the call itself, so the handler must be set before the read starts.
    // It needs a `function`, as an arrow function would not get the reader as `this`.
    vi.spyOn(FileReader.prototype, "readAsDataURL").mockImplementation(function (this: FileReader) {
      this.dispatchEvent(new Event("error"));
    });
    drop(picture());
    expect(await screen.findByText("The file could not be read.")).toBeVisible();
  });

  it("keeps the old one when the reply names none", async () => {
    stored().logoUrl = "/old.png";
    // The request succeeds but names no logo, which `onSaveImage` has to treat as a failure.
    service.answer(UPLOAD, { message: { code: 200 } });
    await openInformation();
    drop(picture());
    expect(await screen.findByText("There was an error while saving the logo. Please try again.")).toBeVisible();
    expect(await screen.findByAltText("Logo Preview")).toHaveAttribute("src", "/old.png");
  });
});

describe("the classic form", () => {
  // With the flag off, this address leads to the older form. The stored name in a field shows that
  // the company has been read.
  async function openClassic() {
    setFlags({ ktInternationalAccounts: false });
    const app = openApp("/account/velmora-connect-info");
    await screen.findByDisplayValue("Front Office");
    return app;
  }

  it("saves all seven values once they are changed and valid", async () => {
    const { user } = await openClassic();
    const save = screen.getByRole("button", { name: "Save" });
    // The first of two fields with this label belongs to profile 1, the only one whose email is
    // required.
    const [firstEmail] = screen.getAllByLabelText("Email Address");
    expect(save).toBeDisabled();
    // Emptying the field is an edit, yet the button stays disabled: a change alone isn't enough,
    // the values must be valid too.
    await user.clear(firstEmail);
    expect(save).toBeDisabled();
    await user.type(firstEmail, "a@b.example");
    // The "x" isn't a permitted character. Backspace leaves "(704) 555", which the classic check
    // accepts although it is no full number, and which is stored as typed.
    await user.type(screen.getAllByLabelText("Phone Number")[1], "(704) 555x");
    expect(save).toBeDisabled();
    await user.keyboard("{Backspace}");

    const accept = service.refuse(PUT);
    await user.click(save);
    expect(await screen.findByText(/There was an error while updating your Velmora Connect contact/)).toBeVisible();
    await user.click(screen.getByRole("button", { name: "OK" }));
    accept();
    await user.click(save);
    expect(await screen.findByText("Velmora Connect contact information updated")).toBeVisible();
    expect(stored()).toMatchObject({
      contactName: "Front Office",
      supportProfile1: { phone: "+17045550142", phoneExt: "12", email: "a@b.example" },
      supportProfile2: { ...EMPTY, phone: "(704) 555" },
    });
    // The refused save left the button usable for the second attempt. Only the successful one
    // disables it.
    expect(save).toBeDisabled();
  });

  it("starts from a save that was still under way when it was opened again", async () => {
    const { user, goTo } = await openClassic();
    await user.type(screen.getByDisplayValue("Front Office"), " 2");
    // Held until the form has been left and opened again. The new form must wait for this save, or
    // it would start with the name from before it.
    const release = service.hold(PUT);
    await user.click(screen.getByRole("button", { name: "Save" }));
    await goTo("/account/add-user");
    await screen.findByText("Add User(s)");
    await goTo("/account/velmora-connect-info");
    await screen.findByText("Support Profile 1");
    release();
    expect(await screen.findByDisplayValue("Front Office 2")).toBeVisible();
  });

  it("gives the service's reason for a refused logo, and reports a failed deletion", async () => {
    stored().logoUrl = "/old.png";
    const { user } = await openClassic();
    // The reply brings its own reason in `internalError`, which the dialog shows in place of the
    // general sentence.
    service.refuse(UPLOAD, 413, "", { internalError: "Too large." });
    await user.upload(screen.getByLabelText("Change Logo"), picture());
    expect(await screen.findByText("Too large.")).toBeVisible();
    await user.click(screen.getByRole("button", { name: "OK" }));
    expect(screen.getByAltText("Logo Preview")).toHaveAttribute("src", "/old.png");

    // Unlike the refused upload, this failure needs no OK, and the old picture is still there
    // afterwards.
    service.refuse("DELETE /v1/companies/logo");
    await user.click(await screen.findByRole("button", { name: "Delete logo" }));
    await user.click(await screen.findByRole("button", { name: "Confirm" }));
    expect(await screen.findByText("There was an error while deleting the logo. Please try again.")).toBeVisible();
    expect(await screen.findByAltText("Logo Preview")).toHaveAttribute("src", "/old.png");
  });
});
