/*
 * Reads a unit's outlet configuration and power status together, shows one row of fields per
 * outlet, and saves them all in one request. A save does not send the form as it stands: it lays
 * the user's edits over the configuration as it is at that moment, so changes made elsewhere since
 * the page opened survive. After a successful save the device is updated and the page is left;
 * after a failed one the form stays open.
 */
import Typography from "@mui/material/Typography";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { waitSeconds } from "~/services/waitSeconds";
import { withEditedValues } from "~/ui/form/changedValues";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import type { OutletConfig, OutletMethod, OutletOptions } from "../outlets/outlet";
import { storedOutletsConfig, storedPowerStatus, usePutVoltaroAlloutletsconfigV1Mutation } from "../outlets/outlets.slice";
import { OutletOptionsRow } from "./OutletOptionsRow";

export function OutletOptionsPage() {
  const { deviceId, outletStatus } = useDevice();
  const { url } = useDeviceMatch();
  return (
    <SettingsPage
      title="Outlet Options"
      description="Set the outlet name, mode, and power on delay"
      backTo={`${url}/configure`}
      read={() => Promise.all([storedOutletsConfig(deviceId).read(), storedPowerStatus(deviceId).read()])}
      failureText="The outlets could not be read."
    >
      {([{ outlets }, status], leave) => (
        // The open device's status follows the polls, but stays away once one of them has failed.
        <OutletOptionsForm outlets={outlets} outletStatus={outletStatus ?? status.outletStatus ?? []} onDone={leave} />
      )}
    </SettingsPage>
  );
}

/**
 * Keeps the four fields that are sent and drops the rest, such as `methodOptions`. Both the fresh
 * and the shown outlets pass through it, so they are compared in the same shape as the entered
 * ones.
 */
const toOptions = ({ number, name, powerOnDelay, outletMethod }: OutletConfig): OutletOptions => ({
  number,
  name,
  powerOnDelay,
  outletMethod,
});

/**
 * `outletStatus` goes by position: outlet 1 is at index 0, outlet 3 at index 2. An outlet with no
 * entry there counts as off.
 */
type FormProps = { outlets: OutletConfig[]; outletStatus: boolean[]; onDone(): void };

function OutletOptionsForm({ outlets, outletStatus, onDone }: FormProps) {
  const { deviceId, onUpdateDevice } = useDevice();
  const [putConfig] = usePutVoltaroAlloutletsconfigV1Mutation();
  const command = useCommand();

  async function save(values: Record<string, string>) {
    // The keys must match the field names in `OutletOptionsRow`, such as `3_name`. An empty field
    // becomes undefined, not "" or NaN, so a value that the unit left out does not look edited.
    const entered = outlets.map(({ number }) => ({
      number,
      name: values[`${number}_name`] || undefined,
      powerOnDelay: values[`${number}_powerOnDelay`] ? Number.parseInt(values[`${number}_powerOnDelay`], 10) : undefined,
      outletMethod: (values[`${number}_outletMethod`] || undefined) as OutletMethod | undefined,
    }));
    const config = storedOutletsConfig(deviceId);
    const isSaved = await command.run({
      send: () =>
        config.change(async (fresh) => {
          // The arguments are the outlets as they are now, as the form first showed them, and as
          // entered. Where entered differs from shown, the user's value wins; elsewhere the fresh
          // one stays. If outlet 3 is renamed here while outlet 4 is renamed elsewhere, both new
          // names are sent.
          const options = withEditedValues(fresh.outlets.map(toOptions), outlets.map(toOptions), entered);
          // `unwrap` turns a refused request into a thrown error. Without it the mutation would
          // resolve with the error inside, and the save would go on as if it had worked.
          await putConfig({ deviceId, outlets: options }).unwrap();
          // The unit takes a moment to report what it was given.
          await waitSeconds(1);
        }),
      success: "Settings saved",
      failure: "An unexpected error occurred while attempting to save the data. Please try again in a few moments.",
      thenRead: config,
    });
    // Staying here after a failure keeps the typed values in the form for another try.
    if (!isSaved) return;
    onUpdateDevice();
    onDone();
  }

  return (
    <FormV2 onSuccess={save}>
      <WidgetSurface v2 sx={{ ...dividerBorder, gap: 5, pb: 5 }}>
        <Typography variant="h2">Outlets</Typography>
        {outlets.map((outlet) => (
          <OutletOptionsRow key={outlet.number} outlet={outlet} isOn={outletStatus[outlet.number - 1] ?? false} allOutlets={outlets} />
        ))}
      </WidgetSurface>
      <FormActions rightAligned onCancel={onDone} />
    </FormV2>
  );
}
