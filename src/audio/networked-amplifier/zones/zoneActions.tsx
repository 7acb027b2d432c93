import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import EditIcon from "@mui/icons-material/EditOutlined";
import { useNavigate } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import type { GridAction } from "~/ui/grid/GridColumn";
import type { AmpUnit } from "../useAmpUnit";

/** Answers the menu of the zone at a position of the unit's lists. Only the last zone can be deleted. */
export function useZoneActions({ zones, deleteZone, isDeleting }: AmpUnit) {
  const { url } = useDeviceMatch();
  const navigate = useNavigate();

  return (position: number): GridAction[] => {
    const zone = zones[position];
    if (!zone) return [];
    const edit = { label: "Edit Zone", icon: <EditIcon />, showInMenu: true, onClick: () => navigate(`${url}/amp-zone/${zone.audioRxId}`) };
    if (position < zones.length - 1) return [edit];
    return [
      edit,
      { label: "Delete Zone", icon: <DeleteIcon />, showInMenu: true, disabled: isDeleting, onClick: () => deleteZone(zone.audioRxId) },
    ];
  };
}
