/*
 * Draws the select for a project's audio quality from props alone; `useAudioQualitySetting`
 * returns an object that can be spread into it. A choice goes out through `updateAudioQuality`,
 * and the select moves once `currentValue` changes.
 */
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { SettingsCard } from "~/ui/cards/SettingsCard";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import type { AudioQualitySettings } from "./useAudioQualitySetting";

/**
 * The two optional props work independently: with neither of them the card shows just its title
 * and description, and with both the failure stands above the select.
 */
type Props = { audioQualitySettings?: AudioQualitySettings; updateAudioQuality: (value: number) => void; retryAudioQuality?: () => void };

/**
 * The change event types its value as a string, so it is turned back into a number before it
 * reaches the caller.
 */
export function AudioQualityCard({ audioQualitySettings: settings, updateAudioQuality, retryAudioQuality }: Props) {
  return (
    <SettingsCard title="Audio Quality" description="Sets audio streaming resolution for all Orrin streams in the project.">
      {retryAudioQuality && <ReadFailure text="The audio quality could not be read." onReload={retryAudioQuality} />}
      {settings && (
        <TextField
          select
          size="small"
          label="Audio Quality"
          value={settings.currentValue}
          sx={{ mt: 2, maxWidth: 320 }}
          onChange={({ target }) => updateAudioQuality(Number(target.value))}
        >
          {settings.options.map(({ value, label }) => (
            <MenuItem key={value} value={value}>
              {label}
            </MenuItem>
          ))}
        </TextField>
      )}
    </SettingsCard>
  );
}
