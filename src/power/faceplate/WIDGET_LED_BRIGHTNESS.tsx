/*
 * Shows and sets the LED brightness, both on a faceplate's own page and on the page of a power
 * unit with a faceplate. The device details decide whether the card appears and which device is
 * read and written. A chosen value runs as a command; while it is under way the slider shows it
 * instead of the polled reading.
 */
import Box from "@mui/material/Box";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { WidgetSlider } from "~/device-page/controls/WidgetSlider";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { storedFaceplateConfig, useGetVoltaroFaceplateconfigV1Query, usePutVoltaroFaceplateconfigV1Mutation } from "./faceplate.slice";

// The card's title says what the label would; it stays for screen readers. A narrow row gives the slider all its width.
const sliderArea = { width: { xs: "100%", md: 700 }, maxWidth: { md: "45vw" }, "& .MuiTypography-caption": { display: "none" } };
/**
 * Lets the action, the last child of the link row, fill a narrow screen; the slider's own 100% is
 * measured against it.
 */
const fullWidthAction = { "& [data-testid=LinkWidget] > :last-child": { width: { xs: "100%", md: "auto" } } };

/** For a faceplate, and for a power unit that has one. */
export default function WidgetLedBrightness({ deviceDetails }: Pick<WidgetProps, "deviceDetails">) {
  const { connectionState, deviceId, faceplateDeviceId, isFaceplate, hasFaceplate, hasSaFaceplate } = deviceDetails;
  const isShown = isFaceplate || hasFaceplate || hasSaFaceplate;
  // The faceplate's id comes first and the device's own id is the fallback. Using || also passes
  // over an empty id, which ?? would keep.
  const target = faceplateDeviceId || deviceId || "";
  // This hook and those below it run before the early return, because React needs the same hooks
  // in each render. A card that is not shown is kept from reading by the skip.
  const read = useGetVoltaroFaceplateconfigV1Query({ deviceId: target }, { ...devicePolling, skip: !isShown || !target });
  const [putConfig] = usePutVoltaroFaceplateconfigV1Mutation();
  const command = useCommand<number>();
  if (!isShown) return null;

  // The newest value asked for wins over the reading. With 40 read and 70 under way, this is 70,
  // and save compares against it too, so 70 is not sent twice but going back to 40 is.
  const brightness = command.underWay.at(-1) ?? read.currentData?.fpBrightness;

  function save(fpBrightness: number) {
    // The number box reports when it is left, changed or not.
    if (fpBrightness === brightness) return;
    // The same stored configuration wraps the write and is handed over as what to read afterwards.
    const stored = storedFaceplateConfig(target);
    command.run({
      asked: fpBrightness,
      // Only the id and the brightness are sent, so nothing here depends on a copy of the other
      // settings.
      send: () => stored.write(() => putConfig({ deviceId: target, fpBrightness }).unwrap()),
      success: `LED has been set to ${fpBrightness}% brightness.`,
      failure: "LED brightness could not be saved, please try again.",
      thenRead: stored,
    });
  }

  // The type is tested and not the truth of the value, since a brightness of 0 must leave the
  // slider usable.
  const isDisabled = !deviceId || !isOnline(connectionState) || typeof brightness !== "number";
  return (
    <ConfigurationToggle
      link
      stackActionForMobile
      title="LED Brightness"
      description="Set the brightness for the faceplate's LEDs"
      connectionState={connectionState}
      sx={fullWidthAction}
      action={
        !isFailedRead(read) && (
          <Box sx={sliderArea}>
            <WidgetSlider hasDebounce label="LED Brightness" min={0} max={100} value={brightness} disabled={isDisabled} onChange={save} />
          </Box>
        )
      }
    >
      <WaitOrFailure read={read} text="The LED brightness could not be read." wait={null} />
    </ConfigurationToggle>
  );
}
