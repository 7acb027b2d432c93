import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import {
  useDeletePtzTasksMutation,
  useGetPtzTaskStatusQuery,
  useGetPtzTasksQuery,
  useSetPtzTaskStatusMutation,
  useUpdatePtzTasksMutation,
} from "./ptzSettings.slice";
import { usePtzFunctionNames } from "./usePtzFunctionNames";
import { usePtzOperation } from "./usePtzOperation";

export function usePtzTasks(closeModal?: () => void) {
  const { deviceId } = useDeviceMatch().params;
  const read = useGetPtzTasksQuery({ deviceId });
  const statusRead = useGetPtzTaskStatusQuery({ deviceId });
  const { nameReads, names } = usePtzFunctionNames();
  const tasks = read.currentData?.tasks;

  return {
    reads: [read, statusRead, ...nameReads],
    isRead: Boolean(read.currentData),
    isEmpty: tasks?.length === 0,
    rows: tasks ?? [],
    status: Boolean(statusRead.currentData?.status),
    names,
    updateTasks: usePtzOperation(useUpdatePtzTasksMutation(), {
      success: "Task updated successfully",
      failure: "Error updating task",
      onSuccess: closeModal,
    }),
    deleteTasks: usePtzOperation(useDeletePtzTasksMutation(), { success: "Task deleted successfully", failure: "Error deleting task" }),
    setTaskStatus: usePtzOperation(useSetPtzTaskStatusMutation(), {
      success: "Task status updated successfully",
      failure: "Error updating task status",
    }),
  };
}
