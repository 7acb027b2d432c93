/*
 * Draws one device's automation page: the switch, the driver search, progress, a retry alert and
 * the driver's own view. What is shown follows from the flags of useDeviceAutomationDrivers, which
 * the markup here merely combines. The search box calls useDriverEndpoints itself instead of
 * getting results as props. Both callers trim the typed text and so look at the same cached
 * search, and an install started in the box shows up as isInstalling in the widget.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import List from "@mui/material/List";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import type { SubmitEvent } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { failureText } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { ToggleListRow } from "~/ui/setting-rows/ToggleListRow";
import { useCommand } from "~/ui/writes/useCommand";
import { DriverView } from "./DriverView";
import { useDeviceAutomationDrivers } from "./useDeviceAutomationDrivers";
import { useDriverEndpoints } from "./useDriverEndpoints";

/**
 * The key gives each device a fresh component. Without it, a switch turned on or a text typed for
 * one device would carry over to the next.
 */
export default function DeviceAutomationDriversWidget({ deviceId }: WidgetProps) {
  return <DeviceAutomationDrivers key={deviceId} deviceId={deviceId} />;
}

function DeviceAutomationDrivers({ deviceId }: { deviceId: string }) {
  const drivers = useDeviceAutomationDrivers(deviceId);
  const { details, stream } = drivers;
  const { data, schema, uiSchema } = stream;

  // Progress is left out while the device is offline, as the warning already explains the state.
  // The checks of data, schema and uiSchema repeat what sourcesFetched says, but they narrow the
  // optional types that DriverView needs.
  return (
    <Stack sx={{ gap: 4, pb: 4 }}>
      {drivers.isInvalidState && <Alert severity="warning">The device you are trying to automate is not currently connected.</Alert>}
      <WaitOrFailure read={details.read} text="The driver's details could not be read." wait={false} />
      <List disablePadding>
        <ToggleListRow
          title="Automation"
          subtitle="Control this device through a driver"
          display={drivers.displayAutomationToggle}
          checked={drivers.automationShouldBeChecked}
          isDisabled={drivers.disableAutomationSwitch}
          toggle={drivers.changeSwitch}
        />
      </List>
      {drivers.displaySearchBox && (
        <DriverSearchBox
          deviceId={deviceId}
          displayResults={drivers.displayResults}
          search={drivers.driverToSearch}
          setDriverToSearch={drivers.setDriverToSearch}
        />
      )}
      {!drivers.isInvalidState && (
        <DriverProgressLoader
          isSSEConnecting={stream.connecting}
          isUninstalling={drivers.isUninstalling}
          isInstalling={drivers.isInstalling}
          isFetchingDetails={details.isLoadingDriverDetails}
        />
      )}
      <DriverStreamRetryAlert
        isLoadingSSE={stream.connecting}
        display={drivers.displayRetry}
        isError={stream.error}
        retryConnection={drivers.retryConnection}
      />
      {drivers.displayRenderer && data && schema && uiSchema && (
        <DriverView driver={{ deviceId, driverId: details.driverDetails?.driverId ?? "" }} {...{ data, schema, uiSchema }} />
      )}
    </Stack>
  );
}

type SearchProps = { deviceId: string; displayResults: boolean; search: string; setDriverToSearch(text: string): void };

function DriverSearchBox({ deviceId, displayResults, search: typed, setDriverToSearch }: SearchProps) {
  // Must be trimmed just as the widget's hook trims it, since the text is part of the cache key. A
  // blank field gives an empty name, which disables the button and leaves the search
  // uninitialized.
  const fileName = typed.trim();
  const { search, install } = useDriverEndpoints(deviceId, fileName);
  const { run, isBusy } = useCommand();

  // Without preventDefault the browser would load the page anew. The answer isn't taken here: it
  // reaches the box through the cached state for this name, so typing another name takes the old
  // result off the screen.
  function submit(event: SubmitEvent) {
    event.preventDefault();
    // The lazy trigger asks the service each time, even for a name it has already answered. That
    // lets a failed search be repeated with the same text.
    search.searchDriversQuery({ deviceId, fileName });
  }

  // The mutation's plain promise resolves even on failure, so unwrap is needed to make it reject
  // for run. Success needs no step here, because the widget's hook watches the shared install
  // state.
  const installDriver = () => run({ send: () => install.installDriversMutation({ deviceId, fileName }).unwrap(), failure: failureText });

  return (
    <Stack component="form" direction="row" onSubmit={submit} sx={{ alignItems: "center", flexWrap: "wrap", gap: 3, px: 3 }}>
      <TextField
        id="search_automation"
        placeholder="Search Driver"
        value={typed}
        onChange={({ target }) => setDriverToSearch(target.value)}
        slotProps={{ htmlInput: { "aria-label": "Search Driver" } }}
        sx={{ flex: "0 1 240px" }}
      />
      <Button type="submit" variant="contained" disabled={!fileName} loading={search.isLoadingDriverSearch}>
        Search
      </Button>
      {displayResults && search.foundDrivers && (
        <Button variant="outlined" disabled={isBusy} onClick={installDriver}>
          Install
        </Button>
      )}
      {displayResults && !search.foundDrivers && (
        <Typography sx={{ color: "ink.error" }}>
          {search.hasSearchFailed ? "The search failed. Please try again." : "No driver found for this device"}
        </Typography>
      )}
    </Stack>
  );
}

/**
 * The order is the priority, as the loader shows just the first state that holds. If the stream is
 * connecting while the details are being read, the text is "Connecting to the driver". The keys
 * must equal the loader's prop names.
 */
const PROGRESS_TEXTS = {
  isSSEConnecting: "Connecting to the driver",
  isUninstalling: "Uninstalling the driver",
  isInstalling: "Installing the driver",
  isFetchingDetails: "Reading the driver's details",
};

/**
 * With no state true, find gives undefined, the empty array stands in for it, and text is
 * undefined, so nothing is drawn.
 */
function DriverProgressLoader(states: Record<keyof typeof PROGRESS_TEXTS, boolean>) {
  const [, text] = Object.entries(PROGRESS_TEXTS).find(([state]) => states[state as keyof typeof states]) ?? [];
  if (!text) return null;
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2, px: 3 }}>
      <CircularProgress size={20} aria-label={text} />
      {text}
    </Stack>
  );
}

type RetryProps = { isLoadingSSE: boolean; display: boolean; isError: boolean; retryConnection(): void };

function DriverStreamRetryAlert({ isLoadingSSE, display, isError, retryConnection }: RetryProps) {
  // Hiding the alert while connecting keeps Retry from being pressed twice. An error without an
  // enabled driver, or during an uninstall, isn't reported, since display is false then.
  if (!display || !isError || isLoadingSSE) return null;
  const retry = (
    <Button variant="outlined" color="inherit" size="small" onClick={retryConnection}>
      Retry?
    </Button>
  );
  return (
    <Alert severity="error" variant="outlined" action={retry}>
      Failed to connect to device automation service
    </Alert>
  );
}
