/*
 * Lets the user edit the hosts that the device watches. `SettingsPage` reads the stored list and
 * passes it to the form, where `useHostRows` holds the rows and their test state. Adding and
 * saving are both held back while a host still awaits its test. A save merges the form's values
 * into the rows and writes the whole list at once, provided it has not changed since the page was
 * opened.
 */
import Add from "@mui/icons-material/Add";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSavedAlert } from "~/ui/dialogs/useSavedAlert";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { Placeholder } from "~/ui/page/Placeholder";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { storedWatchList, usePutVoltaroWebsiteconfigV1Mutation } from "./autoReboot.slice";
import { HostRow } from "./HostRow";
import { useHostRows } from "./useHostRows";
import { type AutoRebootHosts, type HostFields, WatchListChangedError, withHosts } from "./watchList";

export function HostSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  return (
    <SettingsPage
      title="Host Settings"
      description="Designate internal and external IP addresses to test the network connection of the device"
      backTo={`${url}/configure`}
      read={storedWatchList(deviceId).read}
      failureText="The hosts could not be read."
    >
      {(watchList, leave) => <HostsForm watchList={watchList} onDone={leave} />}
    </SettingsPage>
  );
}

/**
 * `watchList` stays as it was loaded: it seeds the rows and is later the base against which a save
 * detects changes made elsewhere.
 */
function HostsForm({ watchList, onDone }: { watchList: AutoRebootHosts; onDone(): void }) {
  // Without a reported maximum the number of slots is the limit. `sites` includes the empty slots,
  // so a list of five slots with two hosts in use leaves room for three more.
  const { sites, maxSupportedHosts = sites.length } = watchList;
  const { deviceId } = useDevice();
  // `expectTest` is called when an address is edited to something other than `row.host`. While
  // `isTested` is false, both Add New Host and Save are disabled.
  const { rows, isTested, isTesting, add, remove, test, expectTest } = useHostRows(deviceId, sites);
  const [putWatchList] = usePutVoltaroWebsiteconfigV1Mutation();
  const { openDialog } = useDialog();
  const announceSaved = useSavedAlert(onDone);

  // `values` is keyed by row key, the first part of each field name. Going through `rows` keeps
  // their order and leaves out deleted rows, whatever the form may still hold for them.
  async function save(values: Record<string, HostFields>) {
    const hosts = rows.map((row) => ({ ...row, ...values[row.key] }));
    try {
      // `withHosts` gets the fresh list, the slots as loaded and the edited hosts, so it can tell
      // a colleague's change from the user's own. `unwrap` turns a refused write into a rejection;
      // without it the success message would follow a failure.
      await storedWatchList(deviceId).change((fresh) => putWatchList({ deviceId, ...withHosts(fresh, sites, hosts) }).unwrap());
      announceSaved("Your settings have been saved successfully.");
    } catch (failure) {
      // A changed list explains itself through its own message. After either dialog the form stays
      // open with its rows, since this path doesn't call `onDone`.
      const content = failure instanceof WatchListChangedError ? failure.message : "Please provide a valid website or IP address.";
      openDialog({ variant: "alert", color: "danger", titleContent: "Error", content, confirmButtonContent: "OK" });
    }
  }

  const footer = <Footer shadowless confirmButtonId="HostSettings__saveBtn" confirmButtonDisabled={!isTested} onCancel={onDone} />;
  return (
    <FormPage noPadding footer={footer} onSubmit={save}>
      <Button size="large" variant="contained" startIcon={<Add />} disabled={!isTested || rows.length >= maxSupportedHosts} onClick={add}>
        Add New Host
      </Button>
      <WidgetSurface v2 sx={{ ...dividerBorder, gap: 4, my: 3 }}>
        <div>
          <Typography variant="h2">Hosts</Typography>
          <Typography color="textSecondary">
            Once a new host has been added, it must be either tested or deleted before saving or adding another.
          </Typography>
        </div>
        <Stack divider={<Divider />} sx={{ gap: 4 }}>
          {rows.length === 0 && <Placeholder icon="globe" description="There are no hosts created yet." />}
          {rows.map((row) => (
            <HostRow
              key={row.key}
              row={row}
              isTesting={isTesting}
              onTest={(fields) => test(row.key, fields)}
              onDelete={() => remove(row.key)}
              onHostChange={(host) => host !== row.host && expectTest()}
            />
          ))}
        </Stack>
        {!isTested && <Alert severity="warning">Please test the new host to save the changes.</Alert>}
      </WidgetSurface>
    </FormPage>
  );
}
