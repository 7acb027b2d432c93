/*
 * Turns the ports read from a device into rows for the configuration form, where the fields carry
 * their form paths, options and warnings. Rows are built over the whole port list first and can
 * then be split into sections, because the form paths depend on a port's place in the full list.
 * PoE settings are a second list with a count of its own. A last helper narrows the duplex modes
 * to those that a speed allows.
 */
import type { PoePortSettings } from "~/services/slices/poeSettings.slice";
import type { NetworkPort, PortOption } from "../ports/NetworkPort";

export type PortWarning = { title: string; warningText: string; reason: string; confirmText: string };
/**
 * When the new value disables the port, `disableWarning` goes before `changeWarning`;
 * usePortChangeWarning makes that choice.
 */
export type PortWarnings = { changeWarning?: PortWarning; disableWarning?: PortWarning };

/** `name` is the field's path in the form. */
type Field = { name: string; disabled?: boolean };
export type SelectField = Field & { options: { id: string; label: string }[]; hide: boolean };

export type PortConfigRow = {
  id: string;
  number: number;
  subCategory: string;
  /** `storedName` is what the device holds. */
  nameField: Field & { storedName: string };
  linkSpeedField: SelectField & PortWarnings;
  duplexField: SelectField & { validOptions?: { speedValue: string; duplexModes: string[] }[] };
  poeAllocField: SelectField;
};

export const wanSpeedWarning: PortWarning = {
  title: "Change WAN Speed",
  warningText: "A link speed that the modem does not support takes this site offline, and it can then only be put right on site.",
  reason: "To change the speed of this port",
  confirmText: "CHANGE SPEED",
};

export const accessPointDisableWarning: PortWarning = {
  title: "Disable Port",
  warningText: "If the access point is connected through this port, it goes offline and can no longer be managed remotely.",
  reason: "To disable this port",
  confirmText: "DISABLE",
};

const POE_ON_OR_OFF: PortOption[] = [
  { requestValue: "AUTO", displayName: "Auto" },
  { requestValue: "DISABLED", displayName: "Disabled" },
];

/**
 * Without options the field is marked `hide`, and its cell stays blank.
 */
function selectField(name: string, offered: PortOption[] = []): SelectField {
  return {
    name,
    options: offered.map(({ requestValue, displayName }) => ({ id: requestValue, label: displayName })),
    hide: !offered.length,
  };
}

function subCategoryOf({ subCategory, isModule, isSfp }: NetworkPort) {
  if (subCategory) return subCategory;
  if (isModule) return "module";
  return isSfp ? "uplink" : "downlink";
}

type Extras = PortWarnings & { poeSettings?: PoePortSettings[] };

export function buildPortRows(kind: "lan" | "wan" | "wap", ports: NetworkPort[], { poeSettings = [], ...warnings }: Extras) {
  // PoE settings belong to the copper ports by their place in the list.
  const copperPorts = ports.filter(({ isSfp }) => !isSfp);

  return ports.map((port, index): PortConfigRow => {
    const path = `${kind}Ports.${index}`;
    // The place among the copper ports finds the PoE entry: in the list copper, SFP, copper the
    // third port has index 2 but `poeIndex` 1. An SFP port gets -1, finds no entry, and so its PoE
    // field is hidden.
    const poeIndex = copperPorts.indexOf(port);
    const poe = poeSettings[poeIndex];
    // Speeds without `duplexModes` are left out, and so restrict nothing.
    const validOptions = port.setSpeedOptions?.flatMap(({ requestValue, duplexModes }) =>
      duplexModes ? [{ speedValue: requestValue, duplexModes }] : [],
    );
    return {
      id: `${kind}-${index}`,
      number: index + 1,
      subCategory: subCategoryOf(port),
      // An access point knows its ports by their names.
      nameField: { name: `${path}.name`, storedName: port.name ?? "", disabled: kind === "wap" },
      linkSpeedField: { ...selectField(`${path}.linkSpeed`, port.setSpeedOptions), ...warnings },
      duplexField: { ...selectField(`${path}.duplex`, port.duplexOptions), validOptions },
      poeAllocField: selectField(`poeSettings.${poeIndex}.maxPowerAllocation`, poe && (poe.poeOptions ?? port.poeOptions ?? POE_ON_OR_OFF)),
    };
  });
}

/**
 * Just `number` restarts at 1 here; `id` and the form paths keep the place in the full list, so
 * `lan-8` can be port 1 of the uplinks.
 */
export const rowsOfSection = (rows: PortConfigRow[], subCategory: string) =>
  rows.filter((row) => row.subCategory === subCategory).map((row, index) => ({ ...row, number: index + 1 }));

export function duplexOptionsAt(speed: unknown, { options, validOptions }: PortConfigRow["duplexField"]) {
  // If 1G lists only FULL, a choice of HALF and FULL shrinks to FULL. A speed without listed
  // modes, or one whose modes match no option, leaves the whole choice.
  const modes = validOptions?.find(({ speedValue }) => speedValue === speed)?.duplexModes;
  const allowed = options.filter(({ id }) => modes?.includes(id));
  return allowed.length ? allowed : options;
}
