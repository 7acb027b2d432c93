/*
 * Turns networks into the columns, texts and row buttons of the grid. The texts are computed from
 * each row, while a button only hands its action's name and the network to `onAction`, so nothing
 * is sent or opened here. One set of options decides for the whole grid whether buttons are locked
 * and whether sharing is offered.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import ShareOutlined from "@mui/icons-material/ShareOutlined";
import Box from "@mui/material/Box";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { familyLabels, isBrevikFamily, WirelessFamily } from "../../site/WirelessFamily";
import { listedBandsOf } from "../networkBands";
import { isStagedNetwork, type SsidTemplate } from "../SsidTemplate";
import { findSecurityOption, ORB_SECURITY_MODES, type SecurityOptionMap } from "../securityOptions";

export type NetworkActionName = "edit" | "share" | "delete";

type Options = {
  isLocked: boolean;
  /**
   * When false, both the share button and the Keystead column are left out. When true, a row may
   * still disable its button.
   */
  offersSharing: boolean;
  /** By the family that the service names: never `AXMIXED`. */
  securityModes: SecurityOptionMap;
  onAction(action: NetworkActionName, network: SsidTemplate): void;
};

/**
 * Puts a space before the unit for reading: "2.4GHz" and "5GHz" become "2.4 GHz, 5 GHz".
 */
const bandsText = (network: SsidTemplate) =>
  listedBandsOf(network)
    .map((band) => band.replace("GHz", " GHz"))
    .join(", ");

/** As the form names it. The code alone misleads: Brevik's "wpa2" is an enterprise mode. */
function securityText({ encryption = "", deviceFamily = WirelessFamily.ORB }: SsidTemplate, known: SecurityOptionMap) {
  // A network without a family is read as ORB. If no option matches the code, the code itself is
  // shown in capitals, so an unmatched "wpa3" reads "WPA3".
  const modes = deviceFamily === WirelessFamily.ORB ? ORB_SECURITY_MODES : known[deviceFamily];
  return findSecurityOption(modes ?? [], encryption)?.displayName ?? encryption.toUpperCase();
}

/**
 * The order settles which text wins: a network with both changes and a deletion pending reads
 * "Pending deletion". Any pending state hides whether the network is on or off.
 */
function statusText(network: SsidTemplate) {
  if (network.isPendingAddition) return "Pending addition";
  if (network.isPendingDelete) return "Pending deletion";
  if (network.isPendingChanges) return "Pending changes";
  return network.enabled === false ? "Disabled" : "Enabled";
}

function rowActions(network: SsidTemplate, { isLocked, offersSharing, onAction }: Options): GridAction[] {
  // `isRefused` can only add to the other conditions, never lift them. Pending changes are not
  // among them, so such a network can still be edited or deleted.
  const action = (name: NetworkActionName, isRefused?: boolean) => ({
    disabled: isLocked || network.isPendingAddition || network.isPendingDelete || isRefused,
    onClick: () => onAction(name, network),
  });
  // Sharing is refused for a network that is shared already, is off, or belongs to a family that
  // can't share.
  const cannotShare = network.isKTSharedSSID || network.enabled === false || isBrevikFamily(network.deviceFamily);
  const share = { label: "Share with Keystead", icon: <ShareOutlined fontSize="small" />, ...action("share", cannotShare) };
  return [
    { label: "Edit", icon: <EditOutlined fontSize="small" />, ...action("edit") },
    ...(offersSharing ? [share] : []),
    { label: "Delete", icon: <DeleteOutlined fontSize="small" />, ...action("delete", network.isPrimary) },
  ];
}

/**
 * Spread before a column's own settings where those must win: the bands column raises the minimum
 * width from 110 to 125 this way. A missing value is drawn as an empty cell.
 */
const wrapping: Partial<GridColumn<SsidTemplate>> = { minWidth: 110, wraps: true, renderCell: ({ value }) => String(value ?? "") };

export function buildNetworkColumns(options: Options): GridColumn<SsidTemplate>[] {
  const sharing: GridColumn<SsidTemplate> = {
    field: "isKTSharedSSID",
    headerName: "Keystead",
    width: 110,
    crowdedWidth: 95,
    valueGetter: (isShared) => (isShared ? "Shared" : ""),
  };
  return [
    { field: "cloudSsidTemplateId", isKey: true, hide: true, togglable: false, disableExport: true, filterable: false },
    { field: "name", headerName: "Network Name", flex: 2, minWidth: 135, isTitle: true },
    {
      field: "status",
      headerName: "Status",
      flex: 1.2,
      minWidth: 130,
      isImportant: true,
      valueGetter: (_, network) => statusText(network),
      // Repeats the value getter's text in order to colour staged networks. Both go through
      // `statusText`, so the cell and its value agree.
      renderCell: ({ row }) => (
        <Box component="span" sx={[isStagedNetwork(row) && { color: "ink.warning", fontWeight: 500 }]}>
          {statusText(row)}
        </Box>
      ),
    },
    {
      field: "type",
      headerName: "Type",
      flex: 0.8,
      minWidth: 85,
      isImportant: true,
      valueGetter: (_, row) => (row.isGuestNetwork ? "Guest" : "Wireless"),
    },
    { field: "radios", headerName: "Bands", flex: 1.4, ...wrapping, minWidth: 125, valueGetter: (_, network) => bandsText(network) },
    {
      field: "encryption",
      headerName: "Security",
      flex: 1.3,
      ...wrapping,
      valueGetter: (_, network) => securityText(network, options.securityModes),
    },
    {
      field: "deviceFamily",
      headerName: "Family",
      flex: 1.2,
      ...wrapping,
      // An absent family leaves this cell empty, although the security column reads the same
      // network as ORB.
      valueGetter: (_, { deviceFamily }) => deviceFamily && familyLabels[deviceFamily],
    },
    ...(options.offersSharing ? [sharing] : []),
    { field: "actions", type: "actions", width: 120, getActions: ({ row }) => rowActions(row, options) },
  ];
}
