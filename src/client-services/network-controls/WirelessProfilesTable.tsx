/*
 * Shows a location's wireless profiles as table rows that can be paused, resumed, edited and
 * deleted. The rows and the callbacks that do the work come in through the props; this component
 * puts a question before pausing and deleting, and decides which rows are closed. That depends on
 * the number of access points, on whether an action is running in another row, and on the
 * profile's own status. A failed read takes the place of the whole table, so it can't be mistaken
 * for a location without profiles.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import { use } from "react";
import { Link } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { isFailedRead } from "~/services/failure";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { Table } from "~/ui/older/table/Table";
import type { TableColumn } from "~/ui/older/table/tableModel";
import { profileAddress } from "../clientServiceAddresses";
import { FeatureHeader, HouseholdSwitch, WarningGlyph } from "../HouseholdSwitch";
import { useDialogs } from "../useDialogs";
import { Count, PauseToggleButton, Profile } from "./profileCells";
import type { ProfileRow, useProfileRows } from "./useProfileRows";
import { isPaused } from "./wirelessProfiles";

/**
 * Each name matches a key of the object that toRow returns, so a column renamed here has to be
 * renamed there too.
 */
const columns: TableColumn[] = [
  { name: "sort", id: "ncSort__header", label: "Sort", align: "center", width: 64 },
  { name: "action", id: "ncAction__header", label: "Action", align: "center", width: 96, padding: 1 },
  { name: "profile", id: "ncProfile__header", label: "Profile" },
  { name: "devices", id: "ncDevices__header", label: "Devices" },
  { name: "schedules", id: "ncSchedules__header", label: "Schedules" },
  { name: "edit", id: "ncEdit__header", label: "Edit", align: "center", width: 96, padding: 1 },
  { name: "delete", id: "ncDelete__header", label: "Delete", align: "center", width: 96, padding: 1 },
];

/**
 * toRow puts the coveredRow class on closed rows. Switching off pointer events stops the mouse but
 * not the keyboard, which is why the buttons in such a row are disabled as well.
 */
const cardLook = { "& .coveredRow": { opacity: 0.5, pointerEvents: "none" }, "& #Placeholder_errorTitle": { typography: "subtitle1" } };
// The button stays in the middle, whether or not a warning stands beside it.
const centred = {
  display: "grid",
  gridTemplateColumns: "20px auto 20px",
  placeContent: "center",
  alignItems: "center",
  "& > .MuiIconButton-root": { gridColumn: 2 },
};

/**
 * Taken from the hook's return type, so a change to what useProfileRows returns shows up here as a
 * type error. The hook itself is not called in this component.
 */
type Props = ReturnType<typeof useProfileRows> & {
  /** Absent when it could not be read. */
  accessPointCount?: number;
  /**
   * Used by the empty table alone, and there just when an access point is known to exist.
   */
  addProfileLink: string;
};

