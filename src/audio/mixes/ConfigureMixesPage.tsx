/*
 * Draws a card for each mix, where it can be switched on, set to mono or stereo, and have its
 * sources muted or their gain changed. The page waits for two reads, as a mix holds only the ids
 * of its sources while their names come from the source list. Every control ends in the card's
 * `write`, which builds a whole mix from the stored one and sends it.
 */
import Divider from "@mui/material/Divider";
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { useDevice } from "~/device-page/DeviceContext";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { AudioPage } from "../AudioPage";
import { SettingSwitch } from "../SettingControls";
import { SetupSlider } from "../setup/setupControls";
import { type ChangesTo, useWholeRecord } from "../setup/useWholeRecord";
import type { AurixSource } from "../sources/source";
import { useGetAurixSourcesV1Query } from "../sources/sources.slice";
import { unitMarks } from "../unitMarks";
import { type AurixMix, storedMixes, useSaveAurixMixMutation } from "./mixes.slice";
import { useAurixMixes } from "./useAurixMixes";

export function ConfigureMixesPage() {
  const { deviceId } = useDevice();
  const { read, mixes } = useAurixMixes({ deviceId });
  const sourcesRead = useGetAurixSourcesV1Query({ deviceId });
  // `currentData` is undefined until the present device's answer is in, so sources of a device
  // shown before are not mixed in. An empty list still counts as read.
  const sources = sourcesRead.currentData?.sources;

  return (
    <AudioPage page="configure-mixes" title="Configure Mixes" description="Create and configure mixes for your project" useMaxWidth={1100}>
      {read.currentData && sources ? (
        <Stack sx={{ gap: 4 }}>
          {mixes.length === 0 && <Typography>No mixes available.</Typography>}
          {mixes.map((mix) => (
            <MixCard key={mix.id} deviceId={deviceId} mix={mix} sources={sources} />
          ))}
        </Stack>
      ) : (
        <WaitOrFailure read={[read, sourcesRead]} text="Error loading mixes." />
      )}
    </AudioPage>
  );
}

type CardProps = { deviceId: string; mix: AurixMix; sources: AurixSource[] };

/**
 * Shows the hook's version of the mix when there is one and otherwise the mix last read. The id is
 * taken from `lastRead`, which names the record to be written.
 */
function MixCard({ deviceId, mix: lastRead, sources }: CardProps) {
  const [saveMix] = useSaveAurixMixMutation();
  const stored = storedMixes(deviceId);
  const { shown: mix = lastRead, write } = useWholeRecord({
    lastRead,
    // The change is applied to the mix in the list handed over here, not to the one on screen, so
    // fields this card did not touch keep their stored values.
    send: (change) =>
      stored.change(({ mixes }) => {
        const current = mixes.find(({ id }) => id === lastRead.id);
        // Throwing makes the write fail with its message, where sending would write a mix that the
        // device has dropped.
        if (!current) throw new Error(`The device no longer lists mix ${lastRead.id}`);
        // Without `unwrap` the promise would resolve even for a refused save, and the failure
        // would go unnoticed.
        return saveMix({ deviceId, mix: change(current) }).unwrap();
      }),
    thenRead: stored,
  });

  const changeMix = (fields: Partial<AurixMix>) =>
    write(() => fields, { success: "Mixes updated successfully.", failure: "Failed to update mixes." });

  // The sources are saved as one list, so it is rebuilt from the current one with a single entry
  // changed. A gain of -20 for source 2 leaves the entries of sources 1 and 3 as they are.
  function changeEntry(sourceId: number, fields: { gain?: number; isMuted?: boolean }) {
    const changesTo: ChangesTo<AurixMix> = (current) => ({
      sources: current.sources.map((entry) => (entry.id === sourceId ? { ...entry, ...fields } : entry)),
    });
    write(changesTo, { success: "Source updated successfully.", failure: "Failed to update source." });
  }

  // Ids count from 0, so an unnamed mix with id 0 is announced as "Mix 1". The controls need this
  // label even where the visible title is empty.
  const label = mix.name || `Mix ${mix.id + 1}`;
  return (
    <CollapseCard
      title={mix.name}
      open={mix.id === 0}
      role="group"
      aria-label={label}
      endAdornment={
        <Switch
          checked={mix.isActive}
          onChange={(_, isActive) => changeMix({ isActive })}
          slotProps={{ input: { role: "switch", "aria-label": `${label} active` } }}
        />
      }
    >
      <Stack divider={<Divider />} sx={{ gap: 3 }}>
        <RadioGroup
          row
          aria-label="Mono or stereo"
          value={mix.isMono ? "Mono" : "Stereo"}
          onChange={(_, mode) => changeMix({ isMono: mode === "Mono" })}
        >
          {["Mono", "Stereo"].map((mode) => (
            <FormControlLabel key={mode} value={mode} label={mode} control={<Radio />} />
          ))}
        </RadioGroup>
        {mix.sources.map(({ id, gain, isMuted }) => {
          // An entry whose source is missing or inactive draws nothing, but it remains in the mix
          // and is sent along with each save.
          const source = sources.find((one) => one.id === id && one.isActive);
          return (
            source && (
              <Stack key={id} sx={{ gap: 2 }}>
                <SettingSwitch label={source.name} checked={!isMuted} onChange={(isOn) => changeEntry(id, { isMuted: !isOn })} />
                {!isMuted && (
                  <SetupSlider
                    label="Gain"
                    marks={unitMarks(-100, 0, " dB")}
                    value={gain}
                    onChange={(next) => changeEntry(id, { gain: next })}
                  />
                )}
              </Stack>
            )
          );
        })}
      </Stack>
    </CollapseCard>
  );
}
