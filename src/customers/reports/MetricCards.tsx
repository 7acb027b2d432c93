/*
 * Draws two cards with a report's figures: the plan's metrics as a grid of small cards, and the
 * tickets as a doughnut beside a table. The figures come from `planMetrics` and `ticketBreakdown`,
 * and the code here places them. Chart and table both read `ticketBreakdown`, so their values and
 * order agree. Missing figures are allowed in both cards: the plan's card leaves them to
 * `planMetrics`, while the tickets' card shows a line of text instead.
 */
import Circle from "@mui/icons-material/Circle";
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Grid from "@mui/material/Grid";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ChartConfiguration } from "chart.js";
import { type ReactNode, useMemo } from "react";
import type { PlanFigures, TicketFigures } from "~/services/slices/customerReports.slice";
import { WidgetChart } from "~/ui/charts/WidgetChart";
import { type PlanMetric, planMetrics, ticketBreakdown } from "./report";
import { TrendIcon } from "./TrendIcon";

/**
 * The style of the small print, used for single boxes and, through a nested selector, for the
 * header cells of the breakdown table.
 */
const caption = { typography: "caption", textTransform: "none", color: "text.secondary" } as const;

/**
 * The full height makes cards that stand side by side equally tall. The title also serves as the
 * label of the section, which makes it a named region for screen readers.
 */
function MetricsCard({ title, minHeight, children }: { title: string; minHeight?: number; children: ReactNode }) {
  return (
    <Paper
      component="section"
      aria-label={title}
      variant="outlined"
      sx={{ display: "flex", flexDirection: "column", height: "100%", minHeight, p: 3 }}
    >
      <Typography variant="h5" component="h2" sx={{ mb: 2 }}>
        {title}
      </Typography>
      {children}
    </Paper>
  );
}

// It keeps the renewals apart. On a phone, where every card has a row of its own, it would leave a gap.
const placeKeeper = { visibility: "hidden", display: { xs: "none", sm: "block" } };

/**
 * The grid counts 12 columns, so a size of 12, 6 or 4 puts one, two or three metrics in a row. The
 * key joins title and renewal, so that metrics with the same title are told apart by their
 * renewal.
 */
export function PlanMetricsCard({ plan }: { plan?: PlanFigures }) {
  return (
    <MetricsCard title="Plan Metrics">
      <Grid container spacing={2}>
        {planMetrics(plan).map((metric) => (
          <Grid key={`${metric.title}${metric.renewal}`} size={{ xs: 12, sm: 6, lg: 4 }} sx={metric.isInvisible ? placeKeeper : undefined}>
            <PlanMetricCard {...metric} />
          </Grid>
        ))}
      </Grid>
    </MetricsCard>
  );
}

/**
 * The right half appears only for a numeric `percent`. A change of 0 is therefore still shown as
 * "0%", while a missing one leaves the whole width to the heading.
 */
function PlanMetricCard({ title, heading, percent, trend, renewal }: PlanMetric) {
  const half = { flex: 1, alignItems: "center", justifyContent: "center" };
  return (
    <Paper
      variant="outlined"
      sx={{
        display: "flex",
        flexDirection: "column",
        minHeight: { xs: 140, md: 120 },
        p: 2,
      }}
    >
      <Typography variant="body2" color="textSecondary">
        {title}
      </Typography>
      <Stack direction="row" divider={<Divider flexItem orientation="vertical" />} sx={{ flex: 1, mt: 1 }}>
        <Stack sx={half}>
          <Box sx={{ typography: "h1" }}>{heading}</Box>
          {renewal && <Box sx={caption}>{renewal}</Box>}
        </Stack>
        {typeof percent === "number" && (
          <Stack sx={half}>
            <TrendIcon trend={trend} />
            <Typography>{percent}%</Typography>
            <Box sx={caption}>MoM</Box>
          </Stack>
        )}
      </Stack>
    </Paper>
  );
}

