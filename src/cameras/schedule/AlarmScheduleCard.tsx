/*
 * Shows and stores the weekly schedule of a camera's audio or light alarm. The outer component
 * reads the schedule and draws the card once there are items. In the card a fixed choice stays
 * local until "Set" writes it, while "custom" opens the week dialog, which stores through the same
 * `setSchedule`.
 */
import EditIcon from "@mui/icons-material/Edit";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Suspense, useState } from "react";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { Resting } from "~/ui/form/Resting";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { SettingSelect } from "../controls/SettingSelect";
import { type SetSchedule, useSchedule } from "./useSchedule";
import { type EventScheduleItem, FIXED_SCHEDULES, SCHEDULE_CHOICES, type SchedulePreset, schedulePresetOf } from "./weeklySchedule";

const CustomScheduleDialog = lazyScreen(() => import("./CustomScheduleDialog"), "CustomScheduleDialog");

type AlarmType = "Audio" | "Light";

/** The card, once the alarm's stored schedule has been read. */
export function AlarmSchedule({ deviceId, type }: { deviceId: string; type: AlarmType }) {
  const { read, items, setSchedule } = useSchedule({ deviceId, type: type === "Audio" ? "audio" : "light" });
  // An empty week is an array and therefore passes; only a list that has not been read stops here.
  if (!items) return <WaitOrFailure read={read} text="The alarm's schedule could not be read." />;
  return <AlarmScheduleCard type={type} data={items} setSchedule={setSchedule} />;
}

function AlarmScheduleCard({ type, data, setSchedule }: { type: AlarmType; data: EventScheduleItem[]; setSchedule: SetSchedule }) {
  const [selected, setSelected] = useFollowingState(schedulePresetOf(data));
  const [open, setOpen] = useState(false);
  const [isSaving, setIsSaving] = useState(false);

  function choose(preset: SchedulePreset) {
    // Nothing is stored yet. Cancelling the dialog leaves "custom" selected, so the edit button
    // stays and can open it again.
    setSelected(preset);
    if (preset === "custom") setOpen(true);
  }

  async function setFixedSchedule() {
    // "custom" has no fixed items to look up. The check also narrows the type for the lookup
    // below.
    if (selected === "custom") return;
    setIsSaving(true);
    // No changed days are passed, so the whole week is replaced. Failure has to come back as an
    // answer: a rejected promise would skip the next line and leave the card resting.
    await setSchedule(FIXED_SCHEDULES[selected]);
    setIsSaving(false);
  }

  return (
    <Resting isResting={isSaving} sx={{ display: "block" }}>
      <Stack spacing={3}>
        <Typography variant="h5" component="h2">{`Schedule ${type} Alarm`}</Typography>
        <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
          <SettingSelect id="schedule-alarm" label="Schedule" options={SCHEDULE_CHOICES} value={selected} onChange={choose} />
          {selected === "custom" && (
            <IconButton aria-label="Edit custom schedule" color="primary" onClick={() => setOpen(!open)}>
              <EditIcon />
            </IconButton>
          )}
          <Button disabled={selected === "custom"} loading={isSaving} onClick={setFixedSchedule}>
            Set
          </Button>
        </Stack>
        <Suspense fallback="...">
          <CustomScheduleDialog open={open} setOpen={setOpen} data={data} setSchedule={setSchedule} />
        </Suspense>
      </Stack>
    </Resting>
  );
}
