/*
 * Shows the last import with a button to repeat it, and the links that add a network or a guest
 * network. An ORB-only site gets no import part, and its guest link depends on a flag. On narrow
 * screens the visible labels shorten and gain icons.
 */
import Add from "@mui/icons-material/Add";
import CloudDownloadOutlined from "@mui/icons-material/CloudDownloadOutlined";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useSiteZone } from "~/locations/useSiteZone";
import { formatServiceTime } from "~/services/format/formatServiceTime";
import type { LocationIds } from "~/services/session/addresses";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { wifiAddress } from "../../site/wifiAddress";

type Props = LocationIds & {
  orbOnly?: boolean;
  showGuestForOrb?: boolean;
  disabled?: boolean;
  disableButtons?: boolean;
  isLoading?: boolean;
  hasConnectedDevices?: boolean;
  hasMaxNetworks?: boolean;
  hasMaxGuestNetworks?: boolean;
  /**
   * Brings up the import part even at a site that has no earlier import, with "Importing..." in
   * place of the date.
   */
  isImportInProgress?: boolean;
  /**
   * A missing date is parsed as an empty string, whose year is NaN. As NaN > 2000 is false, it
   * counts as never imported, just like the year 1.
   */
  lastImportDate?: string;
  importNetworks(): void;
};

export function NetworksToolbar(props: Props) {
  const { orbOnly, isImportInProgress } = props;
  const isNarrow = useIsBelow("md");
  const siteZone = useSiteZone();
  // "Never" arrives as the year 1.
  const wasImported = new Date(props.lastImportDate ?? "").getFullYear() > 2000;
  // Before the site's zone is known, the time would be the browser's.
  const lastImport = siteZone === undefined ? "…" : formatServiceTime(props.lastImportDate, "MM/DD/YYYY h:mm A", siteZone);
  // Applies to the import button and both add links. The links also need a connected device,
  // finished loading and room for one more network.
  const isLocked = props.disabled || props.disableButtons;
  const size = isNarrow ? "small" : "medium";

  // `isFull` concerns one kind of network, so a full guest list leaves the other link usable. The
  // wide label stays the accessible name: a narrow screen draws "Guest" but still announces "Add
  // Guest Network".
  function addLink(page: string, wideLabel: string, narrowLabel: string, isFull?: boolean) {
    return (
      <Button
        component={Link}
        replace
        to={wifiAddress(props, `configuration/${page}`)}
        size={size}
        startIcon={isNarrow && <Add />}
        aria-label={wideLabel}
        disabled={isFull || !props.hasConnectedDevices || props.isLoading || isLocked}
      >
        {isNarrow ? narrowLabel : wideLabel}
      </Button>
    );
  }

  return (
    <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", justifyContent: "flex-end", gap: 2, ml: "auto" }}>
      {!orbOnly && (isImportInProgress || wasImported) && (
        <>
          <Typography variant="caption" color="textSecondary" sx={{ textAlign: "right", whiteSpace: "pre-line", lineHeight: 1.3 }}>
            {isImportInProgress ? "Importing..." : `Last Import\n${lastImport}`}
          </Typography>
          {(isNarrow || wasImported) && (
            <Button
              variant="outlined"
              size={size}
              startIcon={isNarrow && <CloudDownloadOutlined />}
              disabled={isLocked}
              onClick={props.importNetworks}
            >
              {isNarrow ? "Import" : "Import Settings"}
            </Button>
          )}
        </>
      )}
      <Stack direction="row" sx={{ gap: 2 }}>
        {addLink("add", "Add Network", "Network", props.hasMaxNetworks)}
        {(!orbOnly || props.showGuestForOrb) && addLink("add-guest", "Add Guest Network", "Guest", props.hasMaxGuestNetworks)}
      </Stack>
    </Stack>
  );
}