/**
 * A total of 0 is treated like missing figures, so the chart is not drawn without tickets. From
 * the large breakpoint on, the chart takes 7 and the table 5 of the 12 columns; below it each has
 * a row of its own.
 */
export function TicketMetricsCard({ ticket }: { ticket?: TicketFigures }) {
  return (
    <MetricsCard title="Ticket Metrics" minHeight={281}>
      {ticket?.total ? (
        // Beside the plan's figures the card has no room for both in a row before the large breakpoint.
        <Grid container spacing={2} sx={{ flex: 1, alignItems: "center" }}>
          <Grid size={{ xs: 12, lg: 7 }}>
            <TicketDoughnut ticket={ticket} />
          </Grid>
          <Grid size={{ xs: 12, lg: 5 }}>
            <BreakdownTable ticket={ticket} />
          </Grid>
        </Grid>
      ) : (
        <Typography color="textSecondary" sx={{ m: "auto" }}>
          No tickets found
        </Typography>
      )}
    </MetricsCard>
  );
}

/**
 * Chart.js matches labels, values and colours by their position, so all three are mapped from the
 * same `rows`. The cutout leaves the middle free for the total, and without the fixed aspect ratio
 * the chart can fill the height it is given.
 */
function doughnutConfig(ticket: TicketFigures): ChartConfiguration<"doughnut"> {
  const rows = ticketBreakdown(ticket);
  return {
    type: "doughnut",
    data: {
      labels: rows.map(({ title }) => title),
      datasets: [{ data: rows.map(({ value }) => value), backgroundColor: rows.map(({ chartColor }) => chartColor), borderWidth: 0 }],
    },
    options: { maintainAspectRatio: false, cutout: "65%", plugins: { legend: { display: false } } },
  };
}

/**
 * The relative position makes the overlay's `inset: 0` refer to this box, which centres the total
 * in the ring. The memo keeps the same config object until the ticket figures change.
 */
function TicketDoughnut({ ticket }: { ticket: TicketFigures }) {
  const chartConfig = useMemo(() => doughnutConfig(ticket), [ticket]);
  return (
    <Box sx={{ position: "relative" }}>
      {/* Before the chart, whose tooltips must lie over it. */}
      <Stack sx={{ position: "absolute", inset: 0, alignItems: "center", justifyContent: "center" }}>
        <Box sx={{ typography: "h1" }}>{ticket.total}</Box>
        <Box sx={caption}>TOTAL TICKETS</Box>
      </Stack>
      <WidgetChart chartConfig={chartConfig} label="Opened, escalated and resolved tickets" height={210} />
    </Box>
  );
}

/**
 * Each kind of ticket gets one row, with its share on the left and its change on the right. The
 * empty cell in the header stands above the column of dividers and keeps "MoM" over the changes.
 * `TrendIcon` also gets `isRiseGood` and the row's index here, where the plan's cards pass the
 * trend alone.
 */
function BreakdownTable({ ticket }: { ticket: TicketFigures }) {
  return (
    <Box component="table" sx={{ mx: "auto", textAlign: "center", typography: "body1", "& th": caption, "& td": { p: 1 } }}>
      <thead>
        <tr>
          <th>Current</th>
          <td />
          <th>MoM</th>
        </tr>
      </thead>
      <tbody>
        {ticketBreakdown(ticket).map(({ title, color, value, change, trend, isRiseGood }, index) => (
          <tr key={title}>
            <td>
              <Box sx={{ whiteSpace: "nowrap" }}>
                <Circle color={color} sx={{ mr: 1, fontSize: 10 }} />
                {value}%
              </Box>
              <Box sx={caption}>{title}</Box>
            </td>
            <td>
              <Divider orientation="vertical" sx={{ height: 50 }} />
            </td>
            <td>
              <Stack sx={{ alignItems: "center" }}>
                <TrendIcon trend={trend} isRiseGood={isRiseGood} index={index} />
                {change}%
              </Stack>
            </td>
          </tr>
        ))}
      </tbody>
    </Box>
  );
}
