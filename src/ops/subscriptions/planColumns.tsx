/*
 * Builds the plan and expiration columns shared by the grids of plans and of locations, which is
 * why the row type is a parameter.
 */
import Box from "@mui/material/Box";
import dayjs from "dayjs";
import { isUnsetDate } from "~/automation/keystead-accounts/subscriptionTerms";
import { formatStoredDay } from "~/services/format/formatStoredDay";
import { serviceNow } from "~/services/serviceClock";
import type { GridColumn } from "~/ui/grid/GridColumn";
import type { SystemSubscription } from "./subscriptions.slice";

const expirationDay = (time?: string) => (isUnsetDate(time) ? "No expiration" : formatStoredDay(time));

export const planColumns = <Row extends Partial<SystemSubscription>>(): GridColumn<Row>[] => [
  { field: "planName", headerName: "Plan", minWidth: 150, flex: 1 },
  {
    field: "planExpiration",
    headerName: "Expiration date",
    minWidth: 150,
    flex: 1,
    // The plain text of the cell, without the "(expired)" mark that the rendered cell adds.
    valueFormatter: (time) => expirationDay(time as string | undefined),
    // An unset date has to be ruled out first: "0001-01-01" lies before now and would count as
    // expired. The comparison uses the service's clock, not the device's.
    renderCell: ({ row: { planExpiration } }) =>
      !isUnsetDate(planExpiration) && dayjs(serviceNow()).isAfter(planExpiration) ? (
        <Box component="span" sx={{ color: "ink.error" }}>
          {expirationDay(planExpiration)} (expired)
        </Box>
      ) : (
        expirationDay(planExpiration)
      ),
  },
];
