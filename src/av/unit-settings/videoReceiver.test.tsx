/*
 * Tests the settings form of video receivers, above all how IR and serial links are shown and
 * written. Most tests first put a link into a certain state in the simulated store, then open the
 * form, save, and compare the writes or the stored records. A link's state is the pair of
 * `static_routing` and `paired_tx`, and several tests check that the two stay consistent. The rest
 * cover the order of the writes, refused writes and reads, and values left from an earlier visit.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { barSystem, castlineWrites } from "~test/castline";
import { enter, field, lastWrite, link, openUnit, saveButton, storedEndpoint } from "~test/castlineUnits";
import { service } from "~test/service";

const NEWER = "sports-bar-bar";
const OLDER = "sports-bar-booth";
const SAVED = "Serial settings updated";
const LATENCY = "Audio Latency (0 - 250)";

const cableIr = () => storedEndpoint("sports-bar-cable", "ir_tx").id;

/**
 * Must run before the form is opened, as it changes the stored record directly.
 */
function storeIrLink(static_routing: boolean, paired_tx: number | null) {
  const { settings, associations } = storedEndpoint(OLDER, "ir_rx");
  settings.static_routing = static_routing;
  associations.paired_tx = paired_tx;
}

// While the routing is not static, the stored transmitter is ignored and the link shows as
// following. The last pattern matches an empty field or one with a single character that is no
// letter, digit or underscore. `pairedTx` is a function because the table is built before the
// tests run.
it.each([
  { isStatic: false, pairedTx: cableIr, shown: "Follow Paired TX" },
  { isStatic: true, pairedTx: cableIr, shown: "Cable box" },
  { isStatic: true, pairedTx: () => null, shown: /^\W?$/ },
])("changes nothing by saving a link that shows as $shown", async ({ isStatic, pairedTx, shown }) => {
  storeIrLink(isStatic, pairedTx());
  // A deep copy, because a mere reference would change along with the store and then equal itself.
  const before = structuredClone(barSystem().config);
  const { save } = await openUnit(OLDER, "configure");
  await waitFor(() => expect(field("Transmitter", link("IR"))).toHaveTextContent(shown));
  expect(screen.queryByText(/^(Audio Settings|Enable IR Receiver 12V|Serial Mode|HDCP)$/)).toBeNull();
  await save(SAVED);
  // Both links are written although nothing was changed, so what counts is that the stored records
  // come out the same.
  expect(castlineWrites()).toEqual(["PUT ir_rx", "PUT serial_rx"]);
  expect(barSystem().config).toEqual(before);
});

it("ties a link to the transmitter that it held unused, and turns a link off with its stored port settings", async () => {
  // The link follows its paired transmitter but still holds the cable box's id. Choosing that same
  // box must make the routing static, although the id does not change.
  storeIrLink(false, cableIr());
  const { user, choose, save } = await openUnit(OLDER, "configure");
  await choose("Transmitter", "Cable box", link("IR"));
  // This rate is chosen just before the serial link is switched off, so the write below must have
  // the stored 9600 and not 300.
  await choose("Baud Rate", "300");
  await user.click(field("Enable Serial Link"));
  await save(SAVED);
  expect(lastWrite("ir_rx")).toMatchObject({ associations: { paired_tx: cableIr() }, settings: { static_routing: true } });
  // Switching the link off is written as a static routing to no transmitter: null here, with
  // `static_routing` true below.
  expect(lastWrite("serial_rx").associations).toEqual({ paired_tx: null });
  expect(lastWrite("serial_rx").settings).toEqual({
    mode: "dce",
    baud_rate: 9600,
    data_bits: 8,
    parity: "none",
    stop_bits: 1,
    static_routing: true,
  });
});

it("can't be saved until a link that is routed to 0 has a transmitter", async () => {
  // This pair contradicts itself, since 0 stands for following and `routingTo(0)` gives a routing
  // that is not static.
  storeIrLink(true, 0);
  const { choose, save } = await openUnit(OLDER, "configure");
  // Waits until the transmitters' names are there, so that the disabled button is not judged
  // during loading.
  await screen.findByText("Follow Paired TX");
  expect(saveButton()).toBeDisabled();
  await choose("Transmitter", "Follow Paired TX", link("IR"));
  await save(SAVED);
  expect(lastWrite("ir_rx")).toMatchObject({ associations: { paired_tx: 0 }, settings: { static_routing: false } });
});

