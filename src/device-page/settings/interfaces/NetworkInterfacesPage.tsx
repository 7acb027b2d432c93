/*
 * Reads a device's network interfaces and shows a card for each wired or wireless one, with one
 * Save for the whole list. The page reads first and builds the form from what it gets. The form's
 * hook then holds the draft and follows the job that a save or a test starts. While it polls,
 * waiting text takes the place of the cards.
 */
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitingArea } from "~/ui/fields/WaitingArea";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import type { DeviceInterface } from "./deviceInterface";
import { InterfaceCard } from "./InterfaceCard";
import { interfacesOnOpening, useNetworkInterfacesForm } from "./useNetworkInterfacesForm";

/**
 * Serves a failed read as well as a list that is empty later on.
 */
const UNREAD = "Error fetching network settings";

/**
 * Other types get no card but stay in the form's list.
 */
const SHOWN_TYPES = ["ethernet", "wireless"];

/**
 * The bar stays in view over the scrolling cards, so it needs its own background and a higher
 * layer.
 */
const saveBar = { position: "sticky", bottom: 0, zIndex: 1, alignItems: "flex-end", py: 2, bgcolor: "background.default" };

export function NetworkInterfacesPage() {
  const { url, params } = useDeviceMatch();
  return (
    <SettingsPage
      title="Network Interfaces"
      description="Connect the device by wire or wirelessly"
      backTo={`${url}/configure`}
      read={() => interfacesOnOpening(params.deviceId)}
      failureText={UNREAD}
      useMaxWidth={720}
    >
      {(interfaces) => <NetworkInterfacesForm deviceId={params.deviceId} stored={interfaces} />}
    </SettingsPage>
  );
}

/**
 * The hook sits above the switch between waiting text and cards, so the draft outlives the cards'
 * removal. The cards are picked with flatMap because it keeps the index of the full list;
 * filtering first would shift it, and a card would edit the wrong interface. Save calls submit
 * without an argument, since an index there means a test.
 */
function NetworkInterfacesForm({ deviceId, stored }: { deviceId: string; stored: DeviceInterface[] }) {
  const form = useNetworkInterfacesForm(deviceId, stored);
  return (
    <div>
      {form.isPolling ? (
        <WaitingArea>
          {form.stateMessage && <Typography variant="h3">{form.stateMessage}</Typography>}
          <Typography>Do not disconnect from the ethernet while configuration is in progress.</Typography>
          <Typography>
            Device will reboot once the Network Configuration is complete.{" "}
            <Typography component="span" sx={{ fontWeight: "medium" }}>
              Please allow up to 5 minutes for the device to reconnect.
            </Typography>
          </Typography>
          <Typography>After the device reboots and confirms wireless configuration, you may disconnect from the ethernet.</Typography>
        </WaitingArea>
      ) : (
        <Stack divider={<Divider />} sx={{ gap: 3 }}>
          {form.interfaces.length === 0 && <ReadFailure text={UNREAD} onReload={form.showStored} />}
          {form.interfaces.flatMap(({ type, macAddress }, index) =>
            SHOWN_TYPES.includes(type) ? <InterfaceCard key={`${type}-${macAddress}`} form={form} index={index} /> : [],
          )}
        </Stack>
      )}
      <Stack sx={saveBar}>
        <Button size="large" disabled={!form.isValid} loading={form.isPolling} onClick={() => form.submit()}>
          Save
        </Button>
      </Stack>
    </div>
  );
}
