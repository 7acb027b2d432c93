/*
 * Draws a location's wireless clients as a grid with a heading, or a failure with a reload button
 * in the grid's place. Rows, columns and state all come from one hook, and its refresh is what the
 * button calls.
 */
import Typography from "@mui/material/Typography";
import type { LocationIds } from "~/services/session/addresses";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { useWifiManagementWirelessClients, type WirelessClientRow } from "./useWifiManagementWirelessClients";

/**
 * The joined id goes first because one MAC address can have several rows, one for each access
 * point or band that lists it.
 */
const rowId = (client: WirelessClientRow) => client.id || (client.mac ?? "");

export function WirelessClientListSection(ids: LocationIds) {
  const { columnConfig, wirelessClients, isLoading, hasFailed, refresh } = useWifiManagementWirelessClients(ids);
  return (
    <section>
      <Typography variant="h2" sx={{ mt: 4, mb: 3 }}>
        Wireless Client List
      </Typography>
      {hasFailed ? (
        <ReadFailure text="The wireless clients could not be read." isReloading={isLoading} onReload={refresh} />
      ) : (
        <ResponsiveDataGrid
          id="wirelessClientList"
          storageKey="WFM-WirelessClientList"
          label="Wireless Client List"
          columns={columnConfig}
          rows={wirelessClients}
          getRowId={rowId}
          loading={isLoading}
          showMobileMenu={false}
          hideFooterRowCount
          toolbar
          v2
        />
      )}
    </section>
  );
}
