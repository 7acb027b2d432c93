import MeetingRoomOutlined from "@mui/icons-material/MeetingRoomOutlined";
import IconButton from "@mui/material/IconButton";
import MenuItem from "@mui/material/MenuItem";
import { type ReactNode, use } from "react";
import { Link } from "react-router";
import type { BulkDeviceAction } from "~/devices/list/bulk-actions/BulkDeviceAction";
import { DeviceActionsContext } from "~/devices/list/DeviceActionsContext";
import { useDeviceLinks } from "~/devices/list/useDeviceLinks";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { MoreMenu } from "~/ui/menus/MoreMenu";
import { removalEntry } from "~/ui/menus/removalEntry";
import { isOrrin } from "../projectTypes";
import type { AutomationDeviceRow } from "./useAutomationDevices";

type Props = { row: AutomationDeviceRow; tabIndex?: number };

const idOf = ({ deviceId }: AutomationDeviceRow, part: string) => `device-list_${deviceId}-actions_${part}`;

function useRowDialog(row: AutomationDeviceRow) {
  const list = use(DeviceActionsContext);
  return (action: BulkDeviceAction) => () => list?.openForRow(action, row);
}

export function AssignedDeviceRowMenu({ row, tabIndex }: Props) {
  const opener = useRowDialog(row);
  const { deviceDetailsConfigureLink } = useDeviceLinks(row);
  const [canConfigureOrrin] = useSplitTreatment(FeatureFlag.lyrathStreamingAudioPoc);
  return (
    <RowMenu row={row} tabIndex={tabIndex}>
      {(!isOrrin(row.type) || canConfigureOrrin) && (
        <MenuItem id={idOf(row, "configure")} component={Link} to={deviceDetailsConfigureLink}>
          Configure Device
        </MenuItem>
      )}
      <MenuItem id={idOf(row, "move")} onClick={opener("assignToRoom")}>
        Move to Room
      </MenuItem>
      {!row.isFaceplate && (
        <MenuItem id={idOf(row, "delete")} sx={removalEntry} onClick={opener("delete")}>
          Delete Device
        </MenuItem>
      )}
    </RowMenu>
  );
}

/** For a device that has no room yet. */
export function AutomationDeviceRowMenu({ row, tabIndex }: Props) {
  const opener = useRowDialog(row);
  return (
    <RowMenu row={row} tabIndex={tabIndex}>
      {!row.isFaceplate && (
        <MenuItem id={idOf(row, "move")} onClick={opener("assignToRoom")}>
          Assign to Room
        </MenuItem>
      )}
      <MenuItem id={idOf(row, "delete")} sx={removalEntry} onClick={opener("delete")}>
        Delete Device
      </MenuItem>
    </RowMenu>
  );
}

export function AssignToRoomButton({ row, tabIndex }: Props) {
  const opener = useRowDialog(row);
  return (
    <IconButton size="small" color="primary" aria-label="Assign to Room Button" tabIndex={tabIndex} onClick={opener("assignToRoom")}>
      <MeetingRoomOutlined fontSize="small" />
    </IconButton>
  );
}

function RowMenu({ row, tabIndex, children }: Props & { children: ReactNode }) {
  return (
    <MoreMenu id={idOf(row, "more")} size="small" aria-label="actions_more" tabIndex={tabIndex}>
      {children}
    </MoreMenu>
  );
}
