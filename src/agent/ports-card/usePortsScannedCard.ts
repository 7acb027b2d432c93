import { useEffect, useEffectEvent, useState } from "react";
import { useForm } from "react-hook-form";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import {
  type ScannedPort,
  useGetHubPortscansettingsV1Query,
  usePutHubPortscansettingsV1Mutation,
} from "~/services/slices/hubPortscansettingsV1.slice";
import {
  useGetLocationsLocationIdPortscansettingsV1Query,
  usePutLocationsLocationIdPortscansettingsV1Mutation,
} from "~/services/slices/locationsLocationIdPortscansettingsV1.slice";
import { useGetLocationsPortscansettingsDefaultportsV1Query } from "~/services/slices/locationsPortscansettingsDefaultportsV1.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { isSameData } from "~/ui/grid/rows/isSameData";
import { useCommand } from "~/ui/writes/useCommand";
import { notePortsPushed } from "../scans/portScan";

export type PortFormValues = { ports: (Pick<ScannedPort, "desc" | "protocol"> & { port: string })[] };

const NO_PORTS: ScannedPort[] = [];

const formValuesOf = (ports: ScannedPort[]) => ({
  ports: ports.map(({ desc, port, protocol }) => ({ desc, port: port ? String(port) : "", protocol })),
});

/** The flag says who keeps the list, the location or its agent. It is written where it is read. */
function usePortLists({ deviceId = "", locationId = "" }: DeviceFacts) {
  const [isByLocation, isFlagKnown] = useSplitTreatment(FeatureFlag.newPortScanSettings);
  const ofAgent = { ...ON_OPENING, skip: !isFlagKnown || isByLocation || !deviceId };
  const ofLocation = { ...ON_OPENING, skip: !isByLocation || !locationId };
  const agentDefaults = useGetHubPortscansettingsV1Query({ deviceId, selection: "DEFAULT" }, ofAgent);
  const agentCurrent = useGetHubPortscansettingsV1Query({ deviceId, selection: "CURRENT" }, ofAgent);
  const locationDefaults = useGetLocationsPortscansettingsDefaultportsV1Query(undefined, ofLocation);
  const locationCurrent = useGetLocationsLocationIdPortscansettingsV1Query({ locationId }, ofLocation);
  const [putAgentPorts] = usePutHubPortscansettingsV1Mutation();
  const [putLocationPorts] = usePutLocationsLocationIdPortscansettingsV1Mutation();

  async function write(ports: ScannedPort[]) {
    await (isByLocation ? putLocationPorts({ locationId, ports }) : putAgentPorts({ deviceId, ports })).unwrap();
    if (!isByLocation) notePortsPushed(deviceId);
  }

  return isByLocation
    ? { defaults: locationDefaults, current: locationCurrent, write }
    : { defaults: agentDefaults, current: agentCurrent, write };
}

export function usePortsScannedCard(agent: DeviceFacts) {
  const { defaults, current, write } = usePortLists(agent);
  const currentPorts = current.currentData?.ports ?? NO_PORTS;
  const defaultPorts = defaults.currentData?.ports ?? NO_PORTS;
  const [isEditing, setIsEditing] = useState(false);
  const [isResetOpen, setIsResetOpen] = useState(false);
  const form = useForm<PortFormValues>({ mode: "onChange", defaultValues: { ports: [] } });
  const { isDirty, isValid } = form.formState;
  const { run, isBusy } = useCommand();

  const followUnlessEdited = useEffectEvent((ports: ScannedPort[]) => {
    if (ports.length > 0 && !isDirty) form.reset(formValuesOf(ports));
  });
  useEffect(() => followUnlessEdited(currentPorts), [currentPorts]);

  async function store(ports: ScannedPort[], success: string, failure: string) {
    if (isBusy || !(await run({ send: () => write(ports), success, failure }))) return;
    setIsEditing(false);
    setIsResetOpen(false);
  }

  return {
    current,
    rows: currentPorts.map(({ desc, port, protocol }) => ({ id: port, desc, port, protocol })),
    form,
    isEditing,
    isResetOpen,
    isSaving: isBusy,
    isLoadingDefaults: defaults.isLoading,
    canEdit: Boolean(current.currentData) && !current.isFetching,
    canSave: isValid && !isBusy,
    showsReset: !isSameData(defaultPorts, currentPorts),
    canReset: Boolean(defaults.currentData),
    edit() {
      form.reset(formValuesOf(currentPorts));
      setIsEditing(true);
    },
    cancelEdit: () => setIsEditing(false),
    save: ({ ports }: PortFormValues) =>
      store(
        ports.map((row) => ({ ...row, port: Number(row.port) })),
        "Port settings updated successfully",
        "Failed to update port settings",
      ),
    openReset: () => setIsResetOpen(true),
    cancelReset: () => setIsResetOpen(false),
    confirmReset: () => store(defaultPorts, "Port settings reset to default successfully", "Failed to reset port settings"),
  };
}
