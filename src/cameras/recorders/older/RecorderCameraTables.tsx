/*
 * Shows a recorder's linked and unassigned cameras as two tables and carries out what their
 * buttons and menu ask. Each chosen camera gets a request of its own, and the list of outcomes
 * goes back to the table, which uses it to decide what stays selected. The mutations change the
 * cached camera data; no copy of the lists is kept here.
 */
import Stack from "@mui/material/Stack";
import { toBase64 } from "~/services/format/base64";
import type { DevicePlace } from "~/services/session/addresses";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import type { CameraLogin, LinkedCamera, LinkedCameraData } from "../linkedCamera";
import {
  readLoginForAdding,
  useDeleteLinkedCameraMutation,
  useRebootLinkedCameraMutation,
  useUpdateLinkedCameraMutation,
} from "../linkedCameras.slice";
import { LinkedCamerasDataGrid } from "../tables/LinkedCamerasDataGrid";
import type { RebootCamera } from "../tables/useLinkedCameraMenu";

type Props = { data?: LinkedCameraData; isReading: boolean; parameters: DevicePlace };

/** The older face of a recorder's cameras. */
export function RecorderCameraTables({ data, isReading, parameters }: Props) {
  const { deviceId } = parameters;
  const [updateLinkedCamera] = useUpdateLinkedCameraMutation();
  const [deleteLinkedCamera] = useDeleteLinkedCameraMutation();
  const [rebootLinkedCamera] = useRebootLinkedCameraMutation();
  const { run, underWay } = useCommand<"assign" | "unassign">();
  const { enqueueWarningSnackbar } = useSnackbar();
  // Stays 0 until data has come, and 0 switches off the limit in assign.
  const maxNumOfCameras = data?.numberOfChannels ?? 0;
  const linkedCount = data?.linkedCameras.length ?? 0;

  async function assign(cameras: LinkedCamera[], login?: CameraLogin) {
    // With 8 channels and 3 linked cameras, 6 more would make 9 and nothing is sent, while 5 more
    // make 8 and pass.
    if (maxNumOfCameras && linkedCount + cameras.length > maxNumOfCameras) {
      enqueueWarningSnackbar(`It is not possible to link more than ${maxNumOfCameras} cameras to this NVR.`);
      // The table matches answers to cameras by place, so a single false with nothing after it
      // leaves the whole selection standing.
      return [false];
    }
    const assignOne = (camera: LinkedCamera) =>
      run({
        asked: "assign",
        async send() {
          // A login that was passed in goes out as typed, even when it is empty;
          // readLoginForAdding would replace an empty one by what the service holds. Either way
          // the password ends up trimmed and in base64.
          const usedLogin = login
            ? { username: login.username, password: toBase64(login.password.trim()) }
            : await readLoginForAdding(deviceId, camera);
          // The login is spread last, so that no field of the camera can override it.
          const entry = { ...camera, protocol: camera.protocolType, ...usedLogin };
          await updateLinkedCamera({ deviceId, linkedCameras: [entry] }).unwrap();
        },
        success: "Successfully assigned camera(s)",
        failure: "Unable to assign a camera",
      });
    return Promise.all(cameras.map(assignOne));
  }

  const unassign = (cameras: LinkedCamera[]) =>
    Promise.all(
      cameras.map(({ channelNumber }) =>
        run({
          asked: "unassign",
          // The table lets a linked camera be selected once its channel is known, so undefined is
          // not turned into text here.
          send: () => deleteLinkedCamera({ deviceId, channelNumber: String(channelNumber) }).unwrap(),
          success: "Successfully unassigned camera(s)",
          failure: "Unable to unassigned a camera",
        }),
      ),
    );

  // What comes in is passed on as the mutation's argument, a recorder's ID with a channel, and is
  // not a LinkedCamera.
  const reboot: RebootCamera = (camera) =>
    run({ send: () => rebootLinkedCamera(camera).unwrap(), success: "Successfully rebooted", failure: "Unable to reboot" });

  const table = { parameters, initialDataLoading: isReading, isPackageDetectionEnabled: data?.isPackageDetectionEnabled };
  return (
    <Stack spacing={4} sx={{ mt: 4 }}>
      <LinkedCamerasDataGrid
        {...table}
        title="Linked Cameras"
        cameraType="linkedCameras"
        data={data?.linkedCameras}
        availabilityData={{ numOfCameras: linkedCount, maxNumOfCameras }}
        isLoading={underWay.includes("unassign")}
        changeCameraState={unassign}
        rebootFn={reboot}
      />
      <LinkedCamerasDataGrid
        {...table}
        title="Unassigned Cameras"
        cameraType="availableCameras"
        data={data?.availableCameras}
        availabilityData={{ numOfCameras: data?.availableCameras.length ?? 0 }}
        isLoading={underWay.includes("assign")}
        changeCameraState={assign}
      />
    </Stack>
  );
}
