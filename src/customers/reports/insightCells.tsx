/*
 * Holds the interactive cells of the systems table: a name that links to its place, a button that
 * leads to a device's firmware update and one that opens a system's report. Both buttons work from
 * a prepared `InsightRow` and read what the row lacks only when clicked. Their failures end in the
 * same kind of error snackbar.
 */
import CloudDownload from "@mui/icons-material/CloudDownload";
import InsertChart from "@mui/icons-material/InsertChart";
import IconButton from "@mui/material/IconButton";
import MuiLink from "@mui/material/Link";
import type { MouseEvent } from "react";
import { Link, useNavigate } from "react-router";
import { openWhenKnown } from "~/services/phone/openWhenKnown";
import { deviceAddress } from "~/services/session/addresses";
import {
  type ReportPeriod,
  useLazyGetReportsCustomersDownloadV1Query,
  useLazyGetReportsCustomersUpdateinfoV1Query,
} from "~/services/slices/customerReports.slice";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import type { InsightRow } from "./report";

const NO_DEVICE_TEXT = "Error fetching device ID";

export function NameLink({ name, url, tabIndex }: { name?: string; url: string; tabIndex: number }) {
  // `toInsightRow` leaves the address empty when the ids for it are absent, and the name is then
  // plain text.
  if (!url) return <span className="cell-text">{name}</span>;
  return (
    <MuiLink component={Link} to={url} noWrap tabIndex={tabIndex}>
      {name}
    </MuiLink>
  );
}

type CellProps = { row: InsightRow; tabIndex: number };

export function UpdateButton({ row: { customer, location, device, hasUpdates }, tabIndex }: CellProps) {
  const navigate = useNavigate();
  const reportFailure = useApiErrorSnackbar();
  const [readUpdateInfo, { isFetching }] = useLazyGetReportsCustomersUpdateinfoV1Query();
  const isStillShown = useIsStillShown();

  async function openFirmwareUpdate() {
    const open = (deviceId: string) =>
      navigate(deviceAddress({ customerId: customer.id, locationId: location.id, deviceId }, "update-firmware"));
    // A device id in the row saves the request and navigates straight away.
    if (device.id) return open(device.id);
    // The lookup goes by location and the target address needs the customer too, so without either
    // nothing is sent and the click has no effect.
    if (!location.id || !customer.id) return;

    // Without `unwrap` the lazy read resolves even on failure and carries the `error` along, so no
    // try block is needed.
    const { data, error } = await readUpdateInfo({ locationId: location.id });
    const deviceId = data?.results?.deviceId;
    // An answer without a device id counts as a failure too. The shown check comes after the wait
    // because the user may have gone elsewhere meanwhile, and a late `navigate` would pull them
    // back.
    if (error || !deviceId) reportFailure(error, NO_DEVICE_TEXT);
    else if (isStillShown()) open(deviceId);
  }

  return (
    <IconButton
      color="primary"
      title="Update device"
      data-testid="cell-update-cloud-icon-link"
      tabIndex={tabIndex}
      disabled={!hasUpdates}
      loading={isFetching}
      onClick={openFirmwareUpdate}
    >
      <CloudDownload />
    </IconButton>
  );
}

export function ReportButton({ row, tabIndex, period }: CellProps & { period: ReportPeriod }) {
  const reportFailure = useApiErrorSnackbar();
  const [readAddress] = useLazyGetReportsCustomersDownloadV1Query();

  function openReport(event: MouseEvent) {
    // Keeps the click from also reaching handlers on the elements around the button.
    event.stopPropagation();
    const answer = readAddress({ ...period, systemId: row.customer.systemId }).unwrap();
    // The promise is handed over unawaited, so `openWhenKnown` is entered while the click is still
    // being handled; browsers tend to block tabs opened later. `unwrap` makes a failed read
    // reject, which brings it to the same `catch`.
    openWhenKnown(answer.then(({ results }) => results?.url)).catch(reportFailure);
  }

  return (
    <IconButton color="primary" size="small" title="Open report" tabIndex={tabIndex} disabled={row.hideReport} onClick={openReport}>
      <InsertChart />
    </IconButton>
  );
}
