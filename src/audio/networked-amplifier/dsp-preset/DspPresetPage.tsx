/*
 * Shows the page that edits and adds audio profiles of the controller behind a unit. Two reads run
 * in sequence: the unit gives the controller's id, and that id lets the profile query start. The
 * editor is mounted once fresh profiles have arrived; until then the page shows the wait or the
 * failure. Inside it, one usePresetEditing state serves both the bar that chooses and saves
 * presets and the cards that change their bands.
 */
import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { castlineQueryOptions } from "~/av/controller/systemQueries";
import { getCastlineUnit } from "~/av/units/castlineUnit";
import { useDevice } from "~/device-page/DeviceContext";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Resting } from "~/ui/form/Resting";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { AudioPage } from "../../AudioPage";
import { ParametricEqSettingsCard, ToneShelvesCard } from "../../eq/PresetEqCards";
import { SettingSelect } from "../../SettingControls";
import { type AudioProfile, storedAudioProfiles } from "./audioProfiles";
import { usePresetEditing } from "./usePresetEditing";

/**
 * Throws instead of answering an empty id, so a unit without a controller ends as a failed read
 * with its message and not as an endless wait.
 */
async function findController(deviceId: string) {
  const { controllerDeviceId } = await getCastlineUnit(deviceId, 0);
  if (!controllerDeviceId) throw new Error("The unit names no controller");
  return { controllerDeviceId };
}

export function DspPresetPage() {
  const { deviceId } = useDevice();
  const unitRead = useFreshRead(() => findController(deviceId));
  // Empty until the unit has answered, which keeps the query below disabled.
  const controllerId = unitRead.currentData?.controllerDeviceId ?? "";
  // The key holds the controller's id, so two controllers do not share an answer.
  const profilesRead = useQuery({
    ...castlineQueryOptions,
    queryKey: ["castlineAudioProfiles", controllerId],
    queryFn: storedAudioProfiles(controllerId).read,
    enabled: Boolean(controllerId),
    refetchOnReconnect: false,
  });
  useReadFailureMessage(unitRead, "Could not find CASTLINE controller");
  useReadFailureMessage(profilesRead, "Could not find Audio Profiles for this device");

  // A preset is saved whole, so the last visit's answer will not do.
  const profiles = profilesRead.isFetchedAfterMount && profilesRead.isSuccess ? profilesRead.data : undefined;
  // An empty list is truthy and so opens the editor too, which is how a first preset can be added.
  return (
    <AudioPage page="dsp-preset" title="DSP Preset" description="Customize your Audio Profiles">
      {profiles ? (
        <PresetEditor controllerId={controllerId} profiles={profiles} />
      ) : (
        <WaitOrFailure read={[unitRead, profilesRead]} text="The presets could not be read." />
      )}
    </AudioPage>
  );
}

function PresetEditor({ controllerId, profiles }: { controllerId: string; profiles: AudioProfile[] }) {
  const editing = usePresetEditing(controllerId, profiles);
  const { bands, edit } = editing;
  // The call of with copies the list and replaces one place, so the bands held by usePresetEditing
  // are not altered in place. While isBusy is set, bar and cards rest together.
  return (
    <Resting isResting={editing.isBusy}>
      <Stack sx={{ gap: 3 }}>
        <PresetBar {...editing} />
        <ParametricEqSettingsCard
          eqData={bands.parametric}
          setBiquads={(band, position) => edit({ parametric: bands.parametric.with(position, band) })}
        />
        <ToneShelvesCard
          bass={bands.lowShelf}
          treble={bands.highShelf}
          setLowShelfHandler={(lowShelf) => edit({ lowShelf })}
          setHighShelfHandler={(highShelf) => edit({ highShelf })}
        />
      </Stack>
    </Resting>
  );
}

const raisedLabel = { inputLabel: { shrink: true } };

/**
 * Without presets there is nothing to choose or save, so only the name field and Add Preset
 * remain. Names pass through a Set because two profiles may share one, and a select needs distinct
 * values.
 */
function PresetBar({ names, selectedName, isBusy, choose, save, add }: ReturnType<typeof usePresetEditing>) {
  // Handed to add as typed, without trimming.
  const [newName, setNewName] = useState("");
  const hasPresets = names.length > 0;
  return (
    <Paper variant="outlined" sx={{ p: 3, display: "flex", flexWrap: "wrap", alignItems: "center", gap: 3 }}>
      {hasPresets && (
        <SettingSelect
          label="Select Room EQ Preset"
          width={180}
          options={[...new Set(names)].map((value) => ({ value, label: value }))}
          value={selectedName}
          disabled={isBusy}
          onChange={choose}
          slotProps={raisedLabel}
        />
      )}
      <TextField
        label="New EQ Preset Name"
        autoComplete="off"
        value={newName}
        onChange={({ target }) => setNewName(target.value)}
        slotProps={raisedLabel}
        sx={{ maxWidth: 260 }}
      />
      {hasPresets && (
        <Button variant="text" disabled={isBusy} onClick={save}>
          Edit Preset
        </Button>
      )}
      <Button variant="text" disabled={isBusy} onClick={() => add(newName)}>
        Add Preset
      </Button>
    </Paper>
  );
}
