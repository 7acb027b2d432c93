/*
 * Draws one table of cameras with checkboxes and a button that assigns or unassigns the selected
 * ones. The same component serves recorders and bridges, linked and available cameras; cameraType
 * and isNVR choose the row IDs, the columns, the row menu and the login controls. The selection is
 * kept here as row IDs and turned back into cameras on each render. The parent does the actual
 * change and answers for each camera, after which the changed ones leave the selection.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useMemo, useState } from "react";
import { TextField } from "~/ui/form/TextField";
import { DataGrid } from "~/ui/grid/DataGrid";
import type { GridRowId } from "~/ui/grid/GridColumn";
import { GridNoRowsOverlay } from "~/ui/grid/GridOverlayMessage";
import { TitledCard } from "../../controls/TitledCard";
import { useSurveillanceAccess } from "../../picture/useSurveillanceAccess";
import { CameraLoginFields, CamerasLoadingOverlay, isPasswordTooLong } from "../cameraTableParts";
import { availableCameraId, type CameraLogin, type LinkedCamera, NO_LOGIN, NvrAddOption, needsFirmwareUpdate } from "../linkedCamera";
import { type CameraTable, linkedCameraColumns } from "./linkedCameraColumns";
import { type RebootCamera, useLinkedCameraMenu } from "./useLinkedCameraMenu";

const ADD_OPTIONS = Object.values(NvrAddOption).map((option) => ({ value: option, label: option }));
/**
 * One shared array, so that the rows keep their identity from render to render while there is no
 * data.
 */
const NO_CAMERAS: LinkedCamera[] = [];
const slots = { loadingOverlay: CamerasLoadingOverlay, noRowsOverlay: GridNoRowsOverlay };
const pinnedColumns = { right: ["additionalActions"] };

/**
 * A camera just added has no channel number until the recorder tells it, so its row goes by MAC
 * address and subchannel for that time. Its row ID changes once the number arrives.
 */
const channelOf = (camera: LinkedCamera) => camera.channelNumber ?? availableCameraId(camera);
/** Cameras of one model may share their driver's name. */
const driverOf = ({ driverId, driverName = "" }: LinkedCamera) => driverId || driverName;
const isAssignable = (camera: LinkedCamera) => !needsFirmwareUpdate(camera);
/**
 * Unassigning goes by channel number, so a camera still waiting for one can't be selected.
 */
const isUnassignable = (camera: LinkedCamera) => isAssignable(camera) && camera.channelNumber !== undefined;

type Props = Pick<CameraTable, "parameters"> & {
  title: string;
  cameraType: "linkedCameras" | "availableCameras";
  data?: LinkedCamera[];
  /**
   * The maximum appears in the title of linked cameras, as in "3/8"; available cameras show their
   * number alone.
   */
  availabilityData: { numOfCameras: number; maxNumOfCameras?: number };
  /** False for a camera bridge. */
  isNVR?: boolean;
  isPackageDetectionEnabled?: boolean;
  /**
   * Both this and initialDataLoading block the button and show the grid as loading; this one also
   * locks the choice of add mode.
   */
  isLoading?: boolean;
  initialDataLoading?: boolean;
  /**
   * Assigns or unassigns, tells how it went, and answers whether it did for each camera.
   * The cameras come in the order of their selection; `login` is a typed one.
   */
  changeCameraState(cameras: LinkedCamera[], login?: CameraLogin): Promise<boolean[]>;
  rebootFn?: RebootCamera;
};

