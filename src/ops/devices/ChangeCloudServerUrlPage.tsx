/*
 * Draws the form that points one device at another cloud server. The operator names the device by
 * MAC address, while the change is keyed by device ID, so a submit first looks the device up and
 * then sends the change. `DeviceTool` owns the form and reports the outcome, which is why both
 * requests are unwrapped. The CVM URL is tied to the PKI checkbox: it is needed only while that is
 * ticked.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Stack from "@mui/material/Stack";
import { useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { Explanation } from "~/ui/text/Explanation";
import { OpsMacAddressField, WITHOUT_BLANKS } from "../opsFields";
import { DeviceTool } from "./DeviceTool";
import {
  type AtMacAddress,
  type CloudServer,
  useChangeCloudServerUrlMutation,
  useLazyLookupDeviceByMacAddressQuery,
} from "./opsDevices.slice";

/**
 * The values are sent as `connection`, so they must stay the two strings that `CloudServer`
 * allows.
 */
const CONNECTIONS = [
  { value: "enabled", label: "Enabled" },
  { value: "disabled", label: "Disabled" },
];

export function ChangeCloudServerUrlPage() {
  const [lookupDevice] = useLazyLookupDeviceByMacAddressQuery();
  const [changeCloudServerUrl] = useChangeCloudServerUrlMutation();

  // Taking `macAddress` out of the values keeps it from being sent along; `server` holds the rest,
  // from `url` to `pkiEnable`.
  async function change({ macAddress, cvmUrl, ...server }: AtMacAddress & CloudServer) {
    // A failed lookup rejects here, so no change is sent for an unknown device.
    const device = await lookupDevice({ macAddress }).unwrap();
    // An untouched CVM URL is "" in the form. It becomes undefined, which JSON leaves out, so the
    // service gets no `cvmUrl` rather than an empty one.
    await changeCloudServerUrl({ ...server, deviceId: device._id, cvmUrl: cvmUrl || undefined }).unwrap();
  }

  return (
    <DeviceTool
      page="change-cloud-server-url"
      title="Change Cloud Server URL"
      defaultValues={{ macAddress: "", url: "", port: "", connection: "enabled", velmoraEnable: true, pkiEnable: false }}
      run={change}
      successText="You have successfully changed cloud server URL"
    >
      <OpsMacAddressField />
      <FormField
        name="url"
        label="URL"
        required
        validation={{ pattern: { value: /^wss?:\/\//, message: "URL must start with either ws:// or wss://" } }}
        transform={WITHOUT_BLANKS}
      />
      <FormField
        name="port"
        label="Port"
        required
        validation={{ pattern: { value: /^[1-9]\d*$/, message: "Port must be a positive whole number" } }}
      />
      <FormField name="connection" type="select" label="Connection" options={CONNECTIONS} />
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", my: -1 }}>
        <FormField name="velmoraEnable" type="checkbox" label="Enable VELMORA" />
        <FormField name="pkiEnable" type="checkbox" label="Enable PKI" validation={{ deps: ["cvmUrl"] }} />
        <Explanation title="Enable PKI should only be used for devices with PKI connection enabled (currently only Voltaro devices with firmware version 2.7.0.4)">
          <InfoOutlined tabIndex={0} aria-hidden={false} fontSize="small" color="action" />
        </Explanation>
      </Stack>
      <CvmUrlField />
      <SubmitButton size="medium" sx={{ alignSelf: "flex-start" }}>
        Submit
      </SubmitButton>
    </DeviceTool>
  );
}

/**
 * A component of its own because `useWatch` without a `control` takes the form from context, which
 * exists only below the form that `DeviceTool` draws. It also keeps a tick of the checkbox from
 * redrawing the whole page.
 */
function CvmUrlField() {
  const isPkiEnabled: boolean = useWatch({ name: "pkiEnable" });
  return (
    <FormField
      name="cvmUrl"
      label="CVM URL"
      required={isPkiEnabled}
      // The checkbox has this field judged before it is drawn anew, so the rule asks the form itself.
      validation={{
        required: false,
        pattern: { value: /^https:\/\//, message: "CVM URL must start with https://" },
        // With an empty URL and PKI on, this comes to false || false || the message, so the field
        // fails; with PKI off, `!pkiEnable` is true and it passes. The pattern is skipped for an
        // empty value, but a URL that is filled in must match it even with PKI off.
        validate: (url, { pkiEnable }) => Boolean(url) || !pkiEnable || "This field is required",
      }}
      transform={WITHOUT_BLANKS}
    />
  );
}
