import { useEdits } from "~/ui/form/useEdits";
import { type NetworkFields, type NetworkToggle, type StoredNetwork, toggleField } from "./networkFields";

const RANGE_FIELDS = ["gatewayIP", "subnetMask", "startingIP", "endingIP"];

/** Mode and secrets are one choice: of two people's halves an open network could come about. A guest network's range is another. */
function toChoices({ securityMode, ...values }: NetworkFields) {
  const secrets: Record<string, unknown> = {};
  const range: Record<string, unknown> = {};
  const others: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(values)) {
    const [field, mode] = name.split("_");
    const group = mode === undefined ? others : RANGE_FIELDS.includes(field) ? range : secrets;
    group[field] = value;
  }
  return { ...others, security: [{ securityMode, secrets }], range: [range] };
}

function storedChoices({ name, toggles, security }: StoredNetwork): ReturnType<typeof toChoices> {
  const { mode: securityMode, passphrase, radius, dhcp } = security;
  const switches = Object.entries(toggles).map(([toggle, isOn]) => [toggleField(toggle as NetworkToggle), isOn]);
  const secrets = { passphrase, radiusServer: radius?.server, radiusPort: radius?.port, radiusSecret: radius?.secret };
  const range = { gatewayIP: dhcp?.gateway, subnetMask: dhcp?.subnet, startingIP: dhcp?.start, endingIP: dhcp?.end };
  return { ssidName: name, ...Object.fromEntries(switches), security: [{ securityMode, secrets }], range: [range] };
}

/** For the form of an existing network, whose fields are named by security mode. */
export function useFieldEdits() {
  const edits = useEdits();
  return {
    /** Takes what the fields hold when they appear. */
    startFrom: (values: NetworkFields) => edits.startFrom(toChoices(values)),
    /** What the form would submit had it been opened now. */
    over(fresh: StoredNetwork, values: NetworkFields): NetworkFields {
      const { security, range, ...others } = edits.over(storedChoices(fresh), toChoices(values));
      const [{ securityMode, secrets }] = security;
      const ofMode = Object.entries({ ...secrets, ...range[0] }).map(([field, value]) => [`${field}_${securityMode}`, value]);
      return { ...others, securityMode, ...Object.fromEntries(ofMode) };
    },
  };
}