/** The cameras behind a recorder or bridge, or those that could be. */
export function LinkedCamerasDataGrid(props: Props) {
  const { data = NO_CAMERAS, isNVR = true, isPackageDetectionEnabled = false, isLoading, parameters } = props;
  const areCamerasUnassigned = props.cameraType === "availableCameras";
  const { isHandoffComplete } = useSurveillanceAccess();
  const [addOption, setAddOption] = useState<string>(NvrAddOption.ADD_TO_NVR);
  const [login, setLogin] = useState(NO_LOGIN);
  const [selection, setSelection] = useState<GridRowId[]>([]);

  const hasMenu = isNVR && !areCamerasUnassigned;
  // A hook has to run on every render, so a table without a menu calls it too, with an empty
  // device ID, and leaves its column out below.
  const { menuColumn, dialogs } = useLinkedCameraMenu(hasMenu ? parameters.deviceId : "", props.rebootFn);
  // Kept between renders so that typing a login or selecting a row doesn't hand the grid new
  // columns.
  const columns = useMemo(() => {
    const cameraColumns = linkedCameraColumns({ isNVR, areCamerasUnassigned, isPackageDetectionEnabled, parameters });
    return hasMenu ? [...cameraColumns, menuColumn] : cameraColumns;
  }, [isNVR, areCamerasUnassigned, isPackageDetectionEnabled, parameters, hasMenu, menuColumn]);

  // Must match what is stored in the selection: the channel for linked cameras, MAC address with
  // subchannel for a recorder's available ones, the driver for a bridge's.
  const getRowId = !areCamerasUnassigned ? channelOf : isNVR ? availableCameraId : driverOf;
  // Goes through the IDs, not the rows, so the cameras come in the order of selection. An ID whose
  // row has gone yields nothing, and the button counts cameras, not IDs.
  const selected = selection.flatMap((id) => data.filter((camera) => getRowId(camera) === id));
  // Until the next answer, a camera that has just been assigned still stands here, selected.
  const isWaiting = isLoading || props.initialDataLoading;
  // The add mode can be changed just for a recorder's available cameras; elsewhere it keeps its
  // first value and this is false.
  const hasLogin = addOption === NvrAddOption.ADD_TO_NVR_WITH_CREDENTIALS;
  const { numOfCameras, maxNumOfCameras } = props.availabilityData;

  async function changeSelected() {
    // A typed login stays in the state when the user goes back to plain adding, so it is passed on
    // in the credentials mode alone.
    const answers = await props.changeCameraState(selected, hasLogin ? login : undefined);
    // Answers are matched by place. For three cameras and the answers true, false, true, the
    // second stays selected for another try; a missing answer counts as a failure.
    const changedIds = selected.filter((_, place) => answers[place]).map(getRowId);
    // Works on the current IDs, not those from before the wait, so a selection changed in the
    // meantime is kept.
    setSelection((ids) => ids.filter((id) => !changedIds.includes(id)));
  }

  return (
    <TitledCard title={`${props.title} (${areCamerasUnassigned ? numOfCameras : `${numOfCameras}/${maxNumOfCameras}`})`}>
      {!isHandoffComplete && (
        <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", justifyContent: "flex-end", gap: 2 }}>
          {isNVR && areCamerasUnassigned && (
            <TextField
              select
              size="small"
              label="Add mode"
              sx={{ width: 270 }}
              options={ADD_OPTIONS}
              disabled={isLoading}
              value={addOption}
              onChange={({ target }) => setAddOption(target.value)}
            />
          )}
          {hasLogin && <CameraLoginFields login={login} onChange={setLogin} />}
          <Button
            variant="outlined"
            disabled={!selected.length || isWaiting || (hasLogin && isPasswordTooLong(login))}
            onClick={changeSelected}
          >
            {areCamerasUnassigned ? "Assign" : "Unassign"}
          </Button>
        </Stack>
      )}
      <DataGrid
        label={props.title}
        autoHeight
        rowHeight="auto"
        hideFooter
        checkboxSelection
        disableRowSelectionOnClick
        columns={columns}
        rows={data}
        getRowId={getRowId}
        slots={slots}
        pinnedColumns={pinnedColumns}
        loading={isWaiting}
        isRowSelectable={areCamerasUnassigned ? isAssignable : isUnassignable}
        rowSelectionModel={selection}
        onRowSelectionModelChange={setSelection}
      />
      {dialogs}
    </TitledCard>
  );
}
