/*
 * Shows a user's known devices, one table row for each, and hands a device's id to the caller when
 * its delete button is pressed. Nothing is deleted or held here: a row goes when the caller passes
 * a list without it. On a phone the rows turn into two-column grids and the button moves up beside
 * the model.
 */
import Stack from "@mui/material/Stack";
import { styled } from "@mui/material/styles";
import { formatServiceTime } from "~/services/format/formatServiceTime";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Data } from "~/ui/older/Data";
import { IconButton } from "~/ui/older/IconButton";
import { colors, mediaQueries, sizes } from "~/ui/theme/ThemeTokens";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import type { KnownDevice } from "../knownDevices.slice";

/**
 * On a phone the first and last cells span both columns, which suits the four cells a row has
 * there: device across, OS beside IP address, Verified across. A fifth cell would leave Verified
 * alone in half a line.
 */
const Sheet = styled("table")({
  width: "100%",
  borderCollapse: "collapse",
  "& tr": { borderBottom: `1px solid ${colors.gray.light}` },
  "& td": { padding: sizes.small },
  [mediaQueries.forPhoneOnly]: {
    "& tr": { display: "grid", gridTemplateColumns: "1fr 1fr", paddingBlock: sizes.xsmall },
    "& td": { padding: sizes.xsmall, "&:first-of-type, &:last-of-type": { gridColumn: "1 / -1" } },
  },
});

export function LegacyKnownDevicesTable({ devices, onDelete }: { devices: KnownDevice[]; onDelete: (knownDeviceId: string) => void }) {
  const isPhone = useIsBelow("sm");
  return (
    <Sheet aria-label="Known Devices">
      <tbody>
        {devices.map(({ knownDeviceId = "", model, os, ipAddress, createdAt }) => {
          // Built once per row and placed in one of two cells, depending on the width. Without a
          // model it is announced as "Delete device".
          const deleteButton = (
            <IconButton
              aria-label={`Delete ${model ?? "device"}`}
              iconVariant="trash"
              size="large"
              onClick={() => onDelete(knownDeviceId)}
            />
          );
          // The icon test minds case: "iOS 17" gives the mobile icon, while "macOS" or a missing
          // OS gives the laptop.
          return (
            <tr key={knownDeviceId}>
              <td>
                <Stack direction="row" sx={{ alignItems: "center", gap: 3 }}>
                  <FontIcon variant={/iOS|Android/.test(os ?? "") ? "cm-mobile" : "cm-laptop"} color="primary" size="xx-large" />
                  <Data label="Device" sx={{ flexGrow: 1 }}>
                    {model}
                  </Data>
                  {isPhone && deleteButton}
                </Stack>
              </td>
              <td>
                <Data label="OS">{os}</Data>
              </td>
              <td>
                <Data label="IP Address">{ipAddress}</Data>
              </td>
              <td>
                <Data label="Verified">{formatServiceTime(createdAt, "h:mm A MMMM D, YYYY")}</Data>
              </td>
              {!isPhone && <td align="right">{deleteButton}</td>}
            </tr>
          );
        })}
      </tbody>
    </Sheet>
  );
}
