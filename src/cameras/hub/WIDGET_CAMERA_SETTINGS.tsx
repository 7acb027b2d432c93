/*
 * Lists the settings that a camera offers, as rows that link to a page or carry a control of their
 * own. Feature flags, the camera's type and its configuration decide together which rows appear.
 * The rows take their connected state from the device details, so an offline camera keeps its list
 * but not the use of it. The configuration is read here once for the list, and a failure to read
 * it is told at the top.
 */
import { LinkWidget, type LinkWidgetProps } from "~/device-page/cards/LinkWidget";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline, isUnreachable } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { ConfigureTimeSettings } from "../clock/ConfigureTimeSettings";
import ScheduledRebootWidget from "../clock/WIDGET_OCULIN_CONFIGURE_SCHEDULED_REBOOT";
import { useGetCameraConfigQuery } from "../config/cameraConfig.slice";
import { useCameraDeviceType } from "../useCameraDeviceType";
import { FisheyeInstallationSelect } from "./FisheyeInstallationSelect";
import { MicrophoneSettingsRow } from "./older/MicrophoneSettingsRow";

export default function CameraSettingsWidget({ deviceId, deviceDetails, widgetData }: WidgetProps) {
  const [has4K] = useSplitTreatment(FeatureFlag.oculin4K);
  const [has4KVideoSettings] = useSplitTreatment(FeatureFlag.videoSettings4kPTZ);
  const [hasEptz] = useSplitTreatment(FeatureFlag.fisheyeEPTZ);
  // The hook looks for its lists of models in an array of widgets, so this widget's data goes in
  // as an array of one.
  const { isPtzCamera, isActiveDeterrenceCamera, isFloodlightCamera, isWirelessFloodlightCamera, isFisheyeCamera } = useCameraDeviceType({
    model: deviceDetails.model,
    widgets: [widgetData],
  });
  const read = useGetCameraConfigQuery({ deviceId }, ON_OPENING);
  // Until an answer arrives the empty object leaves out the two alarm rows, which need a field of
  // the configuration, and the other rows can show at once.
  const config = read.currentData ?? {};

  const connected = isOnline(deviceDetails.connectionState);
  // connected governs the rows. isDisconnected decides two other things: whether a failed read is
  // reported, and whether the microphone row is the working one or a bare title.
  const isDisconnected = isUnreachable(deviceDetails.connectionState);
  // A deterrence camera that also is a PTZ or floodlight camera gets no mask row.
  const hasVideoMask = has4K && isActiveDeterrenceCamera && !isPtzCamera && !isFloodlightCamera;
  // Fisheye and floodlight cameras have the video page whatever the flag says, while deterrence
  // and PTZ cameras need the flag. The value also picks between two rows, so exactly one shows: a
  // deterrence camera gets "Video Settings" with the flag on and "Video Quality" with it off.
  const hasVideoSettings = isFisheyeCamera || isFloodlightCamera || (has4KVideoSettings && (isActiveDeterrenceCamera || isPtzCamera));
  // Only the "Video Quality" row can carry the first text. A camera with the video page gets the
  // second one even if its quality is "custom".
  const qualityDescription =
    !hasVideoSettings && config.videoQuality === "custom"
      ? "The video quality has been changed in the local interface that does not match our generic profiles"
      : "Determine video quality that best fits the internet bandwidth";

  // more is spread last, so it can replace what is set before it. The credentials row relies on
  // this: its connected: true keeps it usable for an unreachable camera. A row without linkTo,
  // like the fisheye one, leads nowhere and offers its action instead.
  const row = (title: string, description: string, linkTo?: string, more?: LinkWidgetProps) => (
    <LinkWidget title={title} description={description} linkTo={linkTo} connected={connected} {...more} />
  );

  // The configuration's failure is left out for an unreachable camera, where it would be no news,
  // and wait={null} keeps a placeholder from appearing above the rows during the read. The order
  // of the rows here is what the tests compare.
  return (
    <div>
      {!isDisconnected && <WaitOrFailure read={read} text="The camera's configuration could not be read." wait={null} />}
      {isWirelessFloodlightCamera
        ? row("Network Settings", "Configure IP Settings", "configure-wireless-ip-settings")
        : row("IP Settings", "Configure IP Settings", "configure-ip-settings")}
      <ConfigureTimeSettings deviceId={deviceId} deviceDetails={deviceDetails} widgetData={widgetData} />
      {isPtzCamera && isActiveDeterrenceCamera && row("Deterrence Controls", "Configure light and audio alarms", "deterrence-controls")}
      {row("Image Settings", "Adjust camera presets", "image-settings")}
      {hasVideoMask && row("Video Mask", "Set areas within camera's view that will be ignored", "video-mask")}
      {has4K && row("Audio Settings", "Adjust audio quality", "audio-settings")}
      {has4K && config.audioAlarmScheduleSupported && row("Audio Alarm", "Set audio alarm for when motion is detected", "audio-alarm")}
      {has4K && config.lightAlarmScheduleSupported && row("Light Alarm", "Set light alarm for when motion is detected", "light-alarm")}
      <ScheduledRebootWidget deviceId={deviceId} deviceDetails={deviceDetails} />
      {row("On Screen Display Settings", "Manage Placement and Format", "osd-settings")}
      {hasVideoSettings && row("Video Settings", qualityDescription, "video-settings")}
      {isFisheyeCamera &&
        row("Fisheye Parameters", "Adjust stream mode and installation method", undefined, {
          action: <FisheyeInstallationSelect />,
          stackActionForMobile: true,
        })}
      {hasEptz &&
        isFisheyeCamera &&
        row("ePTZ", "Digitally pan, tilt, and zoom within a fisheye view for detailed monitoring", "eptz-settings")}
      {!hasVideoSettings && row("Video Quality", qualityDescription, "video-quality")}
      {isPtzCamera && row("PTZ Settings", "Configure pan, tilt, zoom functionality", "ptz-settings/preset")}
      {row("SD Card Settings", "Manage Media and Recording Settings", "sd-settings")}
      {row("Camera Credentials", "Username and password for setting up NVR and automation systems", "credentials/camera", {
        connected: true,
      })}
      {!has4K && (isDisconnected ? <LinkWidget title="Audio Input / Microphone" /> : <MicrophoneSettingsRow deviceId={deviceId} />)}
    </div>
  );
}
