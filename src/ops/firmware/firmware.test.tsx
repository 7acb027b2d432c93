/*
 * Tests the firmware page through the whole app against a simulated service, and the value and
 * rule functions directly. openCatalog opens the page with an extended catalog and returns the
 * steps the page tests share. These then check the request bodies, the messages and the form's
 * state after a mode change or a submit. The later tests cover the date format, the version order
 * and the URL rules without rendering anything.
 */
import { screen, waitFor } from "@testing-library/react";
import dayjs from "dayjs";
import { expect, it } from "vitest";
import { availableVersion } from "~service/devices/firmwareJobs";
import type { Device } from "~service/world";
import { openApp } from "~test/openApp";
import { service } from "~test/service";
import { newestFirst, validateFirmwareUrl } from "./firmwareRules";
import { NO_DEVICE_TYPE, NO_VERSION, toNewVersion } from "./firmwareValues";

const device = () => service.world.devices.get("switch-1") as Device;

function openCatalog() {
  // One type has no versions yet, and each of the others a version of which nothing is known.
  service.intercept("GET /v1/ops/firmware", async (_request, pass) => {
    const { catalog } = await (await pass()).json();
    // An entry with nothing but an id makes sorting, filtering and showing cope with missing
    // fields in each page test.
    for (const { type, firmwares } of catalog) firmwares.push({ _id: `${type}-gap` });
    // This device type comes without models or firmwares, so the page must also stand a catalog
    // whose lists are missing.
    return Response.json({ catalog: [...catalog, { brandName: "Skylane", category: "Networking", type: "NEW" }] });
  });
  const { user } = openApp("/ops/firmware-updates", { as: "ops" });
  async function choose(label: string, option: string | RegExp) {
    // The name is matched from its start only, because a required field's label ends with an
    // asterisk.
    const select = await screen.findByRole("combobox", { name: new RegExp(`^${label}`) });
    // The select stays disabled until there is something to choose, so the catalog or the previous
    // choice must have arrived first.
    await waitFor(() => expect(select).not.toHaveAttribute("aria-disabled"));
    await user.click(select);
    await user.click(screen.getByRole("option", { name: option }));
  }
  async function chooseSwitches() {
    await choose("Brand", device().brand);
    await choose("Category", "Networking");
    await choose("Device Type", device().type);
  }
  async function submit(text: string) {
    await waitFor(() => expect(screen.getByText(text)).toBeEnabled());
    await user.click(screen.getByText(text));
  }
  return { user, choose, chooseSwitches, submit };
}

it("adds a version that becomes the devices' update, until it is removed", async () => {
  const { user, choose, chooseSwitches, submit } = openCatalog();
  await chooseSwitches();
  await choose("Models", device().model);
  // A select for several values stays open after a choice, so Escape closes it before the next
  // field is used.
  await user.keyboard("{Escape}");
  // The "x" breaks the rule of numbers and dots and brings up the message. The Backspace leaves
  // "99.1", which is what gets sent.
  await user.type(screen.getByLabelText(/^Firmware Version/), "99.1x");
  await screen.findByText(/^Use numbers separated by dots/);
  await user.keyboard("{Backspace}");
  await user.type(screen.getByLabelText(/^URL/), "https://f.example/a");
  await user.click(screen.getByLabelText("Supported"));
  await submit("Add Version");
  await screen.findByText("OS version added.");
  expect(availableVersion(device())).toBe("99.1");
  expect(screen.getByLabelText(/^Firmware Version/)).toHaveValue("");

  await user.click(screen.getByLabelText("remove mode"));
  // A successful submit has emptied the device type, so it is chosen again. The option then reads
  // "99.1" followed by its models in brackets.
  await chooseSwitches();
  await choose("Existing Version", /^99.1/);
  await submit("Remove Version");
  await screen.findByText("OS version removed.");
  expect(service.bodies("DELETE /v1/ops/firmware")).toEqual([{ firmwareVersion: "99.1", models: [device().model] }]);
  expect(availableVersion(device())).toBeUndefined();
});

