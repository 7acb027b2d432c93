/*
 * Draws the channel optimization tool: a switch with an optional schedule, and a button that
 * starts a run at once. The switch and schedule are fields bound by name to the surrounding form,
 * so their values are saved by whoever owns that form. The button works apart from it, through the
 * optimization hook and the job poller.
 */
import AutoFixHigh from "@mui/icons-material/AutoFixHigh";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Collapse from "@mui/material/Collapse";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { capitalize } from "~/services/format/capitalize";
import { WEEKDAYS } from "~/services/format/weekdays";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { FormField } from "~/ui/form/FormField";
import { FormToggleButtons } from "~/ui/form/FormToggleButtons";
import { useRunWifiOptimization } from "../jobs/useRunWifiOptimization";
import { ALL_JOBS, useWifiJobPoller } from "../jobs/useWifiJobPoller";
import { ToolCard } from "./toolCards";

const AUTO_SCAN = "Auto-scan and Reassign Wi-Fi Channels";
const FREQUENCIES = ["daily", "weekly", "monthly"].map((id) => ({ id, label: capitalize(id) }));
/**
 * The id keeps the full weekday as the form value, while the label is cut to three letters so that
 * the seven buttons fit one row.
 */
const DAYS = WEEKDAYS.map((id) => ({ id, label: capitalize(id.slice(0, 3)) }));
/**
 * Stops at 28, the last day that occurs in every month.
 */
const MONTH_DAYS = Array.from({ length: 28 }, (_, n) => ({ id: String(n + 1), label: String(n + 1) }));
/**
 * The id is the hour from "0" to "23" as a string. For the label, hour % 12 gives 0 at midnight
 * and noon, which || turns into 12: 0 becomes 12:00 AM, 12 becomes 12:00 PM and 13 becomes 1:00
 * PM.
 */
const TIMES = Array.from({ length: 24 }, (_, hour) => ({ id: String(hour), label: `${hour % 12 || 12}:00 ${hour < 12 ? "AM" : "PM"}` }));

/**
 * Adds the one-hour margin only where an option is drawn; the option's label and id stay plain.
 */
const withWindow = ({ label }: { label: string }) => (
  <span>
    {label}{" "}
    <Box component="span" sx={{ color: "text.secondary" }}>
      (±1)
    </Box>
  </span>
);

function Heading({ text, info }: { text: string; info: string }) {
  return (
    <Typography sx={{ display: "flex", alignItems: "center", gap: 1 }}>
      {text}
      <ReasonIcon reason={info} />
    </Typography>
  );
}

type Props = {
  disabled?: boolean;
  showChannelOptimizationScheduler?: boolean;
  showChannelOptimizationDays?: boolean;
  showChannelOptimizationMonthly?: boolean;
};

/**
 * The chosen frequency is not read here, so the caller has to keep the days and monthly flags in
 * step with channelOptFrequency. A flag left out counts as hidden. The disabled prop reaches only
 * the button, not the switch or the schedule.
 */
export function ChannelOptimizationCard({ disabled = false, ...shown }: Props) {
  const { runWiFiOptimization, isOptimizing, canStart } = useRunWifiOptimization();
  // Both jobs matter to the button: a running channel job shows it as loading, while a proximity
  // job only disables it.
  const { isBusyChannelOpt, isBusyApProximity, startChannelOptJob } = useWifiJobPoller(ALL_JOBS);

  async function optimize() {
    // The poller is told of a job only after the run was answered with a truthy value; otherwise
    // the button would show a job that never began.
    if (await runWiFiOptimization()) startChannelOptJob();
  }

  // The schedule is unmounted once collapsed, so its fields exist only while the scheduler is
  // shown. The button's loading state joins two phases, the request itself and then the job that
  // the poller follows.
  return (
    <ToolCard title="Channel Optimization">
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Typography sx={{ fontWeight: 500 }}>{AUTO_SCAN}</Typography>
        <FormField type="switch" name="autoOptimizeChannels" aria-label={AUTO_SCAN} />
      </Stack>
      <Typography>
        Automatically optimize your Wi-Fi performance by scanning for interference and reassigning channels to reduce congestion. Scheduling
        ensures your network always runs on the best available channel without disrupting your devices.
      </Typography>
      <Collapse in={shown.showChannelOptimizationScheduler} unmountOnExit>
        <Stack spacing={3} sx={{ maxWidth: 350 }}>
          <FormField type="radio" row name="channelOptFrequency" label="Schedule Day" options={FREQUENCIES} />
          {shown.showChannelOptimizationDays && (
            <FormToggleButtons
              name="channelOptDays"
              label="Schedule Day"
              options={DAYS}
              keepOneChosen
              fullWidth
              sx={{ "& button": { px: 0, minWidth: 0, fontSize: { xs: 11, sm: 13 } } }}
            />
          )}
          {shown.showChannelOptimizationMonthly && (
            <>
              <Heading text="Schedule Day" info="Pick the day of the month (1–28) when this action should occur." />
              <FormField type="select" name="channelOptMonthlyDay" label="Select Day of Month" options={MONTH_DAYS} />
            </>
          )}
          <Heading text="Schedule Timeframe" info="This is a time window of +/- 1 hours from the selected time." />
          <FormField type="select" name="channelOptTime" label="Select Time" options={TIMES} renderOption={withWindow} />
        </Stack>
      </Collapse>
      <Divider />
      <Typography sx={{ fontWeight: 500 }}>On-Demand Channel Optimization</Typography>
      <Typography>Run a manual scan at any time to immediately reassign your Wi-Fi channels for improved connectivity</Typography>
      <Button
        variant="text"
        startIcon={<AutoFixHigh />}
        loading={isOptimizing || isBusyChannelOpt}
        loadingPosition="start"
        disabled={disabled || !canStart || isBusyApProximity}
        onClick={optimize}
      >
        Force Optimization
      </Button>
    </ToolCard>
  );
}
