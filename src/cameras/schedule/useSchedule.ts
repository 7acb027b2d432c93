import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCameraRecord } from "../controls/useCameraRecord";
import { type ScheduleKey, storedSchedule, useGetEventScheduleQuery, useUpdateEventScheduleMutation } from "./eventSchedule.slice";
import type { EventScheduleItem } from "./weeklySchedule";

/** Stores a whole week, tells how it went, and answers whether it succeeded. */
export type SetSchedule = (items: EventScheduleItem[]) => Promise<boolean>;

export function useSchedule(key: ScheduleKey) {
  const [update] = useUpdateEventScheduleMutation();
  const { read, record, hasFailed, writer } = useCameraRecord(
    useGetEventScheduleQuery(key, ON_OPENING),
    storedSchedule(key),
    ({ items = [] }) => update({ ...key, items }).unwrap(),
  );
  const write = writer({ success: "Successfully updated", failure: "Unable to update data. Please try again" });
  const setSchedule: SetSchedule = (items) => write({ items });
  return { read, hasFailed, items: record?.items, setSchedule };
}
