/*
 * Keeps editable local copies of the audio profiles, along with the selected name and the bands on
 * display. An edit goes into both the displayed bands and the selected copy, so it is still there
 * after another preset has been chosen, while the service hears of it only through save or add.
 * Both of those go through the same useCommand, which supplies isBusy and reports the outcome.
 */
import { useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import {
  type AudioProfile,
  bandsOf,
  createAudioProfile,
  initialBands,
  newNameComplaint,
  type PresetBands,
  toBiquads,
  toSavedBand,
  updateAudioProfile,
  withBand,
} from "./audioProfiles";

/** The presets keep their unsaved edits until the page is left. `deviceId` is the controller's. */
export function usePresetEditing(deviceId: string, profiles: AudioProfile[]) {
  // The prop only seeds these states: profiles passed later do not reach them, though update
  // compares with the current prop.
  const [presets, setPresets] = useState(profiles);
  const [selectedName, setSelectedName] = useState(profiles[0]?.name);
  const [bands, setBands] = useState(() => bandsOf(profiles[0], initialBands));
  const { enqueueErrorSnackbar } = useSnackbar();
  const { run, isBusy } = useCommand();

  const names = presets.map(({ name }) => name);
  const presetNamed = (wanted: string) => presets.find(({ name }) => name === wanted);
  const selected = presetNamed(selectedName);

  function choose(name: string) {
    setSelectedName(name);
    setBands(bandsOf(presetNamed(name), bands));
  }

  function edit(changes: Partial<PresetBands>) {
    const edited = { ...bands, ...changes };
    const [earlier, later] = [bands, edited].map(toBiquads);
    // One band is handled per call. Bands are compared by identity and the first difference
    // counts: if only the third was replaced, place is 2, and withBand gets earlier[2] and
    // later[2].
    const place = later.findIndex((band, position) => band !== earlier[position]);
    setBands(edited);
    setPresets(presets.map((preset) => (preset === selected ? withBand(preset, earlier[place], later[place]) : preset)));
  }

  async function update() {
    if (!selected) throw new Error("No preset is selected");
    // Identity also tells what was edited: a band that is still the very object from profiles is
    // sent as it stands, and the others pass through toSavedBand first.
    const stored = profiles.flatMap((profile) => profile.channels.flatMap(({ biquads }) => biquads));
    const channels = selected.channels.map((channel) => ({
      ...channel,
      biquads: channel.biquads.map((band) => (stored.includes(band) ? band : toSavedBand(band))),
    }));
    await updateAudioProfile({ profileId: String(selected.id), deviceId, name: selected.name, channels });
  }

  async function create(name: string) {
    const channels = [{ biquads: toBiquads(bands).map(toSavedBand) }];
    const preset = { id: await createAudioProfile({ deviceId, name, channels }), name, channels };
    // The list may have changed during the request, so the preset is added to the latest one, not
    // to this render's. A failed request rejects above and adds nothing.
    setPresets((earlier) => [...earlier, preset]);
    setSelectedName(name);
    setBands(bandsOf(preset, bands));
  }

  function add(name: string) {
    const complaint = newNameComplaint(name, names);
    if (complaint) enqueueErrorSnackbar(complaint);
    else
      run({
        send: () => create(name),
        success: "Successfully created a new Audio Profile",
        failure: "Could not create a new Audio Profile",
      });
  }

  const save = () => run({ send: update, success: "Successfully updated Audio Profile", failure: "Could not update Audio Profile" });

  return { names, selectedName, bands, isBusy, choose, edit, save, add };
}
