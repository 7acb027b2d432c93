/*
 * Shows the settings of a location's four probe jobs and saves changes to them one job at a time.
 * Switches and controls both end in one update function, which merges the change into a fresh copy
 * of the stored settings and sends the whole record back. All sections share one command, so a
 * save in one of them holds the others until it is done. The location's devices serve as choices
 * and also decide whether a job's device counts as disconnected.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { use, useState } from "react";
import { useParams } from "react-router";
import { isCategoryDevice } from "~/locations/categories/categoryDevices";
import { LocationContext } from "~/locations/LocationContext";
import { isOnline } from "~/services/devices/ConnectionState";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { isFailedRead } from "~/services/failure";
import {
  type ProbeJobName,
  type ProbeJobSettings,
  storedProSettings,
  useGetProSettingsQuery,
  useSaveProSettingsMutation,
} from "~/services/slices/proSettings.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { HeldBack } from "~/ui/feedback/HeldBack";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { LanLatencyControls, SpeedTestControls, WanLatencyControls } from "../speed-tests/testControls";
import { latencyFrequencies, offeredDevice, scanFrequencies, speedTestFrequencies } from "../speed-tests/useProbeJobForm";
import { NetworkScanControls } from "./NetworkScanControls";
import { ExpandableCard, ProbeJobSection, VlanScanSettingsCard } from "./settingsCards";

/**
 * A job without a device isn't disconnected, so its switch stays usable for a first setting. A
 * chosen device that is missing from the list is judged by an undefined connection state.
 */
function isDisconnected(deviceId: string | undefined, devices: DeviceListItem[]) {
  return Boolean(deviceId) && !isOnline(devices.find((device) => device.deviceId === deviceId)?.connectionState);
}

/**
 * The base for a job that the record doesn't contain yet. Only the two ping jobs have hosts.
 */
const blankJob = (job: ProbeJobName) => ({ deviceId: "", ...((job === "lanPingTest" || job === "wanPingTest") && { hosts: [] }) });

/** A LAN test that is switched on measures the device that its select then shows, also where none was ever chosen. */
function withHost(lanPingTest: ProbeJobSettings, devices: DeviceListItem[]): ProbeJobSettings {
  // The current host is kept if it is the one on offer, and the same object is returned. Otherwise
  // the device and the single host are both set: empty hosts with "hub-1" on offer become deviceId
  // "hub-1" and hosts ["hub-1"].
  const deviceId = offeredDevice(devices, lanPingTest.hosts?.[0]);
  return lanPingTest.hosts?.[0] === deviceId ? lanPingTest : { ...lanPingTest, deviceId, hosts: [deviceId] };
}

