/*
 * Holds the state of the ports card: the stored lists, the form, and whether editing or the reset
 * prompt is open. The stored list flows into the form until the user changes something, and
 * opening the editor reads the list again and starts from that answer. Saving and resetting share
 * one write path, which closes both only after a success.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { useForm } from "react-hook-form";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { isSameData } from "~/services/isSameData";
import type { ScannedPort } from "~/services/slices/portScanSettings.slice";
import { useCommand } from "~/ui/writes/useCommand";
import { agentPortsOf } from "../scans/portScan";
import { usePortLists } from "./usePortLists";

export type PortFormValues = { ports: (Omit<ScannedPort, "port"> & { port: string })[] };

/**
 * One shared array keeps `currentPorts` the same object between renders while nothing is loaded,
 * so the effect that depends on it does not run each time.
 */
const NO_PORTS: ScannedPort[] = [];

/**
 * The inputs hold text: 443 becomes "443", and a port of 0 or none becomes "".
 */
const formValuesOf = (ports: ScannedPort[]) => ({
  ports: ports.map((entry) => ({ ...entry, port: entry.port ? String(entry.port) : "" })),
});

export function usePortsScannedCard(agent: DeviceFacts) {
  const { defaults, current, read, write } = usePortLists(agent);
  const currentPorts = current.currentData?.ports ?? NO_PORTS;
  const defaultPorts = defaults.currentData?.ports ?? NO_PORTS;
  const [isEditing, setIsEditing] = useState(false);
  const [isResetOpen, setIsResetOpen] = useState(false);
  const form = useForm<PortFormValues>({ mode: "onChange", defaultValues: { ports: [] } });
  const { isDirty, isValid } = form.formState;
  const { run, isBusy } = useCommand();
  const opening = useCommand();

  // The effect event sees the latest `isDirty` without depending on it, so a change of that state
  // alone does not refill the form.
  const followUnlessEdited = useEffectEvent((ports: ScannedPort[]) => {
    if (ports.length > 0 && !isDirty) form.reset(formValuesOf(ports));
  });
  useEffect(() => followUnlessEdited(currentPorts), [currentPorts]);

  /** The list is sent whole, and the page may have stood open for hours. */
  async function readIntoForm() {
    // The reset also makes this answer the clean state, dropping edits left behind by
    // `cancelEdit`.
    form.reset(formValuesOf((await read()).ports ?? []));
    setIsEditing(true);
  }

  async function store(ports: ScannedPort[], success: string, failure: string) {
    // A falsy result keeps the editor or prompt open with what was entered.
    if (isBusy || !(await run({ send: () => write(ports), success, failure }))) return;
    setIsEditing(false);
    setIsResetOpen(false);
  }

  return {
    current,
    defaults,
    rows: currentPorts.map(({ desc, port, protocol }) => ({ id: port, desc, port, protocol })),
    form,
    isEditing,
    isResetOpen,
    isSaving: isBusy,
    isOpeningEdit: opening.isBusy,
    canEdit: Boolean(current.currentData) && !isBusy,
    canSave: isValid && !isBusy,
    showsReset: Boolean(current.currentData) && !isSameData(defaultPorts, currentPorts),
    canReset: Boolean(defaults.currentData),
    edit: () => opening.run({ send: readIntoForm, failure: "The scanned ports could not be read." }),
    cancelEdit: () => setIsEditing(false),
    save: ({ ports }: PortFormValues) => store(agentPortsOf(ports), "Port settings updated successfully", "Failed to update port settings"),
    openReset: () => setIsResetOpen(true),
    cancelReset: () => setIsResetOpen(false),
    confirmReset: () => store(defaultPorts, "Port settings reset to default successfully", "Failed to reset port settings"),
  };
}
