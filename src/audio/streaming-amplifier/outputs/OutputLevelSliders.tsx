/*
 * Draws the volume, default volume, maximum volume and delay of one output from a single table,
 * with a mute switch beside the volume. Each change goes to `setOutput` with the output's binding
 * id and the table's `key`, which is also the name of the field the value is read from.
 */
import Grid from "@mui/material/Grid";
import { SettingSwitch } from "../../SettingControls";
import { SetupSlider } from "../../setup/setupControls";
import { unitMarks } from "../../unitMarks";
import type { OrrinOutput } from "./outputSettings";
import type { SetOutput } from "./useOutputWrites";

/** One without `marks` ranges up to the output's maximum. */
const outputSliders = [
  { key: "volume", label: "Volume" },
  { key: "defaultVolume", label: "Default Volume" },
  { key: "maxVolume", label: "Maximum Volume", marks: unitMarks(0, 100, "") },
  { key: "delay", label: "Output Delay", marks: unitMarks(0, 200, " ms") },
] as const;

type Props = { settingsData?: OrrinOutput; setOutput: SetOutput; disabled?: boolean; loading?: boolean };

export function OutputLevelSliders({ settingsData, setOutput, disabled, loading }: Props) {
  // Until the settings arrive the maximum is 0, which leaves the volume sliders a single mark.
  const { currentBindingId = 0, maxVolume = 0, muted } = settingsData ?? {};
  // At a maximum of 0 the two ends are one mark.
  const volumeMarks = unitMarks(0, maxVolume, "").slice(maxVolume ? 0 : 1);

  // `marks` stands before the spread so that a slider's own marks win. At a maximum of 80 both
  // volumes end at 80, while Maximum Volume still reaches 100. A field missing from known settings
  // shows as 0; without settings the value stays undefined.
  return (
    <Grid container columnSpacing={6} rowSpacing={2}>
      {outputSliders.map(({ key, ...slider }) => (
        <Grid
          key={key}
          size={{ xs: 12, md: 6 }}
          sx={{ display: "flex", flexWrap: { xs: "wrap", sm: "nowrap" }, alignItems: "center", columnGap: 2 }}
        >
          <SetupSlider
            marks={volumeMarks}
            {...slider}
            value={settingsData && (settingsData[key] ?? 0)}
            disabled={disabled}
            loading={loading}
            onChange={(value) => setOutput(value, currentBindingId, key)}
          />
          {key === "volume" && (
            <SettingSwitch
              label="Mute"
              checked={muted}
              disabled={disabled || loading}
              onChange={(isMuted) => setOutput(isMuted, currentBindingId, "muted")}
            />
          )}
        </Grid>
      ))}
    </Grid>
  );
}