export function WirelessProfilesTable({ read, rows, accessPointCount, addProfileLink, onRunAction, onDeleteProfile }: Props) {
  const ids = useLocationIds();
  const { customerData } = use(LocationContext);
  const { confirm } = useDialogs();
  // These two are not opposites, because the count can be unknown. With 2 they are true and false,
  // with 0 false and true, and with undefined both are false: the controls are closed, yet nobody
  // is told to install an access point they may already have.
  const hasAccessPoints = Boolean(accessPointCount);
  const lacksAccessPoints = accessPointCount === 0;
  // One running action is enough to close the other rows, see isCovered.
  const isAnyRunning = rows.some((row) => row.isRunningAction);

  // Resuming goes ahead at once. Pausing cuts devices off, so it waits for the answer, and a
  // declined question ends here without a request.
  async function togglePause({ wirelessProfileId, name, status }: ProfileRow) {
    if (isPaused(status)) return onRunAction({ wirelessProfileId, action: "resume" });
    const question = (
      <>
        Are you sure you want to pause wireless access for <b>{name}</b>?
      </>
    );
    if (await confirm("Pause Wireless Access?", question)) onRunAction({ wirelessProfileId, action: "pause" });
  }

  // Resolves after the question is answered, not when the profile is gone; the progress comes back
  // through the row's isDeleting.
  async function remove({ wirelessProfileId, name }: ProfileRow) {
    const question = (
      <>
        Are you sure you want to delete the wireless profile for <b>{name}</b>?
      </>
    );
    if (await confirm("Delete Wireless Profile?", question, { closeButtonContent: "Cancel" })) onDeleteProfile(wirelessProfileId);
  }

  // The index serves just the element ids, which count from 1: the first row gets "-1". They
  // follow the position in the table, so after a deletion the same id can belong to another
  // profile. The key stays with the profile.
  function toRow(profile: ProfileRow, index: number) {
    const { wirelessProfileId, name, status, isRunningAction, isDeleting } = profile;
    // A paused profile can be neither edited nor deleted, but its toggle stays open, since
    // resuming is the way back to both. While a deletion runs, the spinner replaces the delete
    // button, so it can't be started twice from the row.
    const paused = isPaused(status);
    // The row whose action runs is left uncovered. If Mia is being paused, Theodore's row fades
    // and closes while Mia's stays clear and shows the progress. Without a known access point all
    // rows are covered.
    const isCovered = !hasAccessPoints || (isAnyRunning && !isRunningAction);
    return {
      key: wirelessProfileId,
      addClass: isCovered ? "coveredRow" : undefined,
      sort: <FontIcon variant="menu-launch" color="disabled" size="x-large" />,
      action: (
        <PauseToggleButton
          id={`wirelessDeviceProfileEdit__actionButton-${index + 1}`}
          status={status}
          isRunningAction={isRunningAction}
          disabled={isCovered}
          onClick={() => togglePause(profile)}
        />
      ),
      profile: <Profile name={name} status={status} />,
      devices: <Count list={profile.devices} word="Device" />,
      schedules: <Count list={profile.schedules} word="Schedule" />,
      edit: (
        <Box sx={centred}>
          <IconButton
            id={`wirelessDeviceProfileEdit__iconButton-${index + 1}`}
            aria-label={`Edit ${name}`}
            color="primary"
            component={Link}
            to={profileAddress(ids, wirelessProfileId)}
            disabled={paused || isDeleting || isCovered}
          >
            <FontIcon variant="edit" />
          </IconButton>
          {paused && <WarningGlyph text="A paused wireless profile cannot be edited." />}
        </Box>
      ),
      delete: isDeleting ? (
        <CircularProgress size={24} aria-label="Deleting" />
      ) : (
        <Box sx={centred}>
          <IconButton
            id={`wirelessDeviceProfileDelete__iconButton-${index + 1}`}
            aria-label="delete"
            color="primary"
            disabled={paused || isCovered}
            onClick={() => remove(profile)}
          >
            <FontIcon variant="trash" />
          </IconButton>
          {paused && <WarningGlyph text="A paused wireless profile cannot be deleted." />}
        </Box>
      ),
    };
  }

  // The switch waits until the customer's flag is a real boolean, so it is not drawn in a guessed
  // position. For the table, missing data means loading, while a read that came back empty leads
  // to the "no results" texts.
  return (
    <Card noPadding sx={cardLook}>
      <FeatureHeader
        title="Wireless Device Profiles"
        warning={
          lacksAccessPoints &&
          "Please install one or more Velmora-enabled access points at this location to create or use wireless profiles."
        }
      >
        {typeof customerData?.hasWirelessProfilesEnabled === "boolean" && (
          <HouseholdSwitch
            flag="hasWirelessProfilesEnabled"
            id="toggle-profiles"
            ariaLabel="Toggle Profiles"
            disabled={!hasAccessPoints}
            enabledText="Wireless Profiles enabled."
            disabledText="Wireless Profiles disabled."
            failureText="Wireless Profiles could not be enabled, please try again later."
          />
        )}
      </FeatureHeader>
      {isFailedRead(read) ? (
        <ReadFailure text="The wireless profiles could not be loaded." isReloading={read.isFetching} onReload={read.refetch} />
      ) : (
        <Table
          columnConfig={columns}
          rowData={rows.map(toRow)}
          isLoading={!read.currentData}
          noResultsIcon="popup-alert"
          noResultsTitle={
            lacksAccessPoints
              ? "Please install one or more Velmora-enabled access points at this location to create wireless profiles."
              : "No wireless profiles exist for this location."
          }
          noResultsDescription={
            <>
              Creating profiles allows you to group wireless devices to control when and how they access the internet.
              <br />
              {hasAccessPoints && (
                <Button variant="text" component={Link} to={addProfileLink}>
                  Please add a profile to continue.
                </Button>
              )}
            </>
          }
        />
      )}
    </Card>
  );
}
