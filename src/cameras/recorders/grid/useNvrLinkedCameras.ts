/*
 * Joins the read of a recorder's cameras with the commands that add, edit, remove and reboot them,
 * and derives the rows, counts and selections that the grids and dialogs show. A command goes
 * through `run`, whose answer decides what happens next: success clears a selection or a typed
 * login, or closes the edit dialog, and failure leaves them for another try. Selections are kept
 * as ids and matched with the present rows on each render, so an id whose row has gone selects
 * nothing.
 */
import { useMemo, useState } from "react";
import type { GridRowId } from "~/ui/grid/GridColumn";
import { useCommand } from "~/ui/writes/useCommand";
import { type CameraLogin, connectionChange, connectionOf, NO_LOGIN, NvrAddOption } from "../linkedCamera";
import {
  pollUntilPlaced,
  readLoginForAdding,
  useDeleteLinkedCameraMutation,
  useGetLinkedCameraDataQuery,
  useRebootLinkedCameraMutation,
  useUpdateExistingLinkedCameraMutation,
  useUpdateLinkedCameraMutation,
} from "../linkedCameras.slice";
import { type AvailableCameraRow, channelRowsOf, isRemovable, type NvrChannelRow, toAvailableRow } from "./channelRows";

export type NvrLinkedCameras = ReturnType<typeof useNvrLinkedCameras>;

