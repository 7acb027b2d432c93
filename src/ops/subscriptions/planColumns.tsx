import Box from "@mui/material/Box";
import dayjs from "dayjs";
import utc from "dayjs/plugin/utc";
import { isUnsetDate } from "~/automation/partner-accounts/subscriptionTerms";
import type { GridColumn } from "~/ui/grid/GridColumn";
import type { SystemSubscription } from "./subscriptions.slice";

dayjs.extend(utc);

/** The day in UTC, as it is picked. */
const expirationDay = (time?: string) => (isUnsetDate(time) ? "No expiration" : dayjs.utc(time).format("MM/DD/YYYY"));

export const planColumns = <Row extends Partial<SystemSubscription>>(): GridColumn<Row>[] => [
  { field: "planName", headerName: "Plan", minWidth: 150, flex: 1 },
  {
    field: "planExpiration",
    headerName: "Expiration date",
    minWidth: 150,
    flex: 1,
    valueFormatter: (time) => expirationDay(time as string | undefined),
    renderCell: ({ row: { planExpiration } }) =>
      !isUnsetDate(planExpiration) && dayjs().isAfter(planExpiration) ? (
        <Box component="span" sx={{ color: "ink.error" }}>
          {expirationDay(planExpiration)} (expired)
        </Box>
      ) : (
        expirationDay(planExpiration)
      ),
  },
];
