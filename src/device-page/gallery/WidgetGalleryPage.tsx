/*
 * Draws the entries of galleryGroups outside any device page, with one switch for the connection
 * of them all. For each entry a made-up device record is put together from the switch and the
 * entry's own fields, and is given to the widget both as a prop and through the context. What a
 * device page would otherwise supply, such as the match and the history, is replaced by empty
 * values.
 */
import Divider from "@mui/material/Divider";
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { useLayoutEffect, useState } from "react";
import { useLocation } from "react-router";
import UpsSettingsGroup from "~/power/ups/settings/WIDGET_UPS_SETTINGS_GROUP";
import { ConnectionState, isOnline } from "~/services/devices/ConnectionState";
import { displayStatusApi } from "~/services/slices/displayStatus.slice";
import { store } from "~/services/store";
import { DeviceContext, useDevice } from "../DeviceContext";
import { LazyWidget } from "../tree/LazyWidget";
import { type GalleryEntry, galleryGroups, SAMPLE_DISPLAY_ID } from "./galleryGroups";

/**
 * A widget that wants to navigate through its history prop stays in the gallery, because these
 * calls do nothing. The ids are empty strings and not missing, so code that reads them still finds
 * text.
 */
const stay = () => {};
const noDevicePage = {
  match: { url: "", path: "", params: { customerId: "", locationId: "", deviceId: "" } },
  history: { push: stay, replace: stay, goBack: stay },
  parser: () => [],
  isLastWidget: false,
};

/** A display's widgets draw nothing until it holds a key, and no service knows the sample one. */
function authorizeSampleDisplay() {
  // Has the shape of a cached answer to the status query. The argument must equal the one the
  // display widgets ask with, since the cache finds entries by it; that is why the id is shared
  // with galleryGroups.
  const status = { endpointName: "getSolvaneStatusV2", arg: { deviceId: SAMPLE_DISPLAY_ID }, value: { isAuthenticated: true } } as const;
  // Writes the answer straight into the store's cache without sending a request.
  store.dispatch(displayStatusApi.util.upsertQueryEntries([status]));
}

/** For developers: the widgets of many families side by side, connected or not. */
export function WidgetGalleryPage() {
  const [connectionState, setConnectionState] = useState<ConnectionState>(ConnectionState.Connected);
  // A layout effect runs before the browser paints and before ordinary effects, so the entry is
  // there early. The empty list lets it run when the page mounts and not at each turn of the
  // switch.
  useLayoutEffect(authorizeSampleDisplay, []);
  const toggle = (
    <Switch
      name="connStateTop"
      checked={connectionState === ConnectionState.Connected}
      onChange={(_, isOn) => setConnectionState(isOn ? ConnectionState.Connected : ConnectionState.Disconnected)}
    />
  );

  // A type may stand twice in one group, as PORT_CONFIGURATION_LINK does under "Next", so the key
  // joins type and title.
  return (
    <Stack sx={{ gap: 2, p: 3 }}>
      <FormControlLabel label="Connection State" control={toggle} sx={{ alignSelf: "end" }} />
      <Divider />
      {Object.entries(galleryGroups).map(([title, entries]) => (
        <UpsSettingsGroup key={title} widgetData={{ title }}>
          {entries.map((entry) => (
            <GalleryWidget key={`${entry.type} ${entry.title}`} entry={entry} connectionState={connectionState} />
          ))}
        </UpsSettingsGroup>
      ))}
    </Stack>
  );
}

function GalleryWidget({ entry, connectionState }: { entry: GalleryEntry; connectionState: ConnectionState }) {
  // The entry's record and device id are split off; what is left is the descriptor the widget gets
  // as its data.
  const { record, deviceId = "", ...widgetData } = entry;
  const location = useLocation();
  const noDevice = useDevice();
  // The record comes last and wins over the switch: CAMERA_BRIDGE_DETECTION fixes its
  // connectionState and keeps it when the switch is turned off. In the context below, the entry's
  // device id comes last in turn and replaces one from the record.
  const deviceDetails = { connectionState, connected: isOnline(connectionState), ...record };
  // Some widgets take the record from the context, not from their props.
  return (
    <DeviceContext value={{ ...noDevice, ...deviceDetails, deviceId }}>
      <LazyWidget moduleName={`WIDGET_${widgetData.type}`} props={{ ...noDevicePage, location, deviceId, widgetData, deviceDetails }} />
    </DeviceContext>
  );
}
