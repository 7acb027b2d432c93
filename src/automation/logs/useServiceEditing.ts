import { createContext, use, useState } from "react";
import type { GridApiRef } from "~/ui/grid/GridApi";
import { useCommand } from "~/ui/writes/useCommand";
import { type ControllerServiceRow, isSwitchable, type ServiceSettings } from "./controllerServices";
import { usePutKeysteadServicesLoglevelV1Mutation, usePutKeysteadServicesStatusV1Mutation } from "./controllerServices.slice";

type Setting = keyof ServiceSettings;

export function useSaveService(deviceId: string) {
  const [putLevel] = usePutKeysteadServicesLoglevelV1Mutation();
  const [putStatus] = usePutKeysteadServicesStatusV1Mutation();
  const { run, underWay } = useCommand<string>();

  /** Sends what has changed, side by side. Answers for each setting whether it was saved; nothing for one that wasn't sent. */
  async function save(stored: ControllerServiceRow, { logLevel, status }: ServiceSettings): Promise<Partial<Record<Setting, boolean>>> {
    const service = { deviceId, serviceName: stored.name };
    const saveLevel = () =>
      run({
        asked: stored.id,
        send: () => putLevel({ ...service, logLevel }).unwrap(),
        failure: "Log Level cannot be changed. Please try again.",
      });
    const saveStatus = () =>
      run({
        asked: stored.id,
        send: () => putStatus({ ...service, status }).unwrap(),
        failure: "Status cannot be changed. Please try again.",
      });

    const [isLevelSaved, isStatusSaved] = await Promise.all([
      stored.logLevel && logLevel !== stored.logLevel ? saveLevel() : undefined,
      isSwitchable(stored.status) && status !== stored.status ? saveStatus() : undefined,
    ]);
    return { logLevel: isLevelSaved, status: isStatusSaved };
  }

  return { save, isSaving: (id: string) => underWay.includes(id) };
}

/** The edit modes of the grid's rows, and the row whose dialog is open in the compact layout. */
export function useServiceEditing(deviceId: string, rows: ControllerServiceRow[], grid: GridApiRef<ControllerServiceRow>) {
  const { save, isSaving } = useSaveService(deviceId);
  // By row: the setting that was saved while the other failed, and whose cell has therefore left edit mode.
  const [settled, setSettled] = useState<Record<string, Setting | undefined>>({});
  const [dialogRow, openDialog] = useState<ControllerServiceRow>();

  function stop(id: string) {
    grid.current?.stopRowEditMode(id);
    setSettled((all) => ({ ...all, [id]: undefined }));
  }

  async function saveRow(edited: ControllerServiceRow) {
    const { id } = edited;
    const stored = rows.find((row) => row.id === id);
    const { logLevel, status } = stored ? await save(stored, edited) : {};
    if (logLevel !== false && status !== false) stop(id);
    else if (logLevel || status) setSettled((all) => ({ ...all, [id]: logLevel ? "logLevel" : "status" }));
  }

  return {
    start: (id: string) => grid.current?.startRowEditMode(id),
    stop,
    saveRow,
    isSaving,
    isSettled: (id: string, setting: Setting) => settled[id] === setting,
    dialogRow,
    openDialog,
    // A save may end after its dialog was dismissed, and must not close the next one.
    closeDialog: () => openDialog((open) => (open === dialogRow ? undefined : open)),
  };
}

export const ServiceEditingContext = createContext<ReturnType<typeof useServiceEditing> | undefined>(undefined);

export function useRowEditing() {
  const editing = use(ServiceEditingContext);
  if (!editing) throw new Error("The services' cells must stand within a ServiceEditingContext");
  return editing;
}
