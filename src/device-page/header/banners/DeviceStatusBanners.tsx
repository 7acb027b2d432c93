/*
 * Collects the status banners of a device header and renders those whose conditions hold, one
 * below the other in a fixed order. Most conditions come from the device record that is passed in;
 * the battery count, the activity of the site and the UPS alarm are read by hooks of their own.
 * The small components below exist so that such reads and the choice between variants stay with
 * the banner that needs them. Several banners can show together, but the firmware part picks one
 * at most.
 */
import { useLocation, useNavigate } from "react-router";
import { useBatteryCountMismatch } from "~/power/ups/useBatteryCountMismatch";
import { type DeviceFacts, DeviceSource, FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { useDeviceMatch } from "../../useDeviceMatch";
import { buildDeviceActionId } from "../buildDeviceActionId";
import { deviceConditions } from "../deviceConditions";
import { UpsAlarmBanner } from "./UpsAlarmBanner";

const INPUT_VOLTAGE_NOT_SET = -2;

type Props = { deviceId: string; device: DeviceFacts & { powerLost?: boolean } };

/** Every banner whose condition holds, the most fundamental first. */
export function DeviceStatusBanners({ deviceId, device }: Props) {
  const hasBatteryCountMismatch = useBatteryCountMismatch(deviceId, device.type);
  const isPowerUnit = device.type === "VOLTARO";
  // All four conditions must hold. A unit outside the international variant, or one without safe
  // voltage control, gets no banner even if its value is the one for "not set".
  const needsInputVoltage =
    isPowerUnit && device.international && device.safeVoltageControl && device.safeVoltageValue === INPUT_VOLTAGE_NOT_SET;

  return (
    <>
      {deviceConditions(device).isDisconnected && (
        <DeviceAlert
          variant="danger"
          titleContent="Device is disconnected from Velmora"
          content="This device is disconnected from Velmora. The last known device details are displayed below."
        />
      )}
      {device.updateType === "FIRMWARE" && <FirmwareBanner device={device} />}
      <AgentBanners device={device} />
      {isPowerUnit && device.powerLost && <UpsAlarmBanner deviceId={deviceId} />}
      {needsInputVoltage && <InputVoltageBanner />}
      {hasBatteryCountMismatch && (
        <DeviceAlert variant="warning" content="A reduction in UPS Extended Battery Pack count has been detected." />
      )}
    </>
  );
}

/**
 * Shows one banner at most. A running or queued update is checked before the offer, so a device
 * that still reports an available update is not offered it again meanwhile. Both checks need a
 * location; without one the code goes straight on to the offer, which is then shown with its
 * button disabled and a text that asks for a move.
 */
function FirmwareBanner({ device }: { device: DeviceFacts }) {
  const { url } = useDeviceMatch();
  const { locationId, firmwareUpdateStatus } = device;
  const { isLimited, isUpdateOnOffer } = deviceConditions(device);

  if (locationId && firmwareUpdateStatus === FirmwareUpdateStatus.InProgress) {
    return (
      <DeviceAlert
        variant="success"
        titleContent="Device Firmware Update In Progress"
        content="This device has a firmware update in progress. The last known device details are displayed below."
      />
    );
  }
  if (locationId && firmwareUpdateStatus === FirmwareUpdateStatus.Waiting) {
    return (
      <DeviceAlert
        titleContent="Device Firmware Update Queued"
        content="This device is queued for a firmware update. Once the update begins, the device may disconnect from Velmora while the update is applied."
      />
    );
  }
  if (!isUpdateOnOffer) return null;
  return (
    <DeviceAlert
      variant="danger"
      titleContent="Device Firmware Update"
      content={
        locationId
          ? "A device firmware update is available. Some features may not work until the update is applied."
          : "A device firmware update is available. Please move to a location to update firmware."
      }
      actionText="Update"
      actionId={buildDeviceActionId(device.brand, device.type, "Start")}
      linkTo={`${url}/update-firmware`}
      disabled={isLimited || !locationId}
    />
  );
}

/** What the site's agent is busy with, for the agent itself and the devices that are reached through it. */
function AgentBanners({ device: { class: source, type } }: { device: DeviceFacts }) {
  const { locationId = "" } = useDeviceMatch().params;
  // Where the route has no location nothing is requested, and the missing site keeps both banners
  // away. Using currentData means that after a change of location the activity of the previous
  // site is not shown while the new one loads.
  const { currentData: site } = useGetLocationsHeaderV1Query({ locationId }, { skip: !locationId });
  // Decides about both banners, except that a KEYSTEAD is told of the scan as well. During a scan
  // and a takeover at once, a HUB therefore shows two banners and a KEYSTEAD just the first.
  const dependsOnAgent = source === DeviceSource.Discovered || type === "HUB" || type === "ROUTER_HUB";

  return (
    <>
      {(dependsOnAgent || type === "KEYSTEAD") && site?.hasScanDevice && site.isScanning && (
        <DeviceAlert
          variant="progress"
          titleContent="Network Scan in Progress"
          content="The Velmora Pro device is scanning the network. Functionality may be limited."
        />
      )}
      {dependsOnAgent && site?.isTakeoverRunning && <DeviceAlert variant="progress" titleContent="System Takeover in Progress" />}
    </>
  );
}

function InputVoltageBanner() {
  const { url, params } = useDeviceMatch();
  const navigate = useNavigate();
  // On the tab that the action leads to, the banner keeps its text but drops the action.
  const isConfigureTab = useLocation().pathname.endsWith("/configure");
  // In the inventory there is no such tab.
  const isAtLocation = Boolean(params.locationId);
  return (
    <DeviceAlert
      variant="warning"
      titleContent="Voltaro Needs Attention"
      content="Please set the input voltage for the Voltaro appropriate to your location."
      actionText={isConfigureTab || !isAtLocation ? undefined : "Set Input Voltage"}
      // The banner outlives the change of tab, and only a promise lets it offer its action again.
      onClick={async () => navigate(`${url}/configure`)}
    />
  );
}
