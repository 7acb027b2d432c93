/*
 * Tests the zones page against a simulated service, and the output rules of `zone.ts` directly.
 * The page tests act through labels and roles, then check what was sent (`service.bodies`) or what
 * the device now holds (`system()`). They rely on the service's initial zones, of which there are
 * three, unless a test replaces them before opening the page.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { audioSystemOf, newZone } from "~service/audio/audioSystem";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { determineOptionsOutput, toggleOutput } from "./zone";

const deviceId = "dsp-amplifier-1";
const WRITE = "POST /v1/aurix/zone";
const system = () => audioSystemOf(service.world, deviceId);
/**
 * Takes the number from the label, one more than the id: `card(3)` is `system().zones[2]`.
 */
const card = async (number: number) => within(await screen.findByLabelText(`Zone ${number}`));
const openPage = () => openDevicePage(`${deviceId}/create-zones`);

const mono = (...physicalOutput: number[]) => ({ isMono: true, physicalOutput });
const stereo = (...physicalOutput: number[]) => ({ isMono: false, physicalOutput });

// An output taken by a stereo zone blocks its whole pair, and so does a mono zone's output for a
// stereo zone: 5 blocks pair 4. Only between two mono zones does 5 block just itself. In the last
// two rows the zone's own outputs stay enabled, even where the other zone plays on the same pair.
it.each([
  { own: stereo(), other: stereo(2), disabled: [2] },
  { own: mono(), other: stereo(0, 4), disabled: [0, 1, 4, 5] },
  { own: stereo(), other: mono(5), disabled: [4] },
  { own: mono(), other: mono(5), disabled: [5] },
  { own: stereo(4), other: mono(5), disabled: [] },
  { own: stereo(1), other: mono(5), disabled: [4] },
])("beside $other, $own can't have $disabled", ({ own, other, disabled }) => {
  // The zone itself is in the list too, as it is on the page, so its own outputs count as taken
  // and must be let through by `isOutputSelected`.
  const options = determineOptionsOutput([own, other], own);
  expect(options.map(({ value }) => value)).toEqual(own.isMono ? [0, 1, 2, 3, 4, 5, 6, 7] : [0, 2, 4, 6]);
  expect(options.filter((option) => option.disabled).map(({ value }) => value)).toEqual(disabled);
});

// In the first row output 1 is the second of pair 0, so the pair counts as selected and 1 is
// removed. In the second the pair is free and 0 is appended. The mono zone loses 0 but keeps 1.
it.each([
  { zone: stereo(1, 4), toggled: [4] },
  { zone: stereo(4), toggled: [4, 0] },
  { zone: mono(1, 0), toggled: [1] },
])("toggles the first output or pair of $zone", ({ zone, toggled }) => expect(toggleOutput(0, zone)).toEqual(toggled));

it("writes each change by itself, and shows it before the device has answered", async () => {
  const { user } = openDevicePage(`${deviceId}/configure`);
  await user.click(await screen.findByText("Create zones for your project"));
  const terrace = await card(3);
  // With the answers held back, whatever the page shows next can't come from the device.
  const release = service.hold(WRITE);
  await user.click(terrace.getByLabelText("Stereo"));
  await user.click(terrace.getByLabelText("+4 dBu"));
  await user.click(terrace.getByLabelText("Mute"));
  fireEvent.change(terrace.getByRole("slider", { name: /Delay/ }), { target: { value: 40 } });
  // Leaving a field that wasn't changed must send nothing, which is why four writes are expected
  // below and not five.
  fireEvent.blur(terrace.getByRole("spinbutton", { name: "Max Volume" }));
  // This zone starts muted, so the click takes the tick away.
  expect(terrace.getByLabelText("Mute")).not.toBeChecked();
  release();

  await screen.findByText("Successfully updated zone");
  const changes = [{ isMono: false }, { outputGain: 2 }, { isMuted: false }, { delay: 40 }];
  await waitFor(() => expect(service.bodies(WRITE)).toEqual(changes.map((change) => ({ deviceId, id: 2, ...change }))));
});

it("sends only where an arrow key comes to rest", async () => {
  openPage();
  const delay = (await card(1)).getByRole("slider", { name: /Delay/ });
  // One press and three repeats, as from a key held down, move the delay from 0 to 4.
  for (const repeat of [false, true, true, true]) fireEvent.keyDown(delay, { key: "ArrowRight", repeat });
  expect(delay).toHaveValue("4");
  // The lengths must match too, so this fails if any of the steps between were sent.
  await waitFor(() => expect(service.bodies(WRITE)).toMatchObject([{ delay: 4 }]));
  expect(delay).toHaveValue("4");
});