it("says at every link that is switched on without a transmitter that it needs one", async () => {
  for (const kind of ["ir_rx", "serial_rx"] as const) {
    const { settings, associations } = storedEndpoint(OLDER, kind);
    Object.assign(settings, { static_routing: true });
    associations.paired_tx = null;
  }
  const { user, choose, save } = await openUnit(OLDER, "configure");
  for (const [name, label] of [
    ["IR", "Enable IR Link"],
    ["Serial", "Enable Serial Link"],
  ] as const) {
    await user.click(field(label));
    // Looked for inside the link's own group, because the other link could show the same words.
    await within(link(name)).findByText("This field is required");
    expect(saveButton()).toBeDisabled();
  }
  for (const name of ["IR", "Serial"] as const) await choose("Transmitter", "Follow Paired TX", link(name));
  await save(SAVED);
});

it("sends what changed in order, and tries the latency out on the audio return", async () => {
  const { user, choose, save } = await openUnit(NEWER, "configure");
  // An empty entry and 251 lie outside 0 to 250 and are not tried out, so 40 is the one latency
  // sent.
  for (const latency of ["", "251", "40"]) enter(LATENCY, latency);
  await waitFor(() => expect(storedEndpoint(NEWER, "audio_tx").settings.delay).toBe(40));
  await choose("Timeout (Seconds)", "30");
  await choose("Audio Return Path", "Optical");
  await choose("Data", "7");
  await choose("Serial Mode", "DTE");
  await user.click(field("Enable IR Receiver 12V"));
  enter("Input Name", "TV sound");
  enter("Output Name", "Big TV");
  await save(SAVED);

  // The first audio_tx is the try-out of the latency, the second saves the new source. The names
  // come last.
  const kinds = ["audio_tx", "video_rx", "audio_rx", "audio_tx", "ir_rx", "serial_rx", "group_tx", "group_rx"];
  expect(castlineWrites()).toEqual(kinds.map((kind) => `PUT ${kind}`));
  expect(lastWrite("video_rx").settings).toEqual({ signal_lost: { timeout: 30 } });
  // The level and the volume were not touched, but they go along with the new delay.
  expect(lastWrite("audio_rx").settings).toEqual({ delay: 40, level: 2, volume: 50 });
  expect(lastWrite("audio_tx").settings).toEqual({ source: ["optical"] });
  expect(lastWrite("ir_rx").settings).toEqual({ ir_power: true, static_routing: false });
  expect(lastWrite("serial_rx").settings).toMatchObject({ mode: "dte", data_bits: 7, baud_rate: 9600 });

  await save(SAVED);
  // `slice` drops the eight writes of the first save. With nothing changed since, the video
  // settings, the source and the names are not sent again.
  expect(castlineWrites().slice(kinds.length)).toEqual(["PUT audio_rx", "PUT ir_rx", "PUT serial_rx"]);
});

it("says each failure and goes on, and can set a value back after a refused name", async () => {
  const { choose, save } = await openUnit(OLDER, "configure");
  service.refuse("PUT /v1/castline/ir_rx");
  service.refuse("PUT /v1/castline/group_rx");
  // This write is not refused, so the rotation is stored even though the save as a whole reports
  // failures.
  await choose("Rotation", "90 degrees");
  enter("Output Name", "Corner TV");
  await save("IR settings update failed");
  await screen.findByText("Settings update failed");
  expect(field("Output Name")).toHaveValue("Corner TV");

  // "Normal" is what the form was opened with, but the store now holds 90 degrees. The change has
  // to be measured against the latter, or it would not be sent.
  await choose("Rotation", "Normal");
  await save("Settings update failed");
  expect(storedEndpoint(OLDER, "video_rx").settings.rotation).toBe("normal");
});

it("offers no form on the last visit's values", async () => {
  const { user } = await openUnit(OLDER, "configure");
  await user.click(screen.getByText("Details"));
  await screen.findByText("Output Index");
  const accept = service.refuse("GET /v1/castline/serial_rx");
  // Changed while the form is closed, so that a form filled from the earlier visit would give
  // itself away by its old rate.
  storedEndpoint(OLDER, "serial_rx").settings.baud_rate = 300;
  await user.click(screen.getByText("Configure"));
  // A single refused read keeps the whole form away, even though the earlier visit had read every
  // endpoint.
  await screen.findByText("The receiver could not be read.");
  expect(screen.queryByText("save")).toBeNull();
  accept();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(field("Baud Rate")).toHaveTextContent("300"));
});
