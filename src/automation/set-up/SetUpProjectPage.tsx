/*
 * Guides the user from a free controller and a room to a new project. The reads decide what
 * appears: a form, a notice that a project exists, a notice that no controller is free, or an
 * error with a reload. Submitting the form opens a dialog, and the set-up runs either at once or
 * after an account has been given there. Choice, room and open dialog are local state, which the
 * outer component discards when the address changes.
 */
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useEffect, useRef, useState } from "react";
import { useLocation, useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { useGetLocationsV3Query } from "~/services/slices/locations.slice";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { PageBase } from "~/ui/page/PageBase";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { RefreshProgress } from "../project-cards/cardParts";
import { NoAutomationDevicesFound } from "../project-options/NoAutomationDevicesFound";
import { isOrrin, projectTypeName, projectTypeOf } from "../projectTypes";
import { useCustomerLocationValidation } from "../registration/useCustomerLocationValidation";
import { AvailableControllersChooser } from "./AvailableControllersChooser";
import { PreselectedControllerPanel } from "./PreselectedControllerPanel";
import { SetupProgressDialog, SetupProjectAndRegisterControllerDialog } from "./setUpDialogs";
import { ControllerRoomField, ProjectExistsAlert } from "./setUpParts";
import { useProjectSetUp } from "./useProjectSetUp";

/** Creates the location's project: a controller, its room and, for Keystead, the account to register with. */
export function SetUpProjectPage() {
  const { projectType, preselectedControllerId } = useParams();
  const type = projectTypeOf(projectType);
  // The key mounts the set-up afresh for another project type or controller. Without it the picked
  // controller, the room and an open dialog would carry over, since initial state is only read on
  // mounting.
  return <SetUp key={`${type}/${preselectedControllerId}`} projectType={type} preselectedControllerId={preselectedControllerId} />;
}

function SetUp({ projectType, preselectedControllerId }: { projectType: string; preselectedControllerId?: string }) {
  const ids = useLocationIds();
  const automation = useAutomationControllers({ locationId: ids.locationId, projectType });
  const { invalidCustomer, invalidLocation } = useCustomerLocationValidation();
  const { setUp, isRunning, rooms, ...progress } = useProjectSetUp(projectType);
  // Stays undefined until the user picks or the set-up starts, unless the address names a
  // controller. Until then the first free one counts as chosen.
  const [pickedId, setPickedId] = useState(preselectedControllerId);
  // A page that leads here can pass a room in the navigation state. It is only the starting value,
  // and the field below can replace it.
  const [roomId, setRoomId] = useState<string>(useLocation().state?.preselectedRoomId ?? "");
  const [isCreatingRoom, setIsCreatingRoom] = useState(false);
  const [openDialog, setOpenDialog] = useState<"account" | "progress">();

  const { isLoading, isFetching, isError } = automation;
  const isRead = !isLoading && !isError;
  const hasProject = automation.locationControllersWithProjects.length > 0;
  // Empty while the controllers are loading and after an error, so neither case offers a stale
  // choice. A row has to be of this project type and without a project.
  const available = isRead ? automation.locationControllers.filter((row) => row.projectType === projectType && !row.hasProject) : [];
  const controllerId = pickedId ?? available.at(0)?.deviceId ?? "";
  // Undefined when the id is not among the free controllers, for example when the one in the
  // address already has a project. The page is then not ready to start.
  const chosen = available.find(({ deviceId }) => deviceId === controllerId);
  // Also not true while the rooms are still unread, even if an id was passed along, so the set-up
  // cannot start with an unknown room.
  const hasRoom = rooms?.some(({ id }) => id === roomId);
  const isReady = chosen && !isFetching && !isRunning && !invalidCustomer && !invalidLocation;

  // The dialog stays open for the whole of the run and closes when it has finished. The account id
  // is left out for a type that needs none.
  async function run(csAccountId?: string) {
    await setUp({ controllerId, roomId, csAccountId });
    setOpenDialog(undefined);
  }

  // Repeats the conditions of the button and is stricter about the room: the button also opens
  // while a room is being created, but the set-up needs one that is in the list.
  function start() {
    if (!isReady || !hasRoom) return;
    // The default choice must not move on to the next free controller while the dialog is open.
    setPickedId(controllerId);
    setOpenDialog(isOrrin(projectType) ? "progress" : "account");
    // This type asks for no account, so the run begins together with the progress dialog. For the
    // others it waits until the account dialog is submitted.
    if (isOrrin(projectType)) run();
  }

  // Both dialogs get the same progress, and their setOpen ignores its argument: it can only close.
  const dialogProps = { ...progress, controllerId, setOpen: () => setOpenDialog(undefined) };
  // The notice of an existing project is held back during a dialog or a run, because the run
  // creates a project itself and would otherwise raise it. A preselected controller is shown as
  // fixed details instead of a list to choose from.
  return (
    <PageBase page="SetUpProject" title={`${projectTypeName(projectType)} Project Set-Up`}>
      <SetupProgressDialog {...dialogProps} open={openDialog === "progress"} />
      <SetupProjectAndRegisterControllerDialog
        {...dialogProps}
        open={openDialog === "account"}
        submissionLoading={isRunning}
        locationMapped={Boolean(automation.automationAccountsResponse?.account)}
        onSubmit={run}
      />
      <RefreshProgress isShown={isLoading || isFetching} />
      {!isLoading && !openDialog && !isRunning && hasProject && <ProjectExistsAlert />}
      <VerifyLocationPrompt />
      {!hasProject && available.length > 0 && (
        <FormV2 onSuccess={start}>
          <Stack sx={{ gap: 6 }}>
            {preselectedControllerId ? (
              <PreselectedControllerPanel {...ids} controllerData={chosen} />
            ) : (
              <AvailableControllersChooser
                controllersList={available}
                chosenControllerId={controllerId}
                setChosenControllerId={setPickedId}
              />
            )}
            <ControllerRoomField roomId={roomId} onChange={(room) => setRoomId(room?.id ?? "")} onCreating={setIsCreatingRoom} />
          </Stack>
          <FormActions rightAligned confirmButtonContent="SET UP" confirmButtonDisabled={!isReady || !(hasRoom || isCreatingRoom)} />
        </FormV2>
      )}
      {isRead && !isFetching && !hasProject && available.length === 0 && <NoAutomationDevicesFound />}
      {isError && <ControllersFailure onRetry={automation.retry} />}
    </PageBase>
  );
}

/**
 * The reload repeats the reads in place, so what the user has already picked is kept.
 */
function ControllersFailure({ onRetry }: { onRetry: () => void }) {
  return (
    <Alert severity="error" sx={{ mt: 3 }} action={<Button onClick={onRetry}>Reload</Button>}>
      <AlertTitle>Error loading controllers</AlertTitle>
      There was an error loading controllers. Please refresh the page or return later.
    </Alert>
  );
}

/** Asks for the location's coordinates, once in a visit, when it has none. */
function VerifyLocationPrompt() {
  const ids = useLocationIds();
  // Reads the location again on each mount, since coordinates may have been added since the last
  // answer was stored.
  const { currentData, isFetching } = useGetLocationsV3Query(ids, { refetchOnMountOrArgChange: true });
  const { dialog, openDialog, closeDialog } = useDialogState();
  const wasAsked = useRef(false);

  // The stored answer is ignored while a new one is on its way, so outdated data cannot open the
  // dialog.
  const location = isFetching ? undefined : currentData?.items[0];
  // Either coordinate is enough to count as placed: 0 and 12.5 is, whereas two zeros are treated
  // like missing ones.
  const isUnplaced = location && !location.geometry?.lat && !location.geometry?.lng;
  useEffect(() => {
    // Each further read makes this value undefined and then perhaps true again, which would reopen
    // a dialog that the user has closed. The ref remembers the first time without causing a
    // rendering.
    if (!isUnplaced || wasAsked.current) return;
    wasAsked.current = true;
    openDialog([true, "verifyLocationDialog"]);
  }, [isUnplaced, openDialog]);

  return <DialogHost dialog={dialog} closeDialog={closeDialog} {...ids} />;
}
