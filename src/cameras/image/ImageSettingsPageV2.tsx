/*
 * Lays out the newer image settings page, with the picture and remote control in one column and
 * the cards in the other. One controller supplies the record, the picture state and the writes,
 * and the cards get them either through `field` or from the controller itself. A change made in a
 * card goes to the controller and comes back as a new value in the record.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { bindFields } from "../controls/bindFields";
import { FloodlightPicture } from "../floodlight/FloodlightPicture";
import { LiveFeedDrawingView } from "../picture/LiveDrawingViews";
import { PictureFrame } from "../picture/PictureFrame";
import { PtzRemoteControls } from "../ptz/PtzRemoteControls";
import { DayNightModeCard, ExposureCompensationCard, SmartIrCard, WhiteBalanceCard } from "./cards/LightCards";
import { FactoryDefaultCard, ImageQualityCard, OrientationCard, ShutterSpeedCard } from "./cards/PictureCards";
import { VideoAdjustmentCard } from "./cards/VideoAdjustmentCard";
import { useImageSettingsController } from "./useImageSettingsController";

// A floodlight's live picture has a width of its own, to which the cards give way.
const COLUMNS = { xs: "minmax(0, 600px)", lg: "minmax(min-content, 1fr) minmax(0, 1fr)" };

export function ImageSettingsPageV2({ deviceId }: { deviceId: string }) {
  // Called once for the page and handed down, so that the picture, the dialog and the cards work
  // on the same state.
  const controller = useImageSettingsController();
  const { imageSettingsData: settings, canvasRef, displayPtzComponent } = controller;
  // Undefined as long as there is no record. The cards that get these props can therefore count on
  // `settings`, and `field("mirror")` gives such a card the value and the `onChange` of that one
  // field.
  const card = settings && { settings, field: bindFields(settings, controller.updateImageSettings) };

  // The right column has three states: an indicator while loading, all cards once the record is
  // there, and a failure message above the last three cards when it is not. The remote control
  // shows for a PTZ camera with arrows, and for a motorized 4K camera that is not PTZ without
  // them.
  return (
    <PageBase page="image-settings" title="Image Settings">
      <Box sx={{ display: "grid", gridTemplateColumns: COLUMNS, gap: 4 }}>
        <Stack spacing={3}>
          {controller.isFloodlightCamera ? (
            <FloodlightPicture
              canvasRef={canvasRef}
              image={controller.image}
              imageRef={controller.imageRef}
              snapshotIsLoading={controller.snapshotDataIsLoading}
              snapshotReload={controller.refetchSnapshotData}
            />
          ) : (
            <PictureFrame>
              {(dimensions, loading) => (
                <LiveFeedDrawingView canvasRef={canvasRef} deviceId={deviceId} dimensions={dimensions} loading={loading} />
              )}
            </PictureFrame>
          )}
          {(displayPtzComponent || controller.displayMotorized4KComponent) && <PtzRemoteControls displayArrows={displayPtzComponent} />}
        </Stack>
        {/* All at once: what the record brings stands above the last three. */}
        {controller.isLoading ? (
          <PageLoadingIndicator />
        ) : (
          <Stack spacing={2}>
            {card ? (
              <>
                <OrientationCard {...card} />
                <VideoAdjustmentCard {...card} controller={controller} />
                <WhiteBalanceCard {...card} />
                <DayNightModeCard {...card} />
                <ExposureCompensationCard {...card} />
                <SmartIrCard {...card} />
              </>
            ) : (
              <WaitOrFailure read={controller.imageSettingsRead} text="The image settings could not be read." />
            )}
            <ShutterSpeedCard controller={controller} />
            <ImageQualityCard controller={controller} />
            <FactoryDefaultCard controller={controller} />
          </Stack>
        )}
      </Box>
    </PageBase>
  );
}
