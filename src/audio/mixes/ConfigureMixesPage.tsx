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
import { useCommand } from "~/ui/writes/useCommand";
import { AudioPage } from "../AudioPage";
import { SettingSwitch } from "../SettingControls";
import { SetupSlider } from "../setup/setupControls";
import type { AurixSource } from "../sources/source";
import { useGetAurixSourcesV1Query } from "../sources/sources.slice";
import { unitMarks } from "../unitMarks";
import { type AurixMix, storedMixes, useSaveAurixMixMutation } from "./mixes.slice";
import { useAurixMixes } from "./useAurixMixes";

export function ConfigureMixesPage() {
  const { deviceId } = useDevice();
  const { read, mixes } = useAurixMixes({ deviceId });
  const sourcesRead = useGetAurixSourcesV1Query({ deviceId });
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

type EntryChange = { id: number; gain?: number; isMuted?: boolean };

function MixCard({ deviceId, mix, sources }: { deviceId: string; mix: AurixMix; sources: AurixSource[] }) {
  const [saveMix] = useSaveAurixMixMutation();
  const { run, isBusy, underWay } = useCommand<EntryChange>();
  const stored = storedMixes(deviceId);

  const send = (changesTo: (current: AurixMix) => Partial<AurixMix>) =>
    stored.change(({ mixes }) => {
      const current = mixes.find(({ id }) => id === mix.id);
      if (!current) throw new Error(`The device no longer lists mix ${mix.id}`);
      return saveMix({ deviceId, mix: { ...current, ...changesTo(current) } }).unwrap();
    });

  const changeMix = (fields: Partial<AurixMix>) =>
    run({ send: () => send(() => fields), success: "Mixes updated successfully.", failure: "Failed to update mixes.", thenRead: stored });

  const changeEntry = (asked: EntryChange) =>
    run({
      asked,
      send: () =>
        send((current) => ({ sources: current.sources.map((entry) => (entry.id === asked.id ? { ...entry, ...asked } : entry)) })),
      success: "Source updated successfully.",
      failure: "Failed to update source.",
      thenRead: stored,
    });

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
          disabled={isBusy}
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
            <FormControlLabel key={mode} value={mode} label={mode} disabled={isBusy} control={<Radio />} />
          ))}
        </RadioGroup>
        {mix.sources.map(({ id, gain, isMuted }) => {
          const source = sources.find((one) => one.id === id && one.isActive);
          // The slider in hand is not locked: it would lose the keyboard after each step.
          const askedGain = underWay.findLast((asked) => asked.id === id)?.gain;
          return (
            source && (
              <Stack key={id} sx={{ gap: 2 }}>
                <SettingSwitch
                  label={source.name}
                  checked={!isMuted}
                  disabled={isBusy}
                  onChange={(isOn) => changeEntry({ id, isMuted: !isOn })}
                />
                {!isMuted && (
                  <SetupSlider
                    label="Gain"
                    marks={unitMarks(-100, 0, " dB")}
                    value={askedGain ?? gain}
                    disabled={isBusy && askedGain === undefined}
                    onChange={(next) => changeEntry({ id, gain: next })}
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