it("keeps a colleague's output when two others are toggled quickly", async () => {
  const { user } = openPage();
  const bar = await card(2);
  // Added on the device after the page has read its zones, so the card doesn't know of output 7.
  system().zones[1].physicalOutput.push(7);
  await user.click(bar.getByLabelText("Line Out 5"));
  await user.click(bar.getByLabelText("Line Out 3"));
  // "Line Out 5" is output 4, which is added, and "Line Out 3" is output 2, which was selected and
  // is removed. A list built from what the card showed would have lost 7.
  await waitFor(() => expect(system().zones[1].physicalOutput).toEqual([5, 7, 4]));
});

it("saves a name after a pause, and at once when its field or the page is left", async () => {
  controlTime();
  const { goTo } = openPage();
  const nameOf = async (number: number) => (await card(number)).getByLabelText("Zone Name");
  const [dining, bar] = [await nameOf(1), await nameOf(2)];
  // Not typed key by key: on a busy machine, the pause could end between two keys.
  for (const value of ["Dining room e", "Dining room east"]) fireEvent.change(dining, { target: { value } });
  // Leaving the field saves the first name without the pause. The second field isn't left, so its
  // name needs the time that passes below.
  fireEvent.blur(dining);
  fireEvent.change(bar, { target: { value: "Bars" } });
  await passTime(900);
  await waitFor(() => expect(service.bodies(WRITE)).toMatchObject([{ name: "Dining room east" }, { name: "Bars" }]));
  // No time is passed after this, so it is leaving the page that has to save the name.
  fireEvent.change(await nameOf(3), { target: { value: "Deck" } });
  await goTo(`${PIER_DEVICES}/${deviceId}/configure`);
  await waitFor(() => expect(system().zones[2].name).toBe("Deck"));
});

it("takes a refused change back, but keeps a refused name for another try", async () => {
  const mend = service.refuse(WRITE);
  const { user } = openPage();
  const bar = await card(2);
  // Makes "Bar" into "Barn". The click on "Mute" then leaves the field, which sends the name while
  // writes are refused.
  await user.type(bar.getByLabelText("Zone Name"), "n");
  await user.click(bar.getByLabelText("Mute"));
  await screen.findByText("Unable to update zone");
  await waitFor(() => expect(bar.getByLabelText("Mute")).not.toBeChecked());
  mend();
  // Nothing is typed again: entering and leaving the field is enough to send the kept name.
  await user.click(bar.getByLabelText("Zone Name"));
  await user.tab();
  await waitFor(() => expect(system().zones[1].name).toBe("Barn"));
});

// With none in use the new zone gets id 0. After seven it gets id 7, the eighth and last, and the
// button stays disabled.
it.each([
  { inUse: 0, canAddMore: true },
  { inUse: 7, canAddMore: false },
])("adds the zone after $inUse others", async ({ inUse, canAddMore }) => {
  system().zones = Array.from({ length: inUse }, (_, id) => newZone(id));
  const { user } = openPage();
  await user.click(await screen.findByText("Add Another zone"));
  await card(inUse + 1);
  expect(service.bodies(WRITE)).toEqual([{ deviceId, id: inUse, isActive: true }]);
  await screen.findByText("Successfully updated zone");
  await waitFor(() => expect(screen.getByText("Add Another zone")).toHaveProperty("disabled", !canAddMore));
});

it("adds no second zone before the device lists the first", async () => {
  controlTime();
  // The write is accepted at once, but the device's list shows the new zone only 20 seconds later.
  service.pace.reportSeconds = 20;
  const { user } = openPage();
  const add = await screen.findByText("Add Another zone");
  await user.click(add);
  await screen.findByText("Successfully updated zone");
  // Were the button enabled here, a second click would send the same id again, as the last listed
  // zone is still the third.
  expect(add).toBeDisabled();
  await passTime(30_000);
  await card(4);
  await waitFor(() => expect(add).toBeEnabled());
});

it("offers no adding after a failed read", async () => {
  service.refuse("GET /v1/aurix/zones");
  openPage();
  await screen.findByText("The zones could not be read.");
  // Without a list the next free id is unknown, so the button must be absent.
  expect(screen.queryByText("Add Another zone")).toBeNull();
});
