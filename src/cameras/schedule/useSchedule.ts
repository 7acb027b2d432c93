import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCameraRecord } from "../controls/useCameraRecord";
import { type ScheduleKey, storedSchedule, useGetEventScheduleQuery, useUpdateEventScheduleMutation } from "./eventSchedule.slice";
import { type EventScheduleItem, type Weekday, withDaysOf } from "./weeklySchedule";

/** Stores a whole week, tells how it went, and answers whether it succeeded. `keptDays` go back as the camera has them by then. */
export type SetSchedule = (items: EventScheduleItem[], keptDays?: Weekday[]) => Promise<boolean>;

export function useSchedule(key: ScheduleKey) {
  const [update] = useUpdateEventScheduleMutation();
  const { read, record, hasFailed, writer } = useCameraRecord(
    useGetEventScheduleQuery(key, ON_OPENING),
    storedSchedule(key),
    ({ items = [] }) => update({ ...key, items }).unwrap(),
  );
  const write = writer({ success: "Successfully updated", failure: "Unable to update data. Please try again" });
  const setSchedule: SetSchedule = (items, keptDays = []) =>
    write({ items }, keptDays.length > 0 ? (fresh) => ({ items: withDaysOf(fresh.items, keptDays, items) }) : undefined);
  return { read, hasFailed, items: record?.items, setSchedule };
}
