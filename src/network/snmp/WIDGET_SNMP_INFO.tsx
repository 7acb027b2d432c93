import Stack from "@mui/material/Stack";
import { useWatch } from "react-hook-form";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { WidgetProgress } from "~/device-page/cards/WidgetSurface";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import type { WidgetProps } from "~/device-page/WidgetProps";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { usePutHubPersistdataV1Mutation } from "~/services/slices/hubPersistdataV1.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { DeviceHealth, deviceHealthStep } from "~/ui/health/DeviceHealth";
import { useCommand } from "~/ui/writes/useCommand";
import { SnmpCommunityFields, SnmpV3Fields } from "./snmpFields";
import { initialSnmpValues, type SnmpFormValues, snmpEntries, storedSnmpValues } from "./snmpSettings";
import { useSnmpForm } from "./useSnmpForm";

const VERSIONS = ["1", "2", "3"].map((value) => ({ value, label: `v${value}` }));

export default function SnmpSettingsCard({ deviceId }: Pick<WidgetProps, "deviceId">) {
  const { data: device, isError, isFetching, refetch } = useDeviceFacts(deviceId);
  return (
    <ConfigurationToggle title="SNMP" connectionState={device?.connectionState}>
      {device && <SnmpForm key={deviceId} deviceId={deviceId} device={device} />}
      {!device && !isError && <WidgetProgress />}
      {isError && <ReadFailure text="The SNMP settings could not be read." isReloading={isFetching} onReload={refetch} />}
    </ConfigurationToggle>
  );
}

function SnmpForm({ deviceId, device: { persistData, connectionState, parentHubDeviceId } }: { deviceId: string; device: DeviceFacts }) {
  const stored = storedSnmpValues(persistData);
  const { form, dropPendingValues } = useSnmpForm(deviceId, initialSnmpValues(stored));
  const version = useWatch({ control: form.control, name: "version" });
  const [persist] = usePutHubPersistdataV1Mutation();
  const { run } = useCommand();
  const isOffline = deviceHealthStep({ connectionState }) === DeviceHealth.Critical;

  async function save(values: SnmpFormValues) {
    if (!values.version || !parentHubDeviceId || isOffline) return;
    const isSaved = await run({
      send: () => persist({ hubDeviceId: parentHubDeviceId, targetDeviceId: deviceId, persistData: snmpEntries(values) }).unwrap(),
      success: "SNMP data updated",
      failure: "Unable to update SNMP data. Please try again.",
    });
    if (isSaved) dropPendingValues();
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
          isButtonEnabled={!stored.version && !isOffline}
          sx={{ py: 0 }}
        />
      </Stack>
    </FormV2>
  );
}
