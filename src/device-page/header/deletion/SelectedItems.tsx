/*
 * Lists the devices chosen for a dialog, with their count, in a box of fixed height that scrolls,
 * so a long selection does not stretch the dialog.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { countText } from "~/services/format/pluralize";

/**
 * The deviceId serves as the React key of a row and must be unique within the list.
 */
export type SelectedItem = Pick<DeviceFacts, "deviceId" | "name" | "brand" | "type" | "lanAddress">;

/**
 * On narrow screens the name fills a line of its own, with brand and address below it; from "sm"
 * up the three share one line.
 */
const row = { display: "grid", gridTemplateColumns: { xs: "1fr auto", sm: "3fr 2fr auto" }, columnGap: 2, px: 2, py: 1 };

export function SelectedItems({ name, items }: { name: string; items: SelectedItem[] }) {
  const title = `Selected ${name}(s)`;
  return (
    <Stack spacing={1}>
      <Stack direction="row" sx={{ justifyContent: "space-between" }}>
        <Typography sx={{ fontWeight: "medium" }}>{title}</Typography>
        <Typography>{countText(items.length, name)}</Typography>
      </Stack>
      <Box role="list" aria-label={title} sx={{ height: 135, overflow: "auto", border: 1, borderColor: "divider", borderRadius: 1 }}>
        {items.map((item) => (
          <Box key={item.deviceId} role="listitem" sx={row}>
            <Typography noWrap sx={{ gridColumn: { xs: "1 / -1", sm: "auto" } }}>
              {item.name}
            </Typography>
            <Typography noWrap>{item.brand}</Typography>
            <Typography noWrap>{item.lanAddress}</Typography>
          </Box>
        ))}
      </Box>
    </Stack>
  );
}
