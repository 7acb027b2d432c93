/*
 * Shows a form with one text field for each stored property of a protocol, and sends the whole set
 * through the parent hub on saving. Fields and starting values come from the device record in the
 * cache. On a save, the typed values are compared with that record: edited properties go out as
 * typed, the others as a newer list has them. A successful save then calls for the device to be
 * updated.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { devicesApi } from "~/services/slices/devices.slice";
import type { PersistedProtocolProperty } from "~/services/slices/protocolData.slice";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { ConfigurationToggle } from "../cards/ConfigurationToggle";
import { WidgetProgress } from "../cards/WidgetSurface";
import { useDevice } from "../DeviceContext";
import type { WidgetProps } from "../WidgetProps";
import { useStoredProperties } from "./storedProperties";

// The form would read dots and brackets in a name as a path.
const fieldName = (property: string) => property.replace(/\W/g, (sign) => `_${sign.charCodeAt(0)}_`);

/** Agents don't agree on the letter case of a name. */
const isSecret = (property: string) => ["password", "encryptionkey"].includes(property.toLowerCase());

export default function ProtocolPropertiesWidget({ deviceDetails, deviceId, protocol = "" }: WidgetProps & { protocol?: string }) {
  const { parentHubDeviceId, connected, connectionState = ConnectionState.Disconnected } = deviceDetails;
  const [hasSnmpCard] = useSplitTreatment(FeatureFlag.snmpQuery);
  // Only watches the cache and starts no request. Until something else has loaded the record there
  // are no entries, and nothing is drawn.
  const record = devicesApi.endpoints.getDevicesDetailsV1.useQueryState({ deviceId });
  const properties = useStoredProperties(deviceId);
  const { run, isBusy } = useCommand();
  const { enqueueErrorSnackbar } = useSnackbar();
  const { onUpdateDevice } = useDevice();

  const entries = (record.currentData?.persistData ?? []).filter((entry) => entry.protocol === protocol);
  // The entries must match the protocol's letter case exactly, whereas the test for SNMP ignores
  // it. With the flag on, SNMP is left out here.
  if (entries.length === 0 || (hasSnmpCard && protocol.toLowerCase() === "snmp")) return null;
  const stored = entries.filter(({ property }) => property);

  async function save(values: Record<string, string>) {
    if (!deviceId || !parentHubDeviceId) return enqueueErrorSnackbar("Device information is missing");
    // The form knows its values by their encoded names: "api.key" is found under "api_46_key".
    const typedValue = (property: string) => values[fieldName(property)];
    // A missing stored value counts as "", as it does in the form's starting values, so an
    // untouched empty field is not taken for an edit.
    const edited = stored.filter(({ property, value }) => typedValue(property) !== (value ?? "")).map(({ property }) => property);
    // The messages name just the first edited property, or the protocol if none was edited.
    const label = edited.at(0) ?? protocol;
    // All are sent; those that were left alone as the agent has them now.
    const withEdits = (fresh: PersistedProtocolProperty[]) =>
      stored.map((entry) => {
        const { property } = entry;
        // Falls back to the entry on screen when the newer list lacks the property. If "k" is
        // typed into api.key while a colleague changes Username from "admin" to "root", the
        // request carries "root" and "k".
        const { value } = fresh.find((other) => other.protocol === protocol && other.property === property) ?? entry;
        return { protocol, property, value: edited.includes(property) ? typedValue(property) : value };
      });

    const isSaved = await run({
      send: () => properties.change(parentHubDeviceId, withEdits),
      success: `${label} updated.`,
      failure: `The ${label} could not be updated. Please try again.`,
    });
    // A failed save skips the update, and the result tells the form how the save went.
    if (isSaved) onUpdateDevice();
    return isSaved;
  }

  return (
    <ConfigurationToggle title={protocol} connectionState={connectionState}>
      {isBusy && <WidgetProgress />}
      {/* Hidden, not removed: a failed save keeps what was typed. */}
      <FormV2
        hidden={isBusy}
        values={Object.fromEntries(stored.map(({ property, value }) => [fieldName(property), value ?? ""]))}
        onSuccess={save}
      >
        <Stack sx={{ gap: 3, width: { xs: "100%", sm: "30%" } }}>
          {stored.map(({ property }) => (
            <FormField
              key={property}
              fullWidth
              variant="outlined"
              name={fieldName(property)}
              label={property}
              type={isSecret(property) ? "password" : "text"}
              autoComplete={isSecret(property) ? "new-password" : undefined}
              slotProps={{ htmlInput: { maxLength: 100 } }}
            />
          ))}
          <Button id="button__properties" type="submit" variant="contained" disabled={!connected || isBusy} sx={{ alignSelf: "start" }}>
            Set
          </Button>
        </Stack>
      </FormV2>
    </ConfigurationToggle>
  );
}
