/*
 * Lets the user pick a plan, a month and a year, and shows that month's plan figures, ticket
 * figures and systems. The three choices are local state and form the arguments of one query, so
 * changing any of them asks for another report. While an answer is on its way, the grid is inert
 * and faded beneath a loading box. A read that ends in failure with nothing to show for the
 * current choice puts a reload prompt in the grid's place.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Grid from "@mui/material/Grid";
import MenuItem from "@mui/material/MenuItem";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { monthName } from "~/services/format/monthName";
import { useGetReportsCustomersV1Query } from "~/services/slices/customerReports.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { InsightsTable } from "./InsightsTable";
import { PlanMetricsCard, TicketMetricsCard } from "./MetricCards";
import { monthBefore, Plan } from "./report";

/**
 * The year choices run from here to the current year.
 */
const FIRST_YEAR = 2023;
/**
 * Worked out once, when the module loads; the month counts from 0, as in `Date`.
 */
const DEFAULT_PERIOD = monthBefore(new Date());

/**
 * Both ends are included: `range(2023, 2025)` has length 3 and gives 2023, 2024, 2025.
 */
const range = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, step) => first + step);

/** The monthly figures of one subscription plan. */
export function SubscriptionReports() {
  const [plan, setPlan] = useState<string>(Plan.CONNECT);
  const [period, setPeriod] = useState(DEFAULT_PERIOD);
  // `data` keeps the last answer even after the arguments change, while `currentData` belongs to
  // the present arguments alone. Reading `data` after a failed change would put the old plan's
  // figures under the new plan's name.
  const { data, currentData, isFetching, isError, refetch } = useGetReportsCustomersV1Query({ plan, ...period });
  // The last choice's figures stay, dimmed, only while the new ones are on their way.
  const report = (isFetching ? data : currentData)?.results;
  // On the very first read there is nothing to dim, so the empty cards are hidden altogether.
  const waitingOpacity = data ? 0.1 : 0;

  return (
    <Stack data-testid="reports-screen" sx={{ gap: 3, py: 3 }}>
      <Stack direction="row" sx={{ flexWrap: "wrap", gap: 2 }}>
        <Selector<string> label="Select Plan" values={Object.values(Plan)} value={plan} onChange={setPlan} />
        <Selector
          label="Select Month"
          values={range(0, 11)}
          nameOf={monthName}
          value={period.month}
          onChange={(month) => setPeriod({ ...period, month })}
        />
        <Selector
          label="Select Year"
          values={range(FIRST_YEAR, new Date().getFullYear())}
          value={period.year}
          onChange={(year) => setPeriod({ ...period, year })}
        />
      </Stack>
      {isError && !isFetching && !currentData ? (
        <ReadFailure text="The report could not be loaded." onReload={refetch} />
      ) : (
        <Box sx={{ position: "relative" }}>
          {isFetching && <LoadingBox />}
          <Grid container spacing={3} inert={isFetching} sx={{ opacity: isFetching ? waitingOpacity : 1, transition: "opacity 0.1s" }}>
            <Grid size={{ xs: 12, md: 7 }}>
              <PlanMetricsCard plan={report?.plan} />
            </Grid>
            <Grid size={{ xs: 12, md: 5 }}>
              <TicketMetricsCard ticket={report?.ticket} />
            </Grid>
            <Grid size={12}>
              <InsightsTable insights={report?.insights} period={period} />
            </Grid>
          </Grid>
        </Box>
      )}
    </Stack>
  );
}

type SelectorProps<Value> = { label: string; values: Value[]; value: Value; nameOf?(value: Value): string; onChange(value: Value): void };

/**
 * The select hands back the chosen item's own `value`, so a numeric option comes back as a number
 * and the cast holds. Without `nameOf` an option is shown as plain text, as the years are.
 */
function Selector<Value extends string | number>({ label, values, value, nameOf = String, onChange }: SelectorProps<Value>) {
  return (
    <TextField
      select
      label={label}
      value={value}
      onChange={({ target }) => onChange(target.value as Value)}
      sx={{ flex: { xs: "1 1 140px", sm: "0 1 200px" } }}
    >
      {values.map((option) => (
        <MenuItem key={option} value={option}>
          {nameOf(option)}
        </MenuItem>
      ))}
    </TextField>
  );
}

const overUpperHalf = { position: "absolute", inset: "0 0 50%", maxHeight: "50vh", alignItems: "center", justifyContent: "center" };

function LoadingBox() {
  return (
    <Stack data-testid="loading-box" role="status" sx={{ ...overUpperHalf, gap: 2 }}>
      <Typography>Fetching report...</Typography>
      <CircularProgress size={50} aria-hidden />
    </Stack>
  );
}
