/*
 * Lists a device's schedules with a switch on each row and links to the pages for adding and
 * editing. The rows show the stored list with the unfinished switches laid over it, so a switch
 * moves before its write has been answered. When the write ends, its toggle is dropped and the
 * stored list shows through again. A schedule is addressed by its position, both in the links and
 * in the toggles.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { Link } from "react-router";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card, cardListRowStyle } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { Placeholder } from "~/ui/page/Placeholder";
import { ToggleCard } from "~/ui/setting-rows/ToggleCard";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { MOST_SCHEDULES, type OutletSchedule, type ScheduleToggle, showToggles, withToggles } from "../outletSchedule";
import { storedSchedules, useScheduleList, useWriteSchedules } from "../schedules.slice";
import { describeOccurrence } from "./scheduleMoments";

export function DeviceSchedulesList({ deviceId, deviceDetails, match }: Pick<WidgetProps, "deviceId" | "deviceDetails" | "match">) {
  const read = useScheduleList(deviceId);
  const writeSchedules = useWriteSchedules(deviceId);
  const { enqueue } = use(SnackbarQueueContext);
  // Switches whose write has not ended yet, in the order of clicking. There can be several at
  // once.
  const [underWay, setUnderWay] = useState<ScheduleToggle[]>([]);
  const schedules = read.currentData && showToggles(read.currentData.schedules, underWay);
  const isOffline = isUnreachable(deviceDetails.connectionState);

  async function switchSchedule(toggle: ScheduleToggle) {
    // The updater form matters because writes can overlap: an array taken from the render could
    // drop a toggle added meanwhile.
    setUnderWay((toggles) => [...toggles, toggle]);
    try {
      // The change is applied to the list that `writeSchedules` passes in, not to the one on
      // screen, which already contains unfinished switches.
      await writeSchedules((fresh) => withToggles(fresh, [toggle]));
      enqueue({ color: "success", content: "Schedule Updated" });
      // Waiting for this read keeps the switch from jumping back to the old value when the toggle
      // is dropped. A failed read is swallowed, since the write has succeeded and the outer
      // `catch` would report it as failed.
      await storedSchedules(deviceId)
        .read()
        .catch(() => {});
    } catch {
      enqueue({ color: "danger", content: "There was an issue updating schedule. Please try again." });
    }
    // Compares by identity, so two quick clicks on the same schedule are two toggles and each
    // write removes its own. This runs after a failure too, which sends the switch back.
    setUnderWay((toggles) => toggles.filter((other) => other !== toggle));
  }

  // While the list is unknown its length counts as 0, so the add button is already there. With a
  // limit of 16, it shows at 15 schedules and goes at 16.
  return (
    <Stack sx={{ gap: 2, my: 2 }}>
      {(schedules?.length ?? 0) < MOST_SCHEDULES && (
        <div>
          <LegacyButton linkTo={`${match.url}/add-schedule`} disabled={isOffline}>
            <FontIcon variant="add" />
            Add New Schedule
          </LegacyButton>
        </div>
      )}
      {schedules ? (
        <Card noPadding>
          <CardHeader noMargin title="Device Schedules" />
          {schedules.length === 0 && <Placeholder icon="calendar" description="Add a schedule to automate outlet control." />}
          {schedules.map((schedule, position) => (
            <ScheduleListRow
              // biome-ignore lint/suspicious/noArrayIndexKey: a schedule is known by its position
              key={position}
              schedule={schedule}
              address={isOffline ? undefined : `${match.url}/edit-schedule/${position}`}
              onSwitch={(enabled) => switchSchedule({ schedule, position, enabled })}
            />
          ))}
        </Card>
      ) : (
        <WaitOrFailure read={read} text="The schedules could not be read." wait={<LegacyProgress variant="horizontal" />} />
      )}
    </Stack>
  );
}

type RowProps = {
  schedule: OutletSchedule;
  /** Absent while the unit is offline. */
  address?: string;
  /**
   * Receives the state the user wants, not a request to flip the current one.
   */
  onSwitch(enabled: boolean): void;
};

function ScheduleListRow({ schedule, address, onSwitch }: RowProps) {
  // Without an address the boxes stay plain elements instead of links, so the keyboard cannot
  // reach them either; `pointerEvents` alone would stop just the mouse.
  const link = address ? { component: Link, to: address } : {};
  return (
    <Box sx={[cardListRowStyle, { display: "flex", alignItems: "center", gap: 2, px: 3, py: 2 }, !address && { pointerEvents: "none" }]}>
      <Box {...link} sx={{ flex: 1, minWidth: 0, overflowWrap: "anywhere", textDecoration: "none" }}>
        <Typography color={address ? "primary" : "textPrimary"}>{schedule.name}</Typography>
        <Typography variant="body2" color="textSecondary">
          {describeOccurrence(schedule)}
        </Typography>
      </Box>
      <ToggleCard
        variant="toggle"
        name="scheduleOnOff"
        title={schedule.name}
        checked={Boolean(schedule.enabled)}
        disabled={!address}
        onChange={onSwitch}
      />
      {/* For the pointer; the keyboard has the link before it. */}
      <Box {...link} aria-hidden tabIndex={address ? -1 : undefined} sx={{ display: "flex" }}>
        <FontIcon variant="arrow-right" color="secondary" size="x-large" />
      </Box>
    </Box>
  );
}
