/*
 * Defines five small tools, each a form that gives one order about a device or a location. Every
 * page hands `DeviceTool` a `run` function that unwraps its request, so a failure rejects and is
 * reported instead of the success text. Where a page passes `describeFailure`, that text replaces
 * the report `DeviceTool` makes by default. The shared fields tidy what is typed, so `run` can
 * pass the values on as they come.
 */
import { failureText } from "~/services/failure";
import { FormField } from "~/ui/form/FormField";
import { macAddressRegex } from "~/ui/validators/patterns";
import { AS_MAC_ADDRESS, FieldRow, OpsCodeField, OpsMacAddressField, OpsSubmit } from "../opsFields";
import { DeviceTool } from "./DeviceTool";
import {
  type AtMacAddress,
  type LogRequest,
  type NewDeviceRecord,
  useAddDeviceRecordMutation,
  useInvalidateDeviceSettingsCacheMutation,
  useLazyLookupDeviceByMacAddressQuery,
  useLazyRequestDeviceLogsQuery,
  useQueueAppUpdateMutation,
  useRevokeCertificateMutation,
} from "./opsDevices.slice";

/**
 * The form's only field is named `locationId`, exactly as the mutation's argument, so the values
 * are the request.
 */
export function CacheBusterPage() {
  const [invalidateCache] = useInvalidateDeviceSettingsCacheMutation();
  return (
    <DeviceTool
      page="device-settings-cache-buster"
      title="Device Settings Cache Buster"
      run={(values: { locationId: string }) => invalidateCache(values).unwrap()}
      successText="You have successfully invalidated cache."
    >
      <FieldRow>
        <OpsCodeField name="locationId" label="Location ID" />
        <OpsSubmit />
      </FieldRow>
    </DeviceTool>
  );
}

/**
 * Uses a lazy query since the request has an effect: each submit must reach the service, even with
 * the same address and device as before. `describeFailure` ignores its argument, so the operator
 * reads one text whatever the cause.
 */
export function DownloadLogsPage() {
  const [requestLogs] = useLazyRequestDeviceLogsQuery();
  return (
    <DeviceTool
      page="ops-tool-download-logs"
      title="Download Logs"
      run={(values: LogRequest) => requestLogs(values).unwrap()}
      successText="Successfully requested"
      describeFailure={() => "Sorry, unable to download logs"}
    >
      <FormField name="email" type="email" label="Email Address" placeholder="Enter Email Address" required />
      <FormField
        name="macAddress"
        label="Mac Address"
        placeholder="Mac Address"
        required
        validation={{ pattern: macAddressRegex }}
        transform={AS_MAC_ADDRESS}
      />
      <OpsSubmit>Download</OpsSubmit>
    </DeviceTool>
  );
}

/**
 * Takes two requests, because the operator knows the MAC address and the queue wants the device
 * ID.
 */
export function QueueAgentAppUpdatePage() {
  const [lookupDevice] = useLazyLookupDeviceByMacAddressQuery();
  const [queueAppUpdate] = useQueueAppUpdateMutation();

  async function queue(address: AtMacAddress) {
    // Must come first and be awaited: it yields the ID for the order below. If no device is found
    // it rejects, nothing is queued, and `DeviceTool` shows the reason.
    const device = await lookupDevice(address).unwrap();
    await queueAppUpdate({ deviceId: device._id, app: "VelmoraPro" }).unwrap();
  }

  return (
    <DeviceTool
      page="queue-pro-app-update"
      title="Queue Pro App Update"
      run={queue}
      successText="You have successfully queued the pro app update"
    >
      <FieldRow>
        <OpsMacAddressField />
        <OpsSubmit />
      </FieldRow>
    </DeviceTool>
  );
}

/**
 * Without `describeFailure` the service's own reason reaches the operator, for instance that the
 * certificate has already been revoked.
 */
export function RevokeCertificatePage() {
  const [revokeCertificate] = useRevokeCertificateMutation();
  return (
    <DeviceTool
      page="revoke-certificate"
      title="Revoke Certificate"
      run={(address: AtMacAddress) => revokeCertificate(address).unwrap()}
      successText="Successfully Revoked"
    >
      <FieldRow>
        <OpsMacAddressField />
        <OpsSubmit />
      </FieldRow>
    </DeviceTool>
  );
}

/**
 * The field names match `NewDeviceRecord`, so the record is sent unchanged. A service tag typed as
 * "ST 99" is already "ST99" here. A failure goes through `failureText` along with a text of this
 * page's own.
 */
export function ManualEntryPage() {
  const [addDeviceRecord] = useAddDeviceRecordMutation();
  return (
    <DeviceTool
      page="manual-entry"
      title="Manual Entry"
      run={(record: NewDeviceRecord) => addDeviceRecord(record).unwrap()}
      successText="You have successfully added a new device record"
      describeFailure={(failure) => failureText(failure, "Unable to add device record, please try again.", ["internalError"])}
    >
      <OpsMacAddressField />
      <OpsCodeField name="serviceTag" label="Service Tag" />
      <OpsCodeField name="model" label="Model" />
      <OpsSubmit />
    </DeviceTool>
  );
}
