import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCameraRecord } from "../controls/useCameraRecord";
import { type ScheduleKey, storedSchedule, useGetEventScheduleQuery, useUpdateEventScheduleMutation } from "./eventSchedule.slice";
import { type EventScheduleItem, withDaysOf } from "./weeklySchedule";

/**
 * Stores a whole schedule, tells how it went, and answers whether it succeeded. With `changedDays`, all others go back as the camera
 * has them by then.
 */
export type SetSchedule = (items: EventScheduleItem[], changedDays?: string[]) => Promise<boolean>;

export function useSchedule(key: ScheduleKey) {
  const [update] = useUpdateEventScheduleMutation();
  const { read, record, hasFailed, writer } = useCameraRecord(
    useGetEventScheduleQuery(key, ON_OPENING),
    storedSchedule(key),
    ({ items = [] }) => update({ ...key, items }).unwrap(),
  );
  const write = writer({ success: "Successfully updated", failure: "Unable to update data. Please try again" });
  const setSchedule: SetSchedule = (items, changedDays) =>
    write({ items }, changedDays && ((fresh) => ({ items: withDaysOf(items, changedDays, fresh.items) })));
  return { read, hasFailed, items: record?.items, setSchedule };
}
