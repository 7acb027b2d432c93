/*
 * Lays out a zone editor as a picture column beside a column of settings cards. The zone record,
 * its writer and the drawing state come in from the calling editor, while the camera's abilities
 * are read here and decide which PTZ, tracking and deterrence parts appear. A failed zone read
 * replaces the whole layout; a failed abilities read costs only the parts that depend on it. The
 * cards get the same record and the same update function, so their writes report in the same
 * words.
 */
import type { ReactNode } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { isFirstLoad } from "~/services/isFirstLoad";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { CameraRead, Outcomes, WriteFields } from "../../controls/useCameraRecord";
import type { Drawing } from "../../drawing/DrawingLayer";
import { PictureColumns } from "../../drawing/DrawingPage";
import { ZonePicture } from "../../drawing/DrawingPictures";
import { useImageSettingsQuery } from "../../image/imageSettings.slice";
import { PtzRemoteControls } from "../../ptz/PtzRemoteControls";
import { PtzSmartTrackingCard, SmartTrackingHomePositionCard } from "../../tracking/older/trackingCards";
import { SmartTrackingSettingsCard } from "../../tracking/SmartTrackingSettingsCard";
import { useCameraDeviceType } from "../../useCameraDeviceType";
import { DetectionControlsCard } from "../cards/DetectionControlsCard";
import { DeterrenceControlsCard } from "../cards/DeterrenceControlsCard";
import { SdSettingsCard } from "../cards/SdSettingsCard";
import type { ZoneRules } from "../zoneRecords";

type Props = {
  /**
   * `record` is undefined as long as there is nothing to edit, and the picture and cards must cope
   * with that. `writer` takes the two result texts and returns the function that writes some of
   * the fields.
   */
  zones: { read: CameraRead; hasFailed: boolean; record?: ZoneRules; writer(outcomes: Outcomes): WriteFields<ZoneRules> };
  failureText: string;
  drawing: Drawing;
  /** The editor's `AreaZoneControls`. */
  children: ReactNode;
};

/** What the intrusion and the line editor share: the picture, and the cards that the camera's abilities call for. */
export function ZoneEditorLayout({ zones, failureText, drawing, children }: Props) {
  const { deviceId } = useDeviceMatch().params;
  const device = useDevice();
  const { isFisheyeCamera } = useCameraDeviceType(device);
  const [hasTrackingSettings] = useSplitTreatment(FeatureFlag.ptzSmartTracking);
  const abilitiesRead = useImageSettingsQuery({ deviceId });
  // Stands below the hooks, because React needs the same hooks to run in each render.
  if (zones.hasFailed) return <WaitOrFailure read={zones.read} text={failureText} />;

  // Until the abilities are known the empty object leaves all four undefined, so none of the parts
  // below that ask for them is rendered.
  const { focusSupported, panTiltSupported, zoomSupported, activeDeterrenceSupported } = abilitiesRead.currentData ?? {};
  // All three are needed: a camera with zoom and focus but no pan and tilt gets no PTZ part at
  // all.
  const isPtzCapable = focusSupported && panTiltSupported && zoomSupported;
  const rules = zones.record;
  // Called after an early return, so `writer` must not call hooks itself.
  const updateData = zones.writer({
    success: "Data successfully updated.",
    failure: "There was a problem updating the data. Please try again.",
  });

  // Both returns below place this in the same `PictureColumns`, so React keeps the picture mounted
  // when the loading indicator gives way to the cards. `onPick` comes after the spread in order to
  // override it: without a record, clicks on the picture have no handler.
  const picture = (
    <>
      <ZonePicture page="Intrusion" {...drawing} onPick={rules && drawing.onPick} />
      {isPtzCapable && !hasTrackingSettings && <SmartTrackingHomePositionCard />}
      {isPtzCapable && <PtzRemoteControls />}
    </>
  );

  if (isFirstLoad(abilitiesRead)) {
    // The controls of a PTZ camera will stand between its picture and the cards.
    return (
      <PictureColumns picture={picture} sideBySideFrom="xl">
        <PageLoadingIndicator />
      </PictureColumns>
    );
  }
  // The tracking flag picks one of two sets for a PTZ camera: `SmartTrackingSettingsCard` with it,
  // or `PtzSmartTrackingCard` and the home position card without it.
  return (
    <PictureColumns picture={picture} sideBySideFrom="xl">
      {children}
      <DetectionControlsCard
        rules={rules}
        update={updateData}
        displayFisheyeCeiling={isFisheyeCamera && device.fisheyeInstallationMethod === "Ceiling"}
      />
      <WaitOrFailure read={abilitiesRead} text="The camera's tracking and deterrence abilities could not be read." wait={null} />
      {isPtzCapable && hasTrackingSettings && <SmartTrackingSettingsCard rules={rules} update={updateData} />}
      {activeDeterrenceSupported && <DeterrenceControlsCard rules={rules} update={updateData} />}
      {isPtzCapable && !hasTrackingSettings && <PtzSmartTrackingCard rules={rules} update={updateData} />}
      <SdSettingsCard settings={rules} update={updateData} savesPictures />
    </PictureColumns>
  );
}
