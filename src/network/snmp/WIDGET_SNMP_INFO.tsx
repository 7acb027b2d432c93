/*
 * Shows the SNMP settings of a device and writes them back through its parent hub. The card waits
 * for the device facts and a read of the stored properties, then hands the stored values to the
 * form, which fills the gaps with defaults. Saving starts from the properties as they are at that
 * moment, works in what was edited, and sends the entries that belong to the chosen version. After
 * a successful write the submitted values become the new baseline for the next save.
 */
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useWatch } from "react-hook-form";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { WidgetProgress } from "~/device-page/cards/WidgetSurface";
import { useStoredProperties } from "~/device-page/protocols/storedProperties";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import type { WidgetProps } from "~/device-page/WidgetProps";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { withEditedValues } from "~/ui/form/changedValues";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { DeviceHealth, deviceHealthStep } from "~/ui/health/DeviceHealth";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { SnmpCommunityFields, SnmpV3Fields } from "./snmpFields";
import { initialSnmpValues, type SnmpFormValues, snmpEntries, storedSnmpValues } from "./snmpSettings";
import { useSnmpForm } from "./useSnmpForm";

const VERSIONS = ["1", "2", "3"].map((value) => ({ value, label: `v${value}` }));

export default function SnmpSettingsCard({ deviceId }: Pick<WidgetProps, "deviceId">) {
  const { data: device } = useDeviceFacts(deviceId);
  const read = useFreshRead(useStoredProperties(deviceId).read);
  // The form is mounted only once both reads have answered, because it takes its starting values
  // and its baseline on the first render and does not follow later reads.
  return (
    <ConfigurationToggle title="SNMP" connectionState={device?.connectionState}>
      {device && read.currentData ? (
        <SnmpForm deviceId={deviceId} device={device} stored={storedSnmpValues(read.currentData)} />
      ) : (
        <WaitOrFailure read={read} text="The SNMP settings could not be read." wait={<WidgetProgress />} />
      )}
    </ConfigurationToggle>
  );
}

type FormProps = { deviceId: string; device: DeviceFacts; stored: Partial<SnmpFormValues> };

function SnmpForm({ deviceId, device: { persistData, connectionState, parentHubDeviceId }, stored }: FormProps) {
  const initialValues = initialSnmpValues(stored);
  const { form, dropPendingValues } = useSnmpForm(deviceId, initialValues);
  // The baseline that `save` compares the submitted values with. It moves only after a successful
  // write.
  const [shown, setShown] = useState(initialValues);
  // Watched so that a new choice renders again and swaps the community fields for the v3 fields,
  // or back.
  const version = useWatch({ control: form.control, name: "version" });
  const properties = useStoredProperties(deviceId);
  const { run } = useCommand();
  const isOffline = deviceHealthStep({ connectionState }) === DeviceHealth.Critical;

  async function save(values: SnmpFormValues) {
    // Without a version, a parent hub or a connection nothing is sent, and the result is not
    // `true`.
    if (!values.version || !parentHubDeviceId || isOffline) return;
    const { version } = values;
    const isSaved = await run({
      // `version` is set last so that it is written even when it was only inferred. If the device
      // stores a username but no version, the form opens on "3" and the baseline holds "3" too, so
      // a comparison would find no edit.
      send: () =>
        properties.change(parentHubDeviceId, (fresh) =>
          snmpEntries({ ...withEditedValues(storedSnmpValues(fresh), shown, values), version }),
        ),
      success: "SNMP data updated",
      failure: "Unable to update SNMP data. Please try again.",
    });
    // After a failed write the baseline and the pending values stay, so the edits can be sent
    // again.
    if (!isSaved) return;
    setShown(values);
    dropPendingValues();
    return true;
  }

  return (
    <FormV2 formContext={form} onSuccess={save}>
      <Stack sx={{ gap: 3, maxWidth: "20rem" }}>
        <FormField required type="select" name="version" label="SNMP Version" options={VERSIONS} disabled={isOffline} />
        {version === "3" && <SnmpV3Fields disabled={isOffline} />}
        {(version === "1" || version === "2") && <SnmpCommunityFields disabled={isOffline} />}
        <FormActions
          rightAligned
          showClose={false}
          confirmButtonDisabled={isOffline}
          isButtonEnabled={!storedSnmpValues(persistData).version && !isOffline}
          sx={{ py: 0 }}
        />
      </Stack>
    </FormV2>
  );
}