export function RemoteManagementSettings() {
  const { locationId = "" } = useParams();
  const { isScanning } = use(LocationContext);
  const read = useGetProSettingsQuery(locationId, ON_OPENING);
  const [saveProSettings] = useSaveProSettingsMutation();
  const { run, isBusy: isUpdating } = useCommand();
  const [isWidgetExpanded, setIsWidgetExpanded] = useState(true);
  const { data: locationDevices } = useLocationDevices(locationId);
  const allDevices = locationDevices ?? [];
  // Only agents can run a job, whereas a LAN test may measure any device of the location, so the
  // two lists aren't interchangeable.
  const agents = allDevices.filter(isCategoryDevice["remote-management"]);
  // Unlike data, currentData is undefined after a move to another location until its own settings
  // arrive, so the former location's values are never shown or switched here.
  const settings = read.currentData;

  function handleSettingsUpdate(job: ProbeJobName, changes: ProbeJobSettings) {
    return run({
      send: () =>
        storedProSettings(locationId).change((fresh) => {
          // The order matters: blanks first, then what is stored now, then the change. A switch
          // sends only a frequency, so the device and hosts come from the fresh record, including
          // those that someone else has just saved.
          const changed = { ...blankJob(job), ...fresh[job], ...changes };
          // Switching off, with frequency 0, leaves the host alone. Without devices there is none
          // to offer, so the job is saved as it stands.
          const isLanTest = job === "lanPingTest" && changed.frequency && allDevices.length > 0;
          // The whole record is sent, with the other jobs taken from the fresh copy. Taking them
          // from the page's own read could undo a job that was saved in between.
          return saveProSettings({ ...fresh, locationId, [job]: isLanTest ? withHost(changed, allDevices) : changed }).unwrap();
        }),
      success: "Changes saved successfully",
      failure: "Failed to update settings",
    });
  }

  // The LAN job also waits for the devices, because its host is picked from them. While they are
  // loading, its switch stays disabled.
  const jobProps = (job: ProbeJobName) => ({
    proData: settings?.[job],
    isLoading: !settings || (job === "lanPingTest" && !locationDevices),
    isUpdating,
    // The controls deliver the frequency as text. Hosts are added only if given, since an
    // undefined entry would overwrite the stored ones in the merge.
    onChange: (deviceId: string, frequency: string, hosts?: string[]) =>
      handleSettingsUpdate(job, { deviceId, frequency: Number(frequency), ...(hosts && { hosts }) }),
  });
  // What a section needs beyond its controls. The LAN job is judged by the host it measures, among
  // all devices, and the others by the agent that runs them.
  const sectionProps = (job: ProbeJobName) => ({
    ...jobProps(job),
    onSwitch: (frequency: number) => handleSettingsUpdate(job, { frequency }),
    isScanning,
    isDeviceDisconnected:
      job === "lanPingTest" ? isDisconnected(settings?.[job]?.hosts?.[0], allDevices) : isDisconnected(settings?.[job]?.deviceId, agents),
  });

  // The page is held back only until the settings arrive or the read fails. After a failure it
  // appears with the message, and the switches stay disabled because there are no settings.
  return (
    <HeldBack isWaiting={!settings && !isFailedRead(read)}>
      <Stack spacing={4}>
        <WaitOrFailure read={read} text="The scan settings could not be read." wait={false} />
        <ExpandableCard title="Network Scans" expanded={isWidgetExpanded} onExpandChange={setIsWidgetExpanded}>
          <ProbeJobSection
            title="Scan Frequency"
            description="Configure how often the Velmora Pro device scans the network."
            frequencyOptions={scanFrequencies}
            {...sectionProps("deviceDiscovery")}
          >
            <NetworkScanControls devices={agents} {...jobProps("deviceDiscovery")} />
          </ProbeJobSection>
          <ProbeJobSection
            title="Internet Speed Tests"
            description="Enable or disable Ookla's automated speed tests performed once every 24 hours."
            frequencyOptions={speedTestFrequencies}
            {...sectionProps("speedTest")}
          >
            <SpeedTestControls devices={agents} {...jobProps("speedTest")} />
          </ProbeJobSection>
          <ProbeJobSection
            title="Local Area Network (LAN) Latency"
            description="Choose the local device to measure network latency and the frequency at which it's performed."
            frequencyOptions={latencyFrequencies}
            {...sectionProps("lanPingTest")}
          >
            <LanLatencyControls devices={allDevices} {...jobProps("lanPingTest")} />
          </ProbeJobSection>
          <ProbeJobSection
            title="Wide Area Network (WAN) Latency"
            description="Enter public IP address or URL to measure internet latency and the frequency at which it's performed."
            frequencyOptions={latencyFrequencies}
            isNoDivider
            {...sectionProps("wanPingTest")}
          >
            <WanLatencyControls {...jobProps("wanPingTest")} />
          </ProbeJobSection>
        </ExpandableCard>
        <Box sx={{ width: { xs: "100%", md: "50%" } }}>
          <VlanScanSettingsCard />
        </Box>
      </Stack>
    </HeldBack>
  );
}
