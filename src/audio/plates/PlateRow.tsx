/*
 * Lays out one setting of a wall plate as a title, a description and a control, and builds the LED
 * brightness setting on top of that. The caller owns the read and passes it in; when it has
 * failed, a message with the setting's title replaces the row, control included.
 */
import Box from "@mui/material/Box";
import List from "@mui/material/List";
import type { ReactNode } from "react";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { ListItem } from "~/ui/text/ListItem";
import { SettingSelect } from "../SettingControls";
import { ledBrightnessOptions } from "../spl/spl";

/**
 * Only the parts of a query result that the rows need, so results of different queries fit.
 */
type Read = { currentData?: unknown; error?: unknown; isFetching: boolean; refetch(): unknown };

type RowProps = { read: Read; title: string; description: string; columns?: number; children: ReactNode };

/** One setting of a wall plate. On wide screens its control takes `columns` of twelve. */
export function PlateRow({ read, title, description, columns = 2, children }: RowProps) {
  if (isFailedRead(read)) return <WaitOrFailure read={read} text={`"${title}" could not be read.`} />;
  return (
    <List disablePadding sx={{ "& > li": { flexWrap: { xs: "wrap", md: "nowrap" }, px: 3, py: 2 } }}>
      <ListItem title={title} description={description}>
        <Box
          sx={{
            display: "flex",
            justifyContent: "flex-end",
            flexShrink: 0,
            ml: "auto",
            minWidth: { md: 160 },
            width: { xs: 10 / 12, md: columns / 12 },
          }}
        >
          {children}
        </Box>
      </ListItem>
    </List>
  );
}

type BrightnessProps = { read: Read; level?: number; disabled?: boolean; onChange(changes: { ledBrightness: number }): void };

export function LedBrightnessRow({ read, level, disabled, onChange }: BrightnessProps) {
  // A level that is missing or not among the options falls back to the first option.
  const listed = ledBrightnessOptions.find(({ value }) => value === level) ?? ledBrightnessOptions[0];
  // The value stays undefined until the read has data; otherwise that fallback would appear as the
  // plate's setting while it is still loading.
  return (
    <PlateRow read={read} title="LED Brightness" description="Change the brightness level of the LED lights on the device">
      <SettingSelect
        fullWidth
        label="Brightness"
        options={ledBrightnessOptions}
        value={read.currentData ? listed.value : undefined}
        disabled={disabled}
        onChange={(ledBrightness) => onChange({ ledBrightness })}
      />
    </PlateRow>
  );
}
