/*
 * Lets the user choose, for each outlet, which hosts trigger its reboot and whether one or all of
 * them must time out. The page reads the outlets and the watch list together, because the rules
 * are stored with the hosts while the rows come from the outlets. Each row registers two fields
 * named after its outlet number. On saving, these are gathered into a map of rules and worked into
 * a fresh copy of the watch list.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSavedAlert } from "~/ui/dialogs/useSavedAlert";
import { FormActions } from "~/ui/form/FormActions";
import { Card, cardListRowStyle } from "~/ui/older/Card";
import { LegacyOption, LegacySelect } from "~/ui/older/fields/LegacySelect";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { type OutletConfig, outletName } from "../outlets/outlet";
import { storedOutletsConfig } from "../outlets/outlets.slice";
import { storedWatchList, usePutVoltaroWebsiteconfigV1Mutation } from "./autoReboot.slice";
import { type AutoRebootHosts, namedHosts, type OutletRule, outletRule, WatchListChangedError, withRules } from "./watchList";

export function OutletRebootSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const { enqueue } = use(SnackbarQueueContext);

  // Reads one after the other, so the watch list isn't requested when the outlets fail. Both
  // values must arrive before the form is shown.
  async function read() {
    try {
      const { outlets } = await storedOutletsConfig(deviceId).read();
      return { outlets, watchList: await storedWatchList(deviceId).read() };
    } catch (failure) {
      const content = "An unexpected error occurred while attempting to load the outlet settings. Please try again in a few moments.";
      enqueue({ color: "danger", content });
      // Thrown again after the snackbar so that `SettingsPage` learns of the failure and shows
      // `failureText` in place of a form.
      throw failure;
    }
  }

  return (
    <SettingsPage
      title="Outlet Reboot Settings"
      description="Configure which outlets reboot when the device fails to connect to designated hosts"
      backTo={`${url}/configure`}
      read={read}
      failureText="The outlet settings could not be read."
    >
      {(stored, leave) => <OutletRebootForm {...stored} onDone={leave} />}
    </SettingsPage>
  );
}

/**
 * Field names are built from the outlet number: outlet 3 has "3_operator" and "3_hosts". The names
 * in `OutletRebootRow` must follow the same pattern, or `save` finds no values.
 */
type Values = Record<`${number}_operator`, OutletRule["operator"]> & Record<`${number}_hosts`, number[]>;

function OutletRebootForm({ outlets, watchList, onDone }: { outlets: OutletConfig[]; watchList: AutoRebootHosts; onDone(): void }) {
  const { deviceId } = useDevice();
  const [putWatchList] = usePutVoltaroWebsiteconfigV1Mutation();
  const { openDialog } = useDialog();
  const announceSaved = useSavedAlert(onDone);

  // Turns the flat form values into one rule per outlet. An outlet whose host field has no value
  // gets an empty list.
  async function save(values: Values) {
    const rules = new Map(
      outlets.map(({ number }) => [number, { operator: values[`${number}_operator`], hosts: values[`${number}_hosts`] ?? [] }]),
    );
    try {
      // The list as loaded goes along with the fresh one, so that hosts changed in the meantime
      // raise `WatchListChangedError` before anything is sent. Rules refer to hosts by position
      // and could otherwise end up on the wrong host.
      await storedWatchList(deviceId).change((fresh) => putWatchList({ deviceId, ...withRules(fresh, watchList, rules) }).unwrap());
      announceSaved("Your outlet options have been saved successfully.");
    } catch (failure) {
      // Other failures are passed on to `LegacyForm`, which called `save`; swallowing them here
      // would leave the user without an answer.
      if (!(failure instanceof WatchListChangedError)) throw failure;
      openDialog({ variant: "alert", color: "danger", titleContent: "Error", content: failure.message, confirmButtonContent: "OK" });
    }
  }

  return (
    <LegacyForm onSubmit={save}>
      <Card noPadding>
        {outlets.map((outlet) => (
          <OutletRebootRow key={outlet.number} outlet={outlet} watchList={watchList} />
        ))}
      </Card>
      <FormActions rightAligned onCancel={onDone} />
    </LegacyForm>
  );
}

const rowLayout = { display: "grid", gridTemplateColumns: { xs: "1fr", md: "repeat(3, 1fr)" }, columnGap: 3, px: 3, pt: 3 };

/**
 * The hosts are offered by position rather than by name, which keeps two hosts of the same name
 * apart. Hosts are required unless the operator is "OFF", so an outlet can't be saved with a rule
 * that has nothing to watch.
 */
function OutletRebootRow({ outlet, watchList }: { outlet: OutletConfig; watchList: AutoRebootHosts }) {
  const { number } = outlet;
  const stored = outletRule(watchList, number);
  // Held in state because the other field depends on it: switching to or from "OFF" changes its
  // placeholder and whether it is required. The host selection itself is left to the form.
  const [operator, setOperator] = useState(stored.operator);
  return (
    <Box role="group" aria-label={`Outlet ${number}`} sx={[cardListRowStyle, rowLayout]}>
      <Box sx={{ mb: 2 }}>
        <Typography variant="body2" color="textSecondary">
          Outlet {number}
        </Typography>
        <Typography>{outletName(outlet)}</Typography>
      </Box>
      <LegacySelect required name={`${number}_operator`} label="Reboot Outlet When" value={operator} onChange={setOperator}>
        <LegacyOption value="AND">All selected hosts time-out</LegacyOption>
        <LegacyOption value="OR">Any selected hosts time-out</LegacyOption>
        <LegacyOption value="OFF">Never</LegacyOption>
      </LegacySelect>
      <LegacySelect
        multiple
        name={`${number}_hosts`}
        label="Selected Hosts"
        pluralDescription="hosts"
        placeholder={operator === "OFF" ? undefined : "Choose at least one host"}
        required={operator !== "OFF"}
        defaultValue={stored.hosts}
        getItemList={() => namedHosts(watchList.sites).map((host) => ({ name: host.name, value: host.position }))}
      />
    </Box>
  );
}
