/*
 * Gathers what a screen of a camera's PTZ tasks needs: two reads, the rows and status taken from
 * them, and three writes. The device comes from the matched route, and each write is wrapped by
 * usePtzOperation with its own messages. Rows are an empty list before an answer as well as for a
 * camera without tasks, so isRead and isEmpty are there to tell the two apart.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import {
  storedPtzTasks,
  useDeletePtzTasksMutation,
  useGetPtzTaskStatusQuery,
  useGetPtzTasksQuery,
  useSetPtzTaskStatusMutation,
  useUpdatePtzTasksMutation,
} from "./ptzSettings.slice";
import { usePtzFunctionNames } from "./usePtzFunctionNames";
import { usePtzOperation } from "./usePtzOperation";

/**
 * closeModal runs on a successful update only; deleting a task or switching the status leaves the
 * modal alone.
 */
export function usePtzTasks(closeModal?: () => void) {
  const { deviceId } = useDeviceMatch().params;
  const read = useGetPtzTasksQuery({ deviceId }, ON_OPENING);
  const statusRead = useGetPtzTaskStatusQuery({ deviceId }, ON_OPENING);
  const { nameReads, names } = usePtzFunctionNames();
  const tasks = read.currentData?.tasks;

  return {
    reads: [read, statusRead],
    nameReads,
    isRead: Boolean(read.currentData),
    isEmpty: tasks?.length === 0,
    rows: tasks ?? [],
    isStatusRead: Boolean(statusRead.currentData),
    status: Boolean(statusRead.currentData?.status),
    names,
    updateTasks: usePtzOperation(useUpdatePtzTasksMutation(), {
      success: "Task updated successfully",
      failure: "Error updating task",
      onSuccess: closeModal,
      stored: storedPtzTasks(deviceId),
    }),
    deleteTasks: usePtzOperation(useDeletePtzTasksMutation(), {
      success: "Task deleted successfully",
      failure: "Error deleting task",
      stored: storedPtzTasks(deviceId),
    }),
    setTaskStatus: usePtzOperation(useSetPtzTaskStatusMutation(), {
      success: "Task status updated successfully",
      failure: "Error updating task status",
    }),
  };
}
