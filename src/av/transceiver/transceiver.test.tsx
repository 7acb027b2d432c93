/*
 * Drives the configure page of one unit as a user would, and checks both what the page shows and
 * what the test service received or stored. Records altered before the page opens are what it
 * reads first; those altered afterwards stand for a change made elsewhere. The cases cover saves
 * without edits, links, the cached groups, partial failures and required fields.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { castlineWrites } from "~test/castline";
import { enter, field, lastWrite, link, openUnit, saveButton, storedEndpoint, systemOf } from "~test/castlineUnits";
import { service } from "~test/service";

const UNIT = "transceiver-1";
const [OUTPUT, RETURN, INPUT] = ["Chart room", "Chart room return", "Chart room input"];
const SAVED = "Settings saved";

async function openTransceiver() {
  const page = await openUnit(UNIT, "configure");
  // The selector keeps the search inside the list. `getByText` compares the whole text, so "Chart
  // room" does not also find "Chart room return".
  const pick = (name: string) => page.user.click(screen.getByText(name, { selector: "[aria-label='Outputs and inputs'] *" }));
  return { ...page, pick };
}

it("changes nothing by saving each group as it is, whatever its links hold", async () => {
  // Three special cases that must survive a save: a link to a transmitter of the same unit, static
  // routing on the serial port, and a display preferred for the EDID.
  storedEndpoint(UNIT, "ir_rx").associations.paired_tx = storedEndpoint(UNIT, "ir_tx").id;
  storedEndpoint(UNIT, "serial_rx").settings.static_routing = true;
  storedEndpoint(UNIT, "video_tx").settings.edid.preferred = storedEndpoint(UNIT, "video_rx").id;
  // A deep copy is needed, since a reference would change along with the config and the last check
  // would compare it with itself.
  const before = structuredClone(systemOf(UNIT).config);
  const { pick, save } = await openTransceiver();
  for (const group of [OUTPUT, RETURN, INPUT]) {
    await pick(group);
    expect(Boolean(screen.queryByText("Enable Audio Return"))).toBe(group === RETURN);
    await save(SAVED);
  }
  // Each save writes the group's name and one endpoint per family. The output and the input have
  // audio, IR, serial and video, which makes 5 each; the audio return has only audio, which makes
  // 2.
  expect(castlineWrites()).toHaveLength(5 + 2 + 5);
  expect(systemOf(UNIT).config).toEqual(before);
});

it("sends a link's transmitter and port settings only while it is on", async () => {
  const { user, choose, save } = await openTransceiver();
  await user.click(field("Enable Serial Link"));
  await save(SAVED);
  // Off is a `paired_tx` of null. The 0 expected further down also comes with `static_routing:
  // false`, but there the link is on and follows the pairing.
  expect(lastWrite("serial_rx")).toMatchObject({ associations: { paired_tx: null }, settings: { static_routing: false } });
  expect(lastWrite("serial_rx").settings).not.toHaveProperty("baud_rate");

  await user.click(field("Enable Serial Link"));
  await choose("Transmitter", "Cable box transmitter", link("IR"));
  await choose("Stop bit", "2");
  await save(SAVED);
  expect(lastWrite("serial_rx")).toMatchObject({ associations: { paired_tx: 0 }, settings: { static_routing: false, stop_bits: 2 } });
  // A transmitter that was picked by name is sent by its id, and with static routing on.
  const paired_tx = storedEndpoint("video-transmitter-1", "ir_tx").id;
  expect(lastWrite("ir_rx")).toMatchObject({ associations: { paired_tx }, settings: { static_routing: true } });
});

it("shows the links of an output and of an input as they were left, also one that follows the pairing", async () => {
  storedEndpoint(UNIT, "ir_rx").associations.paired_tx = storedEndpoint(UNIT, "ir_tx").id;
  const { user, pick, save } = await openTransceiver();
  // The first round turns the output's link off and the second turns it on again without choosing
  // a transmitter. The third does the same for the input.
  for (const { group, isOn } of [
    { group: OUTPUT, isOn: false },
    { group: OUTPUT, isOn: true },
    { group: INPUT, isOn: true },
  ]) {
    await pick(group);
    await user.click(field("Enable IR Link"));
    await save(SAVED);
    // Going to another group and back mounts a new form, so the checks see the saved record and
    // not leftover form state.
    await pick(RETURN);
    await pick(group);
    expect((field("Enable IR Link") as HTMLInputElement).checked).toBe(isOn);
    expect(field("Transmitter", link("IR"))).toHaveTextContent("Follow Paired TX");
    expect(saveButton()).toBeEnabled();
  }
});

it("shows a saved group from the cache, with its choices and its new format", async () => {
  const { pick, choose, save } = await openTransceiver();
  await pick(INPUT);
  enter("Name", "Plotter");
  await choose("Maximum Video Resolution", "1080p 60 Hz");
  await choose("EDID", "5.1");
  await save(SAVED);
  await pick(OUTPUT);
  // The new name can be clicked only if the save has also renewed the list.
  await pick("Plotter");
  expect(field("EDID")).toHaveTextContent("5.1");

  await choose("Maximum Video Resolution", "From Display");
  await choose("Display", "Bar TV receiver");
  await save(SAVED);
  const preferred = storedEndpoint("video-receiver-1", "video_rx").id;
  expect(lastWrite("video_tx").settings).toMatchObject({ edid: { video_format: "1080p60", preferred } });
  // When the page opened, and before each save.
  expect(service.requests("GET /v1/castline/video_tx")).toHaveLength(3);
});

it("marks an emptied name, keeps what was entered after a failure, and does not forget the part that was saved", async () => {
  const { user, pick, choose, save } = await openTransceiver();
  enter("Name", "");
  await user.click(saveButton());
  await screen.findByText("This field is required");
  expect(castlineWrites()).toEqual([]);

  // Only the name is refused. The rotation is a separate request and still goes through, which is
  // what the last two checks rely on.
  service.refuse("PUT /v1/castline/group_rx");
  enter("Name", "Helm");
  await choose("Rotation", "180 degrees");
  await save("Unable to save settings");
  expect(field("Name")).toHaveValue("Helm");
  // When the page opened, before the save, and after its failure.
  await waitFor(() => expect(service.requests("GET /v1/castline/video_rx")).toHaveLength(3));
  await pick(INPUT);
  await pick(OUTPUT);
  // The reopened form shows what the service holds: the old name, but the new rotation.
  expect(field("Name")).toHaveValue(OUTPUT);
  expect(field("Rotation")).toHaveTextContent("180 degrees");
});

it("keeps what a colleague has changed since the group was chosen, also at the next save", async () => {
  const { choose, save } = await openTransceiver();
  // Changed after the page has read the record, so the form still holds the old rotation when the
  // first save begins.
  storedEndpoint(UNIT, "video_rx").settings.rotation = "cw180";
  // The second round shows that the first save left the colleague's rotation in the record from
  // which the next one starts.
  for (const mode of ["dte", "dce"]) {
    await choose("Serial Mode", mode);
    await save(SAVED);
    expect(storedEndpoint(UNIT, "serial_rx").settings.mode).toBe(mode);
    expect(storedEndpoint(UNIT, "video_rx").settings.rotation).toBe("cw180");
  }
  expect(field("Rotation")).toHaveTextContent("180 degrees");
});

it("neither shows nor sends a volume that the unit does not report", async () => {
  delete storedEndpoint(UNIT, "audio_rx").settings.volume;
  const { save } = await openTransceiver();
  // The field is there because the unit supports a volume, but it has no value to show.
  expect(field("Output Volume")).not.toHaveTextContent("%");
  await save(SAVED);
  expect(lastWrite("audio_rx").settings).not.toHaveProperty("volume");
});

it("has no form while one endpoint can't be read", async () => {
  // The output that opens first has no `ir_tx`, yet the page must fail, since one failed read
  // rejects the load of all groups.
  const accept = service.refuse("GET /v1/castline/ir_tx");
  const { user } = await openUnit(UNIT, "configure", "The unit could not be read.");
  accept();
  await user.click(screen.getByText("Reload"));
  expect(await screen.findByText("Unit - Chart room")).toBeVisible();
});

it("offers the outputs of a unit that has no inputs", async () => {
  const { config } = systemOf(UNIT);
  config.endpoints = config.endpoints.filter(({ type }) => type !== "group_tx");
  await openTransceiver();
  // Nothing has been picked, so this is the fallback to the first group.
  expect(field("Name")).toHaveValue(OUTPUT);
});

it("saves no format from a display without a display", async () => {
  const { user, pick, choose } = await openTransceiver();
  await pick(INPUT);
  // Leaves the Display field, which this choice makes required, without a value.
  await choose("Maximum Video Resolution", "From Display");
  await user.click(saveButton());
  await screen.findByText("This field is required");
  expect(castlineWrites()).toEqual([]);
});
