/*
 * Loads a device's ports into form values and table rows, and writes the edits back. An access
 * point fills wapPorts, while other devices fill lanPorts and wanPorts; a switch has a second,
 * separate read for its PoE settings. What was loaded stays in the closure as the baseline: on
 * submit, the save functions compare the entered values with it and put the differences over a
 * fresh read. Entries are paired by position, so the form must keep the order and number of ports
 * it was given.
 */
import { useMemo } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { PoePortSettings } from "~/services/slices/poeSettings.slice";
import { withEditedValues } from "~/ui/form/changedValues";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { configuredPorts } from "../ports/accessPointPorts";
import { storedAccessPointPorts, usePutWapPortconfigV1Mutation } from "../ports/accessPointPorts.slice";
import type { NetworkPort } from "../ports/NetworkPort";
import { storedPoeSettings, usePutSwitchPoesettingsV1Mutation } from "../ports/poe.slice";
import { storedPortConfig, usePutNetworkingPortconfigV1Mutation } from "../ports/ports.slice";
import { accessPointDisableWarning, buildPortRows, rowsOfSection, wanSpeedWarning } from "./portConfigRows";

type PortLists<Port> = Record<"lanPorts" | "wanPorts" | "wapPorts", Port[]>;
type PortValues = { name?: string; linkSpeed?: string; duplex?: string };
type FormValues = PortLists<PortValues> & { poeSettings: PoePortSettings[] };

/**
 * Shared constants keep the same arrays from render to render while there is no data, so the
 * memoized rows are not rebuilt each time.
 */
const NO_PORTS: PortLists<NetworkPort> = { lanPorts: [], wanPorts: [], wapPorts: [] };
const NO_POE: { settings: PoePortSettings[] } = { settings: [] };

/**
 * The result has all three lists whatever the type, so callers can take lengths and map without
 * checks.
 */
async function readPorts(deviceId: string, type?: string, portIdEnabled?: boolean): Promise<PortLists<NetworkPort>> {
  if (type === "WAP") return { ...NO_PORTS, wapPorts: configuredPorts(await storedAccessPointPorts(deviceId).read()) };
  const { lanPorts = [], wanPorts = [] } = await storedPortConfig(deviceId, portIdEnabled).read();
  return { ...NO_PORTS, lanPorts, wanPorts };
}

const toValues = (ports: NetworkPort[]): PortValues[] => ports.map(({ name, setSpeed, duplex }) => ({ name, linkSpeed: setSpeed, duplex }));

/** What was entered, over a fresh read. None of the settings can be emptied: a blank field is that of a port without one. */
function editedPorts(entered: PortValues[], loaded: NetworkPort[], fresh: NetworkPort[] = []) {
  // A blank field takes the loaded value, which makes it equal to the baseline and so no edit.
  // With "Office" loaded and "" entered, values holds "Office" again, and a name that was
  // meanwhile changed elsewhere is left as the fresh read has it.
  const shown = toValues(loaded);
  const values = entered.map(({ name, linkSpeed, duplex }, index) => ({
    name: name || shown[index].name,
    linkSpeed: linkSpeed || shown[index].linkSpeed,
    duplex: duplex || shown[index].duplex,
  }));
  return withEditedValues(toValues(fresh), shown, values);
}

/**
 * The inverse of toValues: the form's linkSpeed goes back to setSpeed.
 */
const toChanges = (ports: PortValues[]) => ports.map(({ name, linkSpeed, duplex }) => ({ duplex, setSpeed: linkSpeed, name }));

