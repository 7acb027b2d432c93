/*
 * Starts the read of a camera's image settings and picks one of two layouts for them. The newer
 * page needs the flag, dealer access and an account outside operations; otherwise the older
 * panels, a notice or a loading indicator stand in a plain page. The read is made before the
 * choice, so its failure is reported in both layouts.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { PageBase } from "~/ui/page/PageBase";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { SurveillanceAccessNotice } from "../picture/SurveillanceAccessNotice";
import { useSurveillanceAccess } from "../picture/useSurveillanceAccess";
import { ImageSettingsPageV2 } from "./ImageSettingsPageV2";
import { useImageSettingsQuery } from "./imageSettings.slice";
import { ImageSettingsPanels } from "./older/ImageSettingsPanels";

export function ImageSettingsPage() {
  const { deviceId } = useDeviceMatch().params;
  const [has4K] = useSplitTreatment(FeatureFlag.oculin4K);
  const { isAccessKnown, isDealerAccessEnabled, notOpsAccount, isHandoffComplete } = useSurveillanceAccess();
  // Stays above the early return, since hooks have to run in the same order on each render.
  useReadFailureMessage(useImageSettingsQuery({ deviceId }), "Unable to retrieve image settings");
  // Operations staff see no picture, and keep the older panels.
  if (has4K && isDealerAccessEnabled && notOpsAccount) return <ImageSettingsPageV2 deviceId={deviceId} />;

  // The three parts have separate conditions, so the title stands whichever of them hold.
  return (
    <PageBase page="image-settings" title="Image Settings" lowerSubtitle="Adjust camera presets.">
      {!isAccessKnown && <PageLoadingIndicator />}
      {isHandoffComplete && <SurveillanceAccessNotice />}
      {isDealerAccessEnabled && <ImageSettingsPanels deviceId={deviceId} showsPicture={notOpsAccount} />}
    </PageBase>
  );
}
