/*
 * Renders devices as a scrolling list of three-column rows under a title and a count. DeviceLines
 * does the drawing and asks its caller, through `getTexts`, what each row says;
 * SelectedDevicesList is the ready-made variant with name, brand and address.
 */
import Box from "@mui/material/Box";
import { type SxProps, styled, type Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { countText } from "~/services/format/pluralize";

type Props = { devices: DeviceListItem[] /** Those that the action will not change. */; devicesLeftAlone?: DeviceListItem[] };

/**
 * Devices left alone are found by object identity, not by id. The caller must pass the very
 * objects that are in `devices`; a copy with the same id would show its address instead of "Will
 * not change".
 */
export function SelectedDevicesList({ devices, devicesLeftAlone = [] }: Props) {
  return (
    <DeviceLines
      id="device-list_selected-devices"
      devices={devices}
      sx={{ height: 135 }}
      getTexts={(device) => [device.name, device.brand, devicesLeftAlone.includes(device) ? "Will not change" : device.lanAddress]}
    />
  );
}

/**
 * These are defaults that a caller's `sx` can override, such as the column widths. Below the `sm`
 * breakpoint the name takes a full line and the other two texts share the line under it.
 */
const List = styled("ul")(({ theme }) => ({
  ...theme.typography.body2,
  margin: 0,
  padding: theme.spacing(1, 2),
  boxSizing: "border-box",
  overflowY: "auto",
  border: `1px solid ${theme.palette.divider}`,
  borderRadius: theme.shape.borderRadius,
  "& li": { display: "grid", gridTemplateColumns: "3fr 2fr 7.5em", gap: theme.spacing(1), paddingBlock: 3 },
  "& span": { overflow: "hidden", whiteSpace: "nowrap", textOverflow: "ellipsis" },
  "& span + span": { color: theme.palette.text.secondary },
  "& span:last-child": { textAlign: "end" },
  [theme.breakpoints.down("sm")]: {
    "& li": { gridTemplateColumns: "1fr auto", rowGap: 0 },
    "& span:first-of-type": { gridColumn: "1 / -1" },
  },
}));

/**
 * `getTexts` must give exactly three texts, as the grid has three columns. Without an `id` the
 * title and the count get no id either.
 */
type LinesProps = {
  title?: string;
  id?: string;
  devices: DeviceListItem[];
  getTexts(device: DeviceListItem): [string, string, string];
  sx: SxProps<Theme>;
};

/** The count, over a list that scrolls. */
export function DeviceLines({ id, title = "Selected Device(s)", devices, getTexts, sx }: LinesProps) {
  return (
    <div id={id}>
      <Box sx={{ display: "flex", justifyContent: "space-between", mb: 1 }}>
        <Typography id={id && `${id}_title`} variant="body2" sx={{ fontWeight: 500 }}>
          {title}
        </Typography>
        <Typography id={id && `${id}_info`} variant="body2" color="textSecondary">
          {countText(devices.length, "device")}
        </Typography>
      </Box>
      <List aria-label="Selected devices" sx={sx}>
        {devices.map((device) => {
          // The order matters to the styles: the first text gets the full line on narrow screens,
          // the later two are dimmed, and the last is aligned to the end.
          const [name, middle, last] = getTexts(device);
          return (
            <li key={device.deviceId}>
              <span>{name}</span>
              <span>{middle}</span>
              <span>{last}</span>
            </li>
          );
        })}
      </List>
    </div>
  );
}