it("sends an edited entry back whole, and keeps the form when that fails", async () => {
  service.refuse("PUT /v1/ops/firmware");
  const { user, chooseSwitches, submit } = openCatalog();
  await chooseSwitches();
  // Starting from "remove" matters: the version field is not mounted when Edit is pressed, and
  // must still receive the focus.
  await user.click(screen.getByLabelText("remove mode"));
  await user.click(screen.getAllByRole("button", { name: "Edit" })[0]);
  expect(screen.getByLabelText(/^Firmware Version/)).toHaveFocus();
  await user.click(screen.getByLabelText("Supported"));
  await submit("Update Version");
  await screen.findByText("Unable to update OS version");
  // format() writes the time with the local offset of the machine, so the expected text is
  // computed and not written out.
  const releaseDate = dayjs("2024-11-05T15:00:00Z").format();
  // The entry was supported, and the click turned that off. The other fields were not touched and
  // must still be sent, the file size among them.
  expect(service.bodies("PUT /v1/ops/firmware")).toMatchObject([
    { supported: false, filesize: 18_350_080, releaseTiers: ["Production"], releaseDate },
  ]);
  expect(screen.getByLabelText(/^URL/)).not.toHaveValue("");
});

it("keeps a typed release while somebody looks at an entry, and a changed file's name to itself", async () => {
  const { user, chooseSwitches, submit } = openCatalog();
  await chooseSwitches();
  // These notes make the "add" form worth keeping. They must return after a look at an entry, and
  // again after that entry was updated.
  await user.type(screen.getByLabelText(/^Release Notes/), "Faster start");
  await user.click(screen.getAllByRole("button", { name: "Edit" })[0]);
  // The "2" is added to the end of the stored URL, which then ends in "bin2".
  await user.type(screen.getByLabelText(/^URL/), "2");
  await user.click(screen.getByLabelText("add mode"));
  expect(screen.getByLabelText(/^Release Notes/)).toHaveValue("Faster start");

  await user.click(screen.getByLabelText("update mode"));
  await submit("Update Version");
  await screen.findByText("OS version updated.");
  // The URL now points to another file, so the name and size of the old one are sent empty.
  expect(service.bodies("PUT /v1/ops/firmware")).toMatchObject([{ url: expect.stringMatching(/bin2$/), filename: "", filesize: "" }]);
  await user.click(screen.getByLabelText("add mode"));
  expect(screen.getByLabelText(/^Release Notes/)).toHaveValue("Faster start");
});

it("writes a new version's date in UTC", () => {
  // The same instant reads 21:30 on 28 February at an offset of minus 300 minutes. The text sent
  // must go back to 02:30 on 1 March.
  const releaseDate = dayjs.utc("2026-03-01T02:30:00Z").utcOffset(-300);
  expect(toNewVersion({ ...NO_DEVICE_TYPE, ...NO_VERSION, releaseDate }).releaseDate).toBe("2026-03-01 02:30:00.000Z");
});

it("sorts versions by their numbers", () => {
  // Compared as text, "2.9.5" would come before "2.10.0". With an equal start the longer version
  // is newer, so "3.0.1" precedes "3.0".
  expect(["2.9.5", "2.99.99.99", "3.0", "2.10.0", "3.0.1"].sort(newestFirst)).toEqual(["3.0.1", "3.0", "2.99.99.99", "2.10.0", "2.9.5"]);
});

// The columns are the URL, its tiers, the host of the page and the verdict. String() lets one
// pattern check both true and a message. The "-beta" rule applies to the Beta tier on a beta host:
// "betamax.example" is not one, and neither is the Production tier bound by it.
it.each([
  ["files/a.bin", "", "app.example", /^Invalid URL format/],
  ["ftp:relative", "", "app.example", /^URL must include proper scheme separator/],
  ["https://files/a.bin", "", "app.example", /^Hostname must contain/],
  ["https://files.example/a", "Beta", "beta.example", /^URL must include "-beta"$/],
  ["https://files.example/a", "Beta", "betamax.example", /^true$/],
  ["https://files.example/a", "Production", "beta.example", /^true$/],
  ["https://files-beta.example/a", "Beta", "beta", /^true$/],
])("judges %s for the tiers %j at %s", (url, tiers, host, verdict) =>
  expect(String(validateFirmwareUrl(url, tiers, host))).toMatch(verdict),
);