/** The ports of the open device as a form: where it starts, its rows by section, and its save. */
export function usePortConfiguration() {
  const { deviceId, type, platform, locationId, portIdEnabled, onUpdateDevice } = useDevice();
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  const [offersWanSpeed] = useSplitTreatment(FeatureFlag.advancedWanSpeed);
  const [putPoe] = usePutSwitchPoesettingsV1Mutation();
  const [putPorts] = usePutNetworkingPortconfigV1Mutation();
  const [putAccessPointPorts] = usePutWapPortconfigV1Mutation();
  const command = useCommand();

  const read = useFreshRead(() => readPorts(deviceId, type, portIdEnabled));
  // A read of its own, so that it can be tried again under a form that is being filled in.
  const poeRead = useFreshRead(async () => (type === "SWITCH" ? storedPoeSettings(deviceId).read() : NO_POE));
  const { lanPorts, wanPorts, wapPorts } = read.currentData ?? NO_PORTS;
  const poeSettings = poeRead.currentData?.settings ?? NO_POE.settings;
  const leave = () => goBackOr(`${url}/configure`);

  const rows = useMemo(() => {
    const lanRows = buildPortRows("lan", lanPorts, { poeSettings });
    // A router's LAN rows stay in one list; for other types the same rows are divided into
    // downlink, uplink and module sections. An undefined type counts as no router.
    const isRouter = type?.includes("ROUTER");
    const switchRows = isRouter ? [] : lanRows;
    return {
      wanPortRows: buildPortRows("wan", wanPorts, { changeWarning: offersWanSpeed && platform === "R70" ? wanSpeedWarning : undefined }),
      lanPortRows: isRouter ? lanRows : [],
      downlinkPortRows: rowsOfSection(switchRows, "downlink"),
      uplinkPortRows: rowsOfSection(switchRows, "uplink"),
      wapPortRows: buildPortRows("wap", wapPorts, { disableWarning: accessPointDisableWarning }),
      modulePortRows: rowsOfSection(switchRows, "module"),
    };
  }, [lanPorts, wanPorts, wapPorts, poeSettings, type, platform, offersWanSpeed]);

  // Each save sends only what was edited here: from the port table, somebody may have changed other ports since this page opened.
  function savePoe(values: PoePortSettings[]) {
    // Positions match because the form was filled from poeSettings. A blank allocation, or one
    // equal to the loaded value, is no edit.
    const edited = values.filter(({ maxPowerAllocation: entered }, index) => entered && entered !== poeSettings[index].maxPowerAllocation);
    // Edits meet the fresh list by port number. If only port 2 was edited, port 1 is sent with the
    // allocation just read, even where this page still shows an older one.
    const withEdit = (entry: PoePortSettings) => {
      const { maxPowerAllocation } = edited.find(({ number }) => number === entry.number) ?? entry;
      return { ...entry, maxPowerAllocation };
    };
    return storedPoeSettings(deviceId).change(({ settings }) => putPoe({ deviceId, settings: settings.map(withEdit) }).unwrap());
  }

  function savePorts(values: FormValues) {
    return storedPortConfig(deviceId, portIdEnabled).change((fresh) => {
      const lan = toChanges(editedPorts(values.lanPorts, lanPorts, fresh.lanPorts));
      const wan = toChanges(editedPorts(values.wanPorts, wanPorts, fresh.wanPorts));
      return putPorts({ deviceId, lanPorts: lan, wanPorts: wan }).unwrap();
    });
  }

  function saveAccessPointPorts(values: PortValues[]) {
    return storedAccessPointPorts(deviceId).change((fresh) => {
      // The request is keyed by the loaded port name, so a name typed into the form is not sent. A
      // port LAN1 with duplex "FULL" and linkSpeed "AUTO" becomes the key LAN1 with duplexMode
      // "FULL" and speed "AUTO".
      const entries = editedPorts(values, wapPorts, configuredPorts(fresh)).map(({ duplex, linkSpeed }, index) => [
        wapPorts[index].name,
        { duplexMode: duplex, speed: linkSpeed },
      ]);
      return putAccessPointPorts({ deviceId, ports: Object.fromEntries(entries) }).unwrap();
    });
  }

  async function handleSubmit(values: FormValues) {
    async function send() {
      // The saves start together. A list without ports contributes false, which counts as settled
      // in both Promise calls below.
      const writes = [
        poeSettings.length > 0 && savePoe(values.poeSettings),
        lanPorts.length + wanPorts.length > 0 && savePorts(values),
        wapPorts.length > 0 && saveAccessPointPorts(values.wapPorts),
      ];
      // Waiting for all writes to end, failed ones included, lets the device be refreshed after
      // the last of them. Promise.all then rejects if one failed, which allSettled does not, so
      // that command.run learns of it and the page stays open.
      await Promise.allSettled(writes);
      onUpdateDevice();
      await Promise.all(writes);
    }
    if (await command.run({ send, success: "Settings saved", failure: "Unable to save settings, please try again later" })) leave();
  }

  const showErrorMsg = lanPorts.length + wanPorts.length + wapPorts.length < 1;
  // A PoE read that is fetching while it has an error disables the form but shows no progress bar.
  return {
    ...rows,
    values: { lanPorts: toValues(lanPorts), wanPorts: toValues(wanPorts), wapPorts: toValues(wapPorts), poeSettings },
    showProgressBar: read.isFetching || (poeRead.isFetching && !poeRead.error),
    showErrorMsg,
    poeRead,
    formDisabled: showErrorMsg || poeRead.isFetching || command.isBusy,
    locationId,
    reload() {
      read.refetch();
      poeRead.refetch();
    },
    leave,
    handleSubmit,
  };
}