/** All instances share the read; selections, add mode and typed login are each one's own. `closeModal` closes the owning dialog. */
export function useNvrLinkedCameras(deviceId: string, closeModal?: () => void) {
  const read = useGetLinkedCameraDataQuery({ deviceId });
  const [updateLinkedCamera] = useUpdateLinkedCameraMutation();
  const [updateExistingLinkedCamera] = useUpdateExistingLinkedCameraMutation();
  const [deleteLinkedCamera] = useDeleteLinkedCameraMutation();
  const [rebootLinkedCamera] = useRebootLinkedCameraMutation();
  // Adding and removing are named so that each can show its own progress; editing and rebooting
  // run without a name.
  const { run, underWay } = useCommand<"add" | "remove">();

  const [nvrOption, setNvrOption] = useState<NvrAddOption>(NvrAddOption.ADD_TO_NVR);
  const [newLogin, setNewLogin] = useState(NO_LOGIN);
  const [linkedSelection, setLinkedSelection] = useState<GridRowId[]>([]);
  const [availableSelection, setAvailableSelection] = useState<GridRowId[]>([]);

  // In RTK Query, `currentData` is undefined while another device's data is being loaded, where
  // `data` would still hold the last result. The former recorder's rows therefore don't show under
  // the new id.
  const linkedCameraData = read.currentData;
  const channelRows = useMemo(() => (linkedCameraData ? channelRowsOf(linkedCameraData) : []), [linkedCameraData]);
  const availableRows = useMemo(() => linkedCameraData?.availableCameras.map(toAvailableRow) ?? [], [linkedCameraData]);
  const linkedCameras = linkedCameraData?.linkedCameras ?? [];
  const numberOfOnlineCameras = linkedCameras.filter(({ status }) => status === "online").length;

  // Serves both ways of adding: with a `channelId` the camera goes to that channel, without one
  // the recorder chooses. A `login` is passed on only when one was typed.
  function add(camera: AvailableCameraRow, { login, channelId }: { login?: CameraLogin; channelId?: number }) {
    const { cameraName: name, ipAddress, port, protocol } = camera;
    return run({
      asked: "add",
      async send() {
        const entry = { name, ipAddress, port, protocol, channelId };
        // The login is read within the command, so the wait for it counts as adding and a failure
        // to read it as a failed add. The row calls its protocol `protocol`, hence the extra
        // `protocolType`.
        const usedLogin = await readLoginForAdding(deviceId, { ...camera, protocolType: protocol }, login);
        await updateLinkedCamera({ deviceId, linkedCameras: [{ ...entry, ...usedLogin }] }).unwrap();
      },
      success: "Successfully added linked camera",
      failure: "Failed to add linked camera",
    });
  }

  // Sends one request for each camera, side by side, so that a refusal doesn't hold up the others.
  // If one of three is refused, two ids leave the selection and the third stays ticked for another
  // try.
  async function handleAnyChannelUpdateLinkedCamera(option: NvrAddOption, cameras: AvailableCameraRow[]) {
    const hasLogin = option === NvrAddOption.ADD_TO_NVR_WITH_CREDENTIALS;
    async function addOne(camera: AvailableCameraRow) {
      const isAdded = await add(camera, hasLogin ? { login: newLogin } : {});
      // Its row comes back when the camera is removed.
      if (isAdded) setAvailableSelection((ids) => ids.filter((id) => id !== camera.id));
      return isAdded;
    }
    const answers = await Promise.all(cameras.map(addOne));
    // A refused camera still needs the login.
    if (answers.includes(false)) return;
    setNewLogin(NO_LOGIN);
    if (hasLogin) setNvrOption(NvrAddOption.ADD_TO_NVR);
  }

  async function handleUpdateLinkedCamera(camera: AvailableCameraRow, channelId: number) {
    await add(camera, { channelId });
    closeModal?.();
  }

  /** `row` is what the form started from. */
  async function handleUpdateExistingLinkedCamera(values: NvrChannelRow, row: NvrChannelRow) {
    // The connection from the form is compared with the one it started from, and connectionChange
    // settles what is sent of it. A status that is missing or unknown goes out as "offline".
    const change = {
      channelId: String(row.channelNumber),
      name: values.cameraName,
      ...connectionChange(connectionOf(values), connectionOf(row)),
      status: row.status === "online" ? "online" : "offline",
    };
    const isSaved = await run({
      send: () => updateExistingLinkedCamera({ deviceId, ...change }).unwrap(),
      success: "Successfully updated linked camera",
      failure: "Failed to update linked camera",
    });
    if (isSaved) closeModal?.();
  }

  async function handleDeleteLinkedCamera({ channelNumber }: { channelNumber: number }) {
    // A placed row has its channel number as its id, which is why the number can be taken out of
    // the selected ids further down.
    const isRemoved = await run({
      asked: "remove",
      send: () => deleteLinkedCamera({ deviceId, channelNumber }).unwrap(),
      success: "Successfully removed linked camera",
      failure: "Failed to remove linked camera",
    });
    // The next camera on this channel has not been chosen.
    if (isRemoved) setLinkedSelection((ids) => ids.filter((id) => id !== channelNumber));
  }

  const handleRebootMethod = (channel: number) =>
    run({
      send: () => rebootLinkedCamera({ deviceId, channel }).unwrap(),
      success: "Successfully rebooted camera",
      failure: "Failed to reboot camera",
    });

  // The grid counts as loading during a fetch, except while the hook is polling for cameras to get
  // their channel; otherwise the overlay would return with every poll. The selected linked cameras
  // are also filtered by isRemovable, so an id whose row has since become PoE-powered or lost its
  // channel isn't offered for removal.
  return {
    read,
    isLoadingGet: read.isFetching && !pollUntilPlaced(linkedCameraData),
    isAdding: underWay.includes("add"),
    isRemoving: underWay.includes("remove"),
    channelRows,
    availableRows,
    cameraNameOptions: availableRows.map(({ id, cameraName, ipAddress }) => ({ id, label: `${cameraName} (${ipAddress})` })),
    numberOfChannels: linkedCameraData?.numberOfChannels ?? 0,
    numberOfLinkedCameras: linkedCameras.length,
    numberOfAvailableCameras: availableRows.length,
    numberOfOnlineCameras,
    numberOfOfflineCameras: linkedCameras.length - numberOfOnlineCameras,
    nvrOption,
    setNvrOption,
    newLogin,
    setNewLogin,
    selectedLinkedCameras: channelRows.filter((row) => isRemovable(row) && linkedSelection.includes(row.id)),
    setLinkedSelection,
    selectedAvailableCameras: availableRows.filter(({ id }) => availableSelection.includes(id)),
    setAvailableSelection,
    handleAnyChannelUpdateLinkedCamera,
    handleUpdateLinkedCamera,
    handleUpdateExistingLinkedCamera,
    handleDeleteLinkedCamera,
    handleRebootMethod,
  };
}
